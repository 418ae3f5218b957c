/*
 * Shows the power controller prices of one store, or a hint to set them. The first price tag
 * stands for the whole store: it gives the kind of device and the countdown format, and its
 * absence means that no price is set.
 */
import { Component, computed, input } from '@angular/core';
import type { ControlBoxStorePrices } from '@api/control-box.records';
import { applianceName } from '@api/device.constants';

/** These count down in minutes and seconds. */
const QUICK = [1, 4];

/** What the power controllers of a store cost. */
@Component({
  selector: 'app-price-item',
  template: `
    <h3>{{ hairPrice().name }}</h3>
    @if (first(); as first) {
      <p>控制盒: {{ hairPrice().deviceCnt }}个</p>
      <p>设备种类: {{ nameOf(first.hubDeviceTypeId) }}</p>
      <p>倒计时: {{ isQuick() ? '分秒' : '时分' }}</p>
      @for (tag of hairPrice().priceTag; track $index) {
        <p class="tag">{{ tag.workModel }}-{{ tag.time }}分钟: {{ twoDecimals(tag.washPrice) }}元</p>
      }
    } @else {
      <p>未设定价格</p>
      <p class="hint">请在页面顶部，设置价格</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      justify-items: start;
      gap: var(--s4);
      padding-block: var(--s12);
      border-block-start: 1px solid var(--line);
      color: var(--ink-2);
    }
    h3 {
      color: var(--ink);
      font-weight: var(--strong);
    }
  `,
})
export class PriceItemComponent {
  readonly hairPrice = input.required<ControlBoxStorePrices>();

  protected readonly nameOf = applianceName;
  /**
   * Undefined for a missing list as well as an empty one; both lead to the hint.
   */
  protected readonly first = computed(() => this.hairPrice().priceTag?.[0]);
  /**
   * includes() compares strictly, so an id sent as text needs Number(). Without a first tag this
   * is NaN, which never matches.
   */
  protected readonly isQuick = computed(() => QUICK.includes(Number(this.first()?.hubDeviceTypeId)));

  /**
   * Number() also accepts a price that arrives as text, which has no toFixed(). A price of 2
   * becomes 2.00.
   */
  protected twoDecimals(price: number) {
    return Number(price).toFixed(2);
  }
}
