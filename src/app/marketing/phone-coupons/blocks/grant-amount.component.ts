/*
 * Shows count and value of the coupons as rows in "detail", and otherwise as two fields that
 * report each change to the parent. The value typed comes back through grantCost, whereas the
 * count lives in its own field.
 */
import { Component, input, output } from '@angular/core';
import type { PhoneCoupon } from '@api/marketing.records';
import { AmountDirective } from '@ui/directives/amount.directive';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** How many coupons each person gets, and what one is worth. */
@Component({
  selector: 'app-grantamount',
  imports: [AmountDirective, InfoRowComponent],
  host: { class: 'card' },
  template: `
    <header class="section-title"><h2>数量和金额</h2></header>
    @if (from() === 'detail') {
      <app-info-row label="每人的数量" [value]="couponDetail()?.totalAmount" />
      <app-info-row label="每人的金额（元）" [value]="couponDetail()?.value" />
    } @else {
      <label class="row">
        <span>每人的数量</span>
        <input
          #count
          inputmode="numeric"
          placeholder="请输入"
          (input)="changeFn.emit({ type: 'grantAmount', value: (count.value = digits(count.value)) })"
        />
      </label>
      <label class="row">
        <span>每人的金额（元）</span>
        <input
          maxlength="5"
          placeholder="请输入"
          [appAmount]="grantCost()"
          (appAmountChange)="changeFn.emit({ type: 'grantCost', value: $event })"
        />
      </label>
    }
  `,
})
export class GrantAmountComponent {
  readonly couponDetail = input<Partial<PhoneCoupon>>();
  readonly grantCost = input('');
  /** "detail" only shows. */
  readonly from = input<string>();
  /**
   * Both fields share this output, and type tells them apart. The values are text, so an emptied
   * field arrives as '' and not as 0.
   */
  readonly changeFn = output<{ type: 'grantAmount' | 'grantCost'; value: string }>();

  /**
   * Strips everything but digits, turning "1a2" into "12". The template writes the result back
   * into the field before emitting it, so the field and the parent agree.
   */
  protected readonly digits = (text: string) => text.replace(/\D/g, '');
}
