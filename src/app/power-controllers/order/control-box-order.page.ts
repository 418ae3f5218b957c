import { Component, inject, signal } from '@angular/core';
import type { ListedControlBoxOrder } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import { LogService } from '@core/log.service';
import { OrderCardComponent } from '@devices/order-list/order-card.component';
import { OrderList } from '@devices/order-list/order-list';
import { OrderListComponent } from '@devices/order-list/order-list.component';
import { TimeoutTipComponent } from '@devices/order-list/timeout-tip.component';
import { NavController } from '@ionic/angular';
import { WasherOrderStatusPipe } from '@ui/pipes/order.pipes';
import { DeviceTypeNamePipe } from '@ui/pipes/washer.pipes';

/** What customers ordered at the power controllers. */
@Component({
  selector: 'app-control-box-order',
  imports: [
    DeviceTypeNamePipe,
    OrderCardComponent,
    OrderListComponent,
    TimeoutTipComponent,
    WasherOrderStatusPipe,
  ],
  template: `
    <app-order-list [list]="orders" reported="电源控器订单" filterReported="电源控器订单-主体筛选">
      @for (order of orders.rows(); track order.id) {
        <app-order-card
          reported="电源控器订单"
          [order]="order"
          [device]="order.deviceNo + '号' + (order.deviceTypeId | deviceTypeName)"
          (explain)="explain()"
          (opened)="open(order)"
          >{{ order.status | washerOrderStatus }}</app-order-card
        >
      }
    </app-order-list>
    <app-timeout-tip [(open)]="explaining" />
  `,
})
export class ControlBoxOrderPage {
  private readonly client = inject(ControlBoxService);
  private readonly log = inject(LogService);
  private readonly nav = inject(NavController);

  protected readonly explaining = signal(false);
  protected readonly orders = new OrderList({
    ask: query => this.client.getOrderList(query),
    rows: page => page.orderList,
    tabs: [{ name: '人工退款', queryType: 2, count: page => page.refunded }],
  });

  protected explain() {
    this.explaining.set(true);
    this.log.franchiseeEvent('点击按钮', { name: '电源控器订单-严重超时' });
  }

  protected open({ id, expired }: ListedControlBoxOrder) {
    this.nav.navigateForward('/control-box-home/order-details', { queryParams: { id, expired } });
  }
}
