/*
 * Shows a popup with fixed text: what serious timeout means, a table of limits per program, and a
 * table of reasons with what helps. Nothing is computed or loaded; the only state is whether it is
 * open, shared with the parent through a two-way binding.
 */
import { Component, model } from '@angular/core';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { CommonTableComponent } from '@ui/tables/common-table.component';
import { ErrorTipTableComponent } from '@ui/tables/error-tip-table.component';

/** Explains when an order is in serious timeout, why that happens, and what helps. */
@Component({
  selector: 'app-timeout-tip',
  imports: [CommonTableComponent, ErrorTipTableComponent, PopupCustomComponent],
  template: `
    <app-popup-custom [isShowPopup]="open()" (closePopupClick)="open.set(false)">
      <h3>1.什么是严重超时：</h3>
      <p>订单运行时间超出所选程序原始设定时间，且超过一定值</p>
      <app-common-table [tableObj]="limits" />
      <app-error-tip-tale [tipObj]="reasons" />
    </app-popup-custom>
  `,
  styles: `
    h3 {
      font-weight: var(--strong);
    }
    p {
      padding-block-start: var(--s8);
      color: var(--ink-2);
    }
  `,
})
export class TimeoutTipComponent {
  /**
   * Closing writes false back to the parent. Without that the parent's signal would stay true, and
   * setting it to true at the next tap would change nothing.
   */
  readonly open = model(false);

  /** For the operator only: whether an order is in timeout, the platform says. */
  protected readonly limits = {
    title: '',
    column: ['程序/类别', '滚筒机(min)', '波轮机(min)'],
    row: [
      ['单脱水', '>20', '>20'],
      ['小件洗', '>45', '>50'],
      ['普通洗', '>55', '>65'],
      ['超强洗', '>65', '>75'],
    ],
  };
  /**
   * The title carries the number 2 because the heading in the template carries 1; keep them in
   * step.
   */
  protected readonly reasons = {
    title: '2.严重超时原因及解决方案',
    tableTitle: { reasonName: '超时原因', infoName: '解决方案' },
    list: [
      { reason: '设备内衣物过多', info: '提醒用户放入适量衣物或提前结束' },
      { reason: '营业点水压不足', info: '检查并调整洗衣房水压' },
      { reason: '其他', info: '提前结束' },
    ],
  };
}
