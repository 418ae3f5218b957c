import { Component, inject, signal } from '@angular/core';
import type { ListedWasherOrder } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { LogService } from '@core/log.service';
import { OrderList } from '@devices/order-list/order-list';
import { OrderListComponent } from '@devices/order-list/order-list.component';
import { TimeoutTipComponent } from '@devices/order-list/timeout-tip.component';
import { washerOrderTabs } from '@devices/order-list/washer-order-tabs';
import { NavController } from '@ionic/angular';
import { WasherOrderItemComponent } from './washer-order-item.component';

/** What customers ordered at the washers, dryers and shoe washers. */
@Component({
  selector: 'app-washer-order',
  imports: [OrderListComponent, TimeoutTipComponent, WasherOrderItemComponent],
  template: `
    <app-order-list [list]="orders" reported="洗烘订单">
      @for (order of orders.drawn(); track order.id) {
        <app-washer-order-item [info]="order" (tipShowClick)="explain()" (goDetailClick)="open($event)" />
      }
    </app-order-list>
    <app-timeout-tip [(open)]="explaining" />
  `,
})
export class WasherOrderPage {
  private readonly client = inject(WasherService);
  private readonly log = inject(LogService);
  private readonly nav = inject(NavController);

  protected readonly explaining = signal(false);
  protected readonly orders = new OrderList({
    ask: query => this.client.getOrderList(query),
    rows: page => page.orderList,
    tabs: washerOrderTabs,
  });

  protected explain() {
    this.explaining.set(true);
    this.log.franchiseeEvent('点击按钮', { name: '洗烘订单-严重超时' });
  }

  protected open({ id, expired }: ListedWasherOrder) {
    this.nav.navigateForward('/washer-home/order-details', { queryParams: { id, expired } });
  }
}
