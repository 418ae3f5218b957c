import { Component, input } from '@angular/core';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import type { TapName } from '../tap-names';
import { CustomerRowComponent } from './customer-row.component';
import { OrderStatusRowComponent } from './order-status-row.component';
import { OverdueRowComponent } from './overdue-row.component';

/** The first card about an order: which one it is, how far, and who made it. All is empty until the order has come. */
@Component({
  selector: 'app-order-head',
  imports: [CustomerRowComponent, InfoRowComponent, OrderStatusRowComponent, OverdueRowComponent],
  host: { class: 'card' },
  template: `
    @if (isLate()) {
      <app-overdue-row [reported]="reported()('订单预警')" />
    }
    <app-info-row
      class="is-one-line"
      label="订单号"
      copy
      [reported]="reported()('复制订单号')"
      [value]="orderNo()"
    />
    <app-order-status-row [status]="status()" />
    <app-customer-row [mobile]="mobile()" [reported]="reported()" />
    <app-info-row label="下单方式" [value]="method()" />
  `,
})
export class OrderHeadComponent {
  /** In serious timeout. */
  readonly isLate = input.required<boolean>();
  readonly orderNo = input.required<string | undefined>();
  readonly status = input.required<string | undefined>();
  readonly mobile = input.required<string | undefined>();
  /** How it was made: by a scanned code, a reservation, a card. */
  readonly method = input.required<string | undefined>();
  readonly reported = input.required<TapName>();
}
