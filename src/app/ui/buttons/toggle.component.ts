import { Component, effect, input, output } from '@angular/core';
import { namedByRow } from './named-by-row';

/** Who goes on tapping at this pace has not looked yet. */
const SECOND_TAP_MS = 600;

/** On and off. Reports the state it showed when tapped; the screen binds the new one. */
@Component({
  selector: 'app-toggle',
  template: `
    <button
      type="button"
      role="switch"
      class="switch"
      [class.has-label]="showLabel()"
      [attr.aria-checked]="!!value()"
      (pointerdown)="isFinger = $event.pointerType === 'touch'"
      (click)="toggle()"
    >
      @if (showLabel()) {
        <span>{{ value() ? onLabel() : offLabel() }}</span>
      }
    </button>
  `,
  styleUrl: './toggle.component.css',
})
export class ToggleComponent<Value extends boolean | number = boolean | number> {
  readonly value = input<Value>(false as Value);
  readonly showLabel = input(false);
  readonly onLabel = input('开启');
  readonly offLabel = input('关闭');
  readonly handleChange = output<Value>();

  protected isFinger = false;
  /** When it was tapped, or showed another state. */
  private switchedAt = 0;

  constructor() {
    namedByRow();
    effect(() => {
      this.value();
      this.switchedAt = Date.now();
    });
  }

  /**
   * The second tap of a hasty finger would switch it back at once: on a fast line it follows the first, on a slow one it
   * may come right after the answer, meant for what stood there before.
   */
  protected toggle() {
    const isSecondTap = this.isFinger && Date.now() - this.switchedAt < SECOND_TAP_MS;
    this.switchedAt = Date.now();
    if (!isSecondTap) this.handleChange.emit(this.value());
  }
}
