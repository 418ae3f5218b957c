/*
 * Shows name, category and state of a phone coupon, or a field for the name while showMore is
 * false. Typed text leaves through changeFn and is not written back into the field. The state
 * reads as ended only in "detail" with an activityStatus of 0; in every other case, also before
 * the coupon has arrived, it reads as in use.
 */
import { Component, input, output } from '@angular/core';
import type { PhoneCoupon } from '@api/marketing.records';
import { CouponActivityTypeName } from '@api/marketing.constants';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** What a phone coupon is called, and whether it is in use. The name is typed until the coupon exists. */
@Component({
  selector: 'app-baseinfo',
  imports: [InfoRowComponent],
  host: { class: 'card' },
  template: `
    <header class="section-title"><h2>基本信息</h2></header>
    @if (showMore()) {
      <app-info-row label="活动名称" [value]="activityName() || couponDetail()?.activityName" />
    } @else {
      <label class="row">
        <span>活动名称</span>
        <input #name placeholder="请输入" (input)="changeFn.emit(name.value)" />
      </label>
    }
    <app-info-row label="活动类别" [value]="byPhone" />
    <app-info-row
      label="活动状态"
      [value]="from() === 'detail' && couponDetail()?.activityStatus === 0 ? '已结束' : '已启用'"
    />
  `,
})
export class CouponBaseInfoComponent {
  /**
   * Takes precedence over the name in couponDetail, which is used when this one is empty.
   */
  readonly activityName = input('');
  readonly showMore = input(false);
  readonly couponDetail = input<Partial<PhoneCoupon>>();
  /** "detail" only shows. */
  readonly from = input<string>();
  readonly changeFn = output<string>();

  protected readonly byPhone = CouponActivityTypeName[1];
}
