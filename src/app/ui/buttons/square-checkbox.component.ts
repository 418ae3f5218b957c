import { Component, input, output } from '@angular/core';
import { namedByRow } from './named-by-row';

/** A small square that shows a tick. Reports the state it showed when tapped; the screen binds the new one. */
@Component({
  selector: 'app-square-checkbox',
  template: `
    <button
      type="button"
      role="checkbox"
      [attr.aria-checked]="checked()"
      (click)="change.emit(checked())"
    ></button>
  `,
  styles: `
    button {
      position: relative;
      display: block;
      inline-size: var(--icon);
      block-size: var(--icon);
      border: 1px solid var(--off);
      border-radius: var(--s4);
    }
    button::after {
      content: '';
      position: absolute;
      inset: calc((var(--icon) - var(--touch)) / 2);
    }
    [aria-checked='true'] {
      border-color: var(--accent);
    }
    [aria-checked='true']::before {
      content: '';
      position: absolute;
      inset: 15% 32% 28%;
      border: solid var(--accent);
      border-width: 0 2px 2px 0;
      transform: rotate(45deg);
    }
  `,
})
export class SquareCheckboxComponent {
  readonly checked = input(false);
  // The screens' word for it; the button inside has no such event of its own.
  // eslint-disable-next-line @angular-eslint/no-output-native
  readonly change = output<boolean>();

  constructor() {
    namedByRow();
  }
}
