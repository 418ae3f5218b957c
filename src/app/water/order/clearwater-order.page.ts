/*
 * Lists the water orders under tabs and opens the details of the one that is chosen. `OrderList`
 * is told how to ask for orders and how to read the answer, the list component shows its tabs and
 * search, and the loop puts a card for each order inside. The cards and the tip about overrun
 * orders share one flag, so a single popup serves the whole list.
 */
import { Component, inject, signal } from '@angular/core';
import type { ListedWaterOrder } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { OrderList } from '@devices/order-list/order-list';
import { OrderListComponent } from '@devices/order-list/order-list.component';
import { NavController } from '@ionic/angular';
import { ClearwaterOrderItemComponent } from './clearwater-order-item.component';
import { OverrunTipComponent } from './overrun-tip.component';

/** Who drew water, the latest first. */
@Component({
  selector: 'app-clearwater-order',
  imports: [ClearwaterOrderItemComponent, OrderListComponent, OverrunTipComponent],
  template: `
    <app-order-list [list]="orders" reported="饮水订单" searchKeys="mobileDeviceIdOrderId,serialNumber">
      @for (order of orders.drawn(); track order.id) {
        <app-clearwater-order-item
          [info]="order"
          (tipShowClick)="explaining.set(true)"
          (goDetailClick)="open($event)"
        />
      }
    </app-order-list>
    <app-overrun-tip [(open)]="explaining" />
  `,
})
export class ClearwaterOrderPage {
  private readonly client = inject(WaterService);
  private readonly nav = inject(NavController);

  /**
   * A card sets it to true, and the tip sets it back to false through the two-way binding when it
   * is closed.
   */
  protected readonly explaining = signal(false);
  /**
   * `ask` passes the query on unchanged, and `rows` and each `count` pick their part out of a
   * page. A new tab therefore needs a `queryType` that the platform knows and a field that holds
   * its count.
   */
  protected readonly orders = new OrderList({
    ask: query => this.client.getOrderList(query),
    rows: page => page.orderList,
    tabs: [
      { name: '进行中', queryType: 1, count: page => page.running },
      { name: '人工退款', queryType: 2, count: page => page.refunded },
      { name: '订单超2分钟', queryType: 3, count: page => page.expired },
      { name: '刷脸订单', queryType: 4, count: page => page.faceOrder },
    ],
  });

  /**
   * Only the id goes along, as a query parameter, not the listed order with its data.
   */
  protected open({ id }: ListedWaterOrder) {
    this.nav.navigateForward('/clearwater-home/order-details', { queryParams: { id } });
  }
}
