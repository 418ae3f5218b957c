/*
 * Shows the refund and coupon buttons of an order and hands a tap on to the `compensation` input.
 * `offers` decides whether a button is there at all, while the order itself decides its label and
 * whether it looks dead. Looking dead is only `aria-disabled`, so the click still arrives; the
 * commands that `compensation()` builds check the same rules again and then have no plan.
 */
import { Component, input } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import type { TapName } from '../tap-names';
import { canGiveCoupon, canRefund, type PaidOrder } from './compensation';

/** "退款" and "返券", for the bar of an order. Which of them are there, the page says; what is over looks dead. */
@Component({
  selector: 'app-compensation-buttons',
  imports: [DataBuriedPointDirective],
  host: { class: 'line' },
  template: `
    @if (offers().refund) {
      <button
        type="button"
        class="btn is-quiet"
        [appDataBuriedPoint]="reported()('退款')"
        [attr.aria-disabled]="!canRefund(order())"
        (click)="compensation().refund(order())"
      >
        {{ order().isCashBack ? '已退款' : '退款' }}
      </button>
    }
    @if (offers().coupon) {
      <button
        type="button"
        class="btn is-quiet"
        [appDataBuriedPoint]="reported()('返券')"
        [attr.aria-disabled]="!canGiveCoupon(order())"
        (click)="compensation().giveCoupon(order())"
      >
        {{ order().isCouponBack ? '已返券' : '返券' }}
      </button>
    }
  `,
})
export class CompensationButtonsComponent<Order extends PaidOrder> {
  readonly order = input.required<Order>();
  readonly compensation = input.required<{
    refund: (order: Order) => unknown;
    giveCoupon: (order: Order) => unknown;
  }>();
  /**
   * A flag left out counts as false, so its button isn't drawn.
   */
  readonly offers = input.required<{ refund?: boolean; coupon?: boolean }>();
  /** Names the taps "退款" and "返券". */
  readonly reported = input.required<TapName>();

  /**
   * Held as a field because the template reaches only members of the class.
   */
  protected readonly canRefund = canRefund;
  protected readonly canGiveCoupon = canGiveCoupon;
}
