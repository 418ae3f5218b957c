import { Component, inject } from '@angular/core';
import { BoxService } from '@api/box.service';
import { MachineOrdersComponent } from '@devices/order-list/machine-orders.component';
import { OrderList } from '@devices/order-list/order-list';
import { washerOrderTabs } from '@devices/order-list/washer-order-tabs';

/** What customers ordered at the washing boxes. */
@Component({
  selector: 'app-norvubox-order-list',
  imports: [MachineOrdersComponent],
  template: `<app-machine-orders
    reported="Norvu盒子订单"
    filterReported="Norvu盒子订单-主体筛选"
    details="/norvubox-home/order-detail"
    [list]="orders"
  />`,
})
export class NorvuboxOrderListPage {
  private readonly client = inject(BoxService);

  protected readonly orders = new OrderList({
    ask: query => this.client.getOrderList(query),
    rows: page => page.orderList,
    tabs: washerOrderTabs,
  });
}
