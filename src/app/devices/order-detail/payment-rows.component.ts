/*
 * Draws two labelled rows for one order: the amount paid, then the name of the payment type with a
 * mark for each of refund and returned coupon.
 */
import { Component, input } from '@angular/core';
import type { Fen } from '@api/values';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import type { PaidOrder } from './compensation';

/** What was paid for an order and how, and what the customer has got back. */
@Component({
  selector: 'app-payment-rows',
  imports: [InfoRowComponent, YuanPipe],
  host: { class: 'rows' },
  template: `
    <app-info-row label="实际支付">
      @if (order(); as order) {
        <b class="money">{{ order.payment | yuan }}</b>元
      }
    </app-info-row>
    <app-info-row label="支付方式">
      {{ order()?.payTypeName }}
      @if (order()?.isCashBack) {
        <span class="alarm">（已退款）</span>
      }
      @if (order()?.isCouponBack) {
        <span class="alarm">（已返券）</span>
      }
    </app-info-row>
  `,
})
export class PaymentRowsComponent {
  /**
   * Without an order both rows keep their labels. The amount and its 元 are drawn together under
   * one condition, so no lone unit shows.
   */
  readonly order = input<PaidOrder & { payment?: Fen; payTypeName?: string }>();
}
