/*
 * Sets up the shared list of machine orders for washers. The component draws and reports, while
 * `orders` tells it how to ask for orders and which tabs there are.
 */
import { Component, inject } from '@angular/core';
import { WasherService } from '@api/washer.service';
import { MachineOrdersComponent } from '@devices/order-list/machine-orders.component';
import { OrderList } from '@devices/order-list/order-list';
import { washerOrderTabs } from '@devices/order-list/washer-order-tabs';

/** What customers ordered at the washers, dryers and shoe washers. */
@Component({
  selector: 'app-washer-order',
  imports: [MachineOrdersComponent],
  template: `<app-machine-orders
    hasRedPrices
    reported="洗烘订单"
    details="/washer-home/order-details"
    [list]="orders"
  />`,
})
export class WasherOrderPage {
  private readonly client = inject(WasherService);

  protected readonly orders = new OrderList({
    ask: query => this.client.getOrderList(query),
    // The orders lie under `orderList` in the page, not at its top.
    rows: page => page.orderList,
    tabs: washerOrderTabs,
  });
}
