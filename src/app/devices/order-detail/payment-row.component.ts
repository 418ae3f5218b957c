/*
 * Draws one labelled row with the name of the payment type, followed by a mark for money refunded
 * and one for a coupon returned; both can stand at once.
 */
import { Component, input } from '@angular/core';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import type { PaidOrder } from './compensation';

/** How an order was paid, and what the customer has got back. */
@Component({
  selector: 'app-payment-row',
  imports: [InfoRowComponent],
  host: { class: 'rows' },
  template: `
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
export class PaymentRowComponent {
  /**
   * Undefined until a parent hands in an order; the label then stands alone.
   */
  readonly order = input<PaidOrder & { payTypeName?: string }>();
}
