import { Component, input, output } from '@angular/core';
import { namedByRow } from './named-by-row';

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
      (click)="handleChange.emit(value())"
      (pointerdown)="from = $event.clientX"
      (pointerup)="push($event)"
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

  /** Where a finger lies that may push it. */
  protected from = 0;

  constructor() {
    namedByRow();
  }

  /** A finger can push it, too. So long a way is no tap, and brings no click; that of a mouse does. */
  protected push({ pointerType, clientX }: PointerEvent) {
    const way = clientX - this.from;
    if (pointerType !== 'mouse' && Math.abs(way) > 16 && way > 0 !== !!this.value())
      this.handleChange.emit(this.value());
  }
}
