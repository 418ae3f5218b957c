import { Component, inject, signal } from '@angular/core';
import type { ListedWasherOrder } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { LogService } from '@core/log.service';
import { OrderCardComponent } from '@devices/order-list/order-card.component';
import { OrderList } from '@devices/order-list/order-list';
import { OrderListComponent } from '@devices/order-list/order-list.component';
import { TimeoutTipComponent } from '@devices/order-list/timeout-tip.component';
import { washerOrderTabs } from '@devices/order-list/washer-order-tabs';
import { NavController } from '@ionic/angular';
import { WasherOrderStatusPipe } from '@ui/pipes/order.pipes';
import { DeviceTypeNamePipe } from '@ui/pipes/washer.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

/** What customers ordered at the washers, dryers and shoe washers. */
@Component({
  selector: 'app-washer-order',
  imports: [
    DeviceTypeNamePipe,
    OrderCardComponent,
    OrderListComponent,
    TimeoutTipComponent,
    WasherOrderStatusPipe,
    YuanPipe,
  ],
  template: `
    <app-order-list [list]="orders" reported="洗烘订单">
      @for (order of orders.drawn(); track order.id) {
        <app-order-card
          reported="洗烘订单-详情按钮"
          [order]="order"
          [device]="order.deviceNo + '号' + (order.deviceTypeId | deviceTypeName)"
          (explain)="explain()"
          (opened)="open(order)"
        >
          <span amount class="alarm"
            ><b>{{ order.payPrice | yuan }}</b
            >元</span
          >
          {{ order.status | washerOrderStatus }}
        </app-order-card>
      }
    </app-order-list>
    <app-timeout-tip [(open)]="explaining" />
  `,
  styles: `
    b {
      font-size: var(--title);
    }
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
