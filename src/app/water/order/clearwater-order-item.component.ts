/*
 * Draws one water order as a card in a list: its device, its place, its customer, and either the
 * price paid or a note that it is not settled yet. It keeps no state of its own: the computed
 * values follow `info`, and what is tapped on the card goes up to the parent as an output,
 * together with the whole order when the details are wanted.
 */
import { Component, computed, input, output } from '@angular/core';
import type { ListedWaterOrder } from '@api/water.records';
import { OrderCardComponent } from '@devices/order-list/order-card.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { customerName } from './customer-name';

/** From this status on an order is settled. */
const SETTLED = 50;

@Component({
  selector: 'app-clearwater-order-item',
  imports: [DataBuriedPointDirective, OrderCardComponent, YuanPipe],
  template: `
    <app-order-card
      appDataBuriedPoint="饮水订单-详情按钮"
      late="订单超时"
      [order]="info()"
      [device]="info().deviceNo + '号饮水机'"
      (explain)="tipShowClick.emit()"
      (opened)="goDetailClick.emit(info())"
    >
      <span place>{{ info().serviceSubjectName }}({{ info().storeName }})</span>
      <span customer>{{ customer() }}</span>
      <!-- What was paid stands beside the customer here. -->
      <span amount></span>
      @if (isSettled()) {
        <b class="money">{{ info().payPrice | yuan }}</b>元
      } @else {
        待结算
      }
    </app-order-card>
  `,
  styles: `
    b {
      font-size: var(--title);
    }
  `,
})
export class ClearwaterOrderItemComponent {
  readonly info = input.required<ListedWaterOrder>();
  readonly tipShowClick = output<void>();
  readonly goDetailClick = output<ListedWaterOrder>();

  /**
   * The status is turned into a number first, so a text is compared by value: '50' is settled and
   * '20' is not. A missing status becomes NaN, which counts as not settled.
   */
  protected readonly isSettled = computed(() => Number(this.info().status) >= SETTLED);
  /**
   * `customerName` gives an empty text for a real number, and `||` then falls back on the number
   * itself. A made-up 90000001234 shows as '用户1234'.
   */
  protected readonly customer = computed(
    () => customerName(this.info().userMobile) || this.info().userMobile,
  );
}
