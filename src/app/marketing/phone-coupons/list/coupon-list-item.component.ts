/*
 * Draws one list row from the coupon it is given and leaves the tap to the page around it. The
 * completed flag decides the look: a sent coupon shows its counts, with 0 for a missing one, and
 * an unsent one shows no counts and an alarm-coloured state.
 */
import { Component, computed, input } from '@angular/core';
import type { CouponList } from '@api/marketing.records';
import { dateText } from '@ui/dates/day-bounds';
import { IconComponent } from '@ui/icons/icon.component';
import { ServiceType2StrPipe } from '@ui/pipes/order.pipes';

/** A phone coupon in the list: what it pays for, when it was given, how many were used. */
@Component({
  selector: 'app-coupon-list-item',
  imports: [IconComponent, ServiceType2StrPipe],
  host: { class: 'card row' },
  template: `
    <span>
      <b>{{ info().serviceType | serviceType2Str }}</b>
      @if (info().completed) {
        <small>(共发放{{ info().totalCount ?? 0 }}张，已经使用{{ info().usedCount ?? 0 }}张)</small>
      }
      <small>发放时间{{ day() }}</small>
    </span>
    <span [class.alarm]="!info().completed">{{ info().completed ? '发券成功' : '未完成发券' }}</span>
    <app-icon class="icon is-minor" name="chevronForward" />
  `,
  styles: `
    /* Each is a card of its own, without the line between rows. */
    :host:host {
      padding-block: var(--s12);
      border: 0;
    }
    b {
      color: var(--ink);
      font-size: var(--title);
    }
  `,
})
export class CouponListItemComponent {
  readonly info = input.required<CouponList['couponItems'][number]>();
  /**
   * A coupon without a creation time gets an empty text, so dateText is never asked to format a
   * missing value.
   */
  protected readonly day = computed(() => {
    const { createTime } = this.info();
    return createTime ? dateText(createTime) : '';
  });
}
