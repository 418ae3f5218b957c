/*
 * Explains in a popup that an order running for more than two minutes counts as overrun, and lists
 * reasons with their remedies. The text is fixed; only `open` changes, set by the parent to show
 * the popup and by the popup itself when it closes.
 */
import { Component, model } from '@angular/core';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { ErrorTipTableComponent } from '@ui/tables/error-tip-table.component';

/** Explains when an order takes too long, why that happens, and what helps. */
@Component({
  selector: 'app-overrun-tip',
  imports: [ErrorTipTableComponent, PopupCustomComponent],
  template: `
    <app-popup-custom [isShowPopup]="open()" (closePopupClick)="open.set(false)">
      <h3>1.什么是订单超时：</h3>
      <p>订单运行时间超过2分钟，则判定该订单为超时订单</p>
      <app-error-tip-tale [tipObj]="reasons" />
    </app-popup-custom>
  `,
  styles: `
    h3 {
      font-weight: var(--strong);
    }
    p {
      padding-block: var(--s8);
      color: var(--ink-2);
    }
  `,
})
export class OverrunTipComponent {
  /**
   * A model and not a plain input, because closing writes to it. Without that the parent's flag
   * would stay true, and setting it to true again would change nothing.
   */
  readonly open = model(false);

  protected readonly reasons = {
    title: '2.严重超时原因及解决方案',
    tableTitle: { reasonName: '超时原因', infoName: '解决方案' },
    list: [
      { reason: '信号不好', info: '提前结束订单，并向运营商报工单检测并优化设备所在地信号' },
      { reason: '其他', info: '点击【提前结束】' },
    ],
  };
}
