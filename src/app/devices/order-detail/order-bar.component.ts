import { Component, computed, input } from '@angular/core';
import { IonFooter } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import type { TapName } from '../tap-names';
import { canGiveCoupon, canRefund, type PaidOrder } from './compensation';

/**
 * What the operator can do about an order: what the page puts inside, then "退款" and "返券". Without an offer there is no
 * bar; a refund or a coupon that was given already looks dead.
 */
@Component({
  selector: 'app-order-bar',
  imports: [DataBuriedPointDirective, IonFooter],
  template: `
    @if (order(); as order) {
      @if (hasOffers()) {
        <ion-footer class="ion-no-border">
          <div class="bar">
            <ng-content />
            @if (offers().refund || offers().coupon) {
              <div class="line">
                @if (offers().refund) {
                  <button
                    type="button"
                    class="btn is-quiet"
                    [appDataBuriedPoint]="reported()('退款')"
                    [attr.aria-disabled]="!canRefund(order)"
                    (click)="compensation().refund(order)"
                  >
                    {{ order.isCashBack ? '已退款' : '退款' }}
                  </button>
                }
                @if (offers().coupon) {
                  <button
                    type="button"
                    class="btn is-quiet"
                    [appDataBuriedPoint]="reported()('返券')"
                    [attr.aria-disabled]="!canGiveCoupon(order)"
                    (click)="compensation().giveCoupon(order)"
                  >
                    {{ order.isCouponBack ? '已返券' : '返券' }}
                  </button>
                }
              </div>
            }
          </div>
        </ion-footer>
      }
    }
  `,
  styles: ':host { display: contents; }',
})
export class OrderBarComponent<Order extends PaidOrder> {
  /** Absent until the order has come. */
  readonly order = input.required<Order | undefined>();
  /** What the page offers for the order as it stands, its own buttons included. */
  readonly offers = input.required<{
    refund?: boolean;
    coupon?: boolean;
    [own: string]: boolean | undefined;
  }>();
  readonly compensation = input.required<{
    refund: (order: Order) => unknown;
    giveCoupon: (order: Order) => unknown;
  }>();
  /** Names the taps "退款" and "返券". */
  readonly reported = input.required<TapName>();

  protected readonly hasOffers = computed(() => Object.values(this.offers()).some(Boolean));
  protected readonly canRefund = canRefund;
  protected readonly canGiveCoupon = canGiveCoupon;
}
