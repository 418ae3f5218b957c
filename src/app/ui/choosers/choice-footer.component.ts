/*
 * Turns taps on its two buttons into events and holds no choice itself, so the parent decides what
 * cancelling and confirming do.
 */
import { Component, input, output } from '@angular/core';

/** "取消" and the button that applies a choice. */
@Component({
  selector: 'app-choice-footer',
  template: `
    <div class="line">
      <button type="button" class="btn is-quiet" (click)="cancelled.emit()">取消</button>
      <button type="button" class="btn" (click)="confirmed.emit()">{{ label() }}</button>
    </div>
  `,
  styles: `
    .line {
      padding: var(--s12) var(--s16);
      border-block-start: 1px solid var(--line);
    }
  `,
})
export class ChoiceFooterComponent {
  /**
   * A parent may put the count in, such as "确定(已选2个)".
   */
  readonly label = input('确定');
  readonly cancelled = output<void>();
  readonly confirmed = output<void>();
}
