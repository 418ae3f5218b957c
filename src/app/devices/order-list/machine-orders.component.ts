import { booleanAttribute, Component, inject, input, signal } from '@angular/core';
import type { ListedOrder } from '@api/device-kind.records';
import { LogService } from '@core/log.service';
import { NavController } from '@ionic/angular';
import { WasherOrderStatusPipe } from '@ui/pipes/order.pipes';
import { DeviceTypeNamePipe } from '@ui/pipes/washer.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { OrderCardComponent } from './order-card.component';
import type { OrderList } from './order-list';
import { OrderListComponent } from './order-list.component';
import { TimeoutTipComponent } from './timeout-tip.component';

interface MachineOrder extends ListedOrder {
  deviceTypeId: number | string;
  /** Seriously overdue. */
  expired?: boolean;
}

/** The whole page of an order list whose rows name the machine, warn of those in serious timeout and open the rest. */
@Component({
  selector: 'app-machine-orders',
  imports: [
    DeviceTypeNamePipe,
    OrderCardComponent,
    OrderListComponent,
    TimeoutTipComponent,
    WasherOrderStatusPipe,
    YuanPipe,
  ],
  template: `
    <app-order-list [list]="list()" [reported]="reported()" [filterReported]="filterReported()">
      @for (order of list().drawn(); track order.id) {
        <app-order-card
          [reported]="reported() + '-详情按钮'"
          [order]="order"
          [device]="order.deviceNo + '号' + (order.deviceTypeId | deviceTypeName)"
          (explain)="explain()"
          (opened)="open(order)"
        >
          <span amount [class.alarm]="hasRedPrices()"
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
    :host {
      display: contents;
    }
    b {
      font-size: var(--title);
    }
  `,
})
export class MachineOrdersComponent<Page, Order extends MachineOrder> {
  private readonly log = inject(LogService);
  private readonly nav = inject(NavController);

  readonly list = input.required<OrderList<Page, Order>>();
  /** The route of an order's detail. */
  readonly details = input.required<string>();
  /** What the names of reported taps begin with. */
  readonly reported = input.required<string>();
  /** The name of a tap on the filters, where it is another one than for all lists. */
  readonly filterReported = input('');
  readonly hasRedPrices = input(false, { transform: booleanAttribute });

  protected readonly explaining = signal(false);

  protected explain() {
    this.explaining.set(true);
    this.log.franchiseeEvent('点击按钮', { name: `${this.reported()}-严重超时` });
  }

  protected open({ id, expired }: Order) {
    this.nav.navigateForward(this.details(), { queryParams: { id, expired } });
  }
}
