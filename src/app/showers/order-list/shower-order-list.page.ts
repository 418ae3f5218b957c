/*
 * Lists the shower orders under two tabs and opens the one that is tapped. `OrderList` gets the
 * request, the way to the rows and the tabs, and the template draws the rows it gives out as
 * `drawn()`. Each row reports its taps back to `explain` or `open`.
 */
import { Component, inject, signal } from '@angular/core';
import type { ListedShowerOrder } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import { LogService } from '@core/log.service';
import { OrderList } from '@devices/order-list/order-list';
import { OrderListComponent } from '@devices/order-list/order-list.component';
import { TimeoutTipComponent } from '@devices/order-list/timeout-tip.component';
import { NavController } from '@ionic/angular';
import { ShowerOrderItemComponent } from './shower-order-item.component';

/** Who took a shower, the latest first. */
@Component({
  selector: 'app-shower-order-list',
  imports: [OrderListComponent, ShowerOrderItemComponent, TimeoutTipComponent],
  template: `
    <app-order-list [list]="orders" reported="淋浴订单">
      @for (order of orders.drawn(); track order.id) {
        <app-washer-order-item [info]="order" (tipShowClick)="explain()" (goDetailClick)="open($event)" />
      }
    </app-order-list>
    <app-timeout-tip [(open)]="explaining" />
  `,
})
export class ShowerOrderListPage {
  private readonly client = inject(ShowerService);
  private readonly log = inject(LogService);
  private readonly nav = inject(NavController);

  protected readonly explaining = signal(false);
  /**
   * One answer serves both purposes: `rows` takes the orders out of it, and each tab takes its own
   * count from the same page.
   */
  protected readonly orders = new OrderList({
    ask: query => this.client.getOrderList(query),
    rows: page => page.orderList,
    tabs: [
      { name: '进行中', queryType: 1, count: page => page.running },
      { name: '人工退款', queryType: 2, count: page => page.refunded },
    ],
  });

  /**
   * The tip is bound both ways to `explaining`, so closing it sets the signal back and the next
   * tap can open it again.
   */
  protected explain() {
    this.explaining.set(true);
    this.log.franchiseeEvent('点击按钮', { name: '淋浴订单-严重超时' });
  }

  protected open({ id, expired }: ListedShowerOrder) {
    // Both values travel as text in the address. The detail page has inputs of the same names and
    // turns `expired` back into a boolean with `isTrue`.
    this.nav.navigateForward('/shower-home/order-detail', { queryParams: { id, expired } });
  }
}
