/*
 * Lists the orders of launchers as cards and opens the details of the one tapped. OrderList asks
 * the service for the rows and keeps them; the shared component draws the frame, and the loop in
 * the template reads drawn() to place the cards.
 */
import { Component, inject } from '@angular/core';
import { LauncherService } from '@api/launcher.service';
import { OrderCardComponent } from '@devices/order-list/order-card.component';
import { OrderList } from '@devices/order-list/order-list';
import { OrderListComponent } from '@devices/order-list/order-list.component';
import { NavController } from '@ionic/angular';
import { LauncherOrderStatusPipe } from '@ui/pipes/order.pipes';
import { MobilePipe } from '@ui/pipes/text.pipes';

/** What customers added to their washing. */
@Component({
  selector: 'app-launch-order-list',
  imports: [LauncherOrderStatusPipe, MobilePipe, OrderCardComponent, OrderListComponent],
  template: `
    <app-order-list [list]="orders" reported="投放器订单列表" filterReported="投放器订单列表-主体筛选">
      @for (order of orders.drawn(); track order.id) {
        <app-order-card
          reported="投放器订单列表-详情按钮"
          [order]="order"
          [device]="order.deviceNo + '号投放器'"
          (opened)="open(order.id)"
        >
          <span customer>{{ order.userMobile | mobile }}</span>
          {{ order.status | launcherOrderStatus }}
        </app-order-card>
      }
    </app-order-list>
  `,
})
export class LaunchOrderListPage {
  private readonly client = inject(LauncherService);
  private readonly nav = inject(NavController);

  protected readonly orders = new OrderList({
    // An arrow function keeps the service as this when OrderList calls it later.
    ask: query => this.client.getOrderList(query),
    // The answer is already the array of rows, so there is nothing to unwrap.
    rows: page => page,
  });

  /**
   * The id travels as a query parameter, under the name that the details page declares as its
   * input.
   */
  protected open(id: number) {
    this.nav.navigateForward('/launcher-home/order-details', { queryParams: { id } });
  }
}
