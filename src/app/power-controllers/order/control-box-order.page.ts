/*
 * Lists the orders of power controllers by handing an `OrderList` to the shared
 * `MachineOrdersComponent`. The page itself just says how to ask for orders, where the rows are in
 * an answer and which extra tab there is.
 */
import { Component, inject } from '@angular/core';
import { ControlBoxService } from '@api/control-box.service';
import { MachineOrdersComponent } from '@devices/order-list/machine-orders.component';
import { OrderList } from '@devices/order-list/order-list';

/** What customers ordered at the power controllers. */
@Component({
  selector: 'app-control-box-order',
  imports: [MachineOrdersComponent],
  template: `<app-machine-orders
    reported="电源控器订单"
    filterReported="电源控器订单-主体筛选"
    details="/control-box-home/order-details"
    [list]="orders"
  />`,
})
export class ControlBoxOrderPage {
  private readonly client = inject(ControlBoxService);

  protected readonly orders = new OrderList({
    ask: query => this.client.getOrderList(query),
    // Rows and the tab's count are both read from an answer of `getOrderList`, under `orderList`
    // and `refunded`.
    rows: page => page.orderList,
    tabs: [{ name: '人工退款', queryType: 2, count: page => page.refunded }],
  });
}
