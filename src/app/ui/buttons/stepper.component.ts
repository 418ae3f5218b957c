import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { IconComponent } from '../icons/icon.component';

/** A number between minus and plus. It only reports: the screen knows the limits, and binds the new value. */
@Component({
  selector: 'app-stepper',
  imports: [IconComponent],
  host: { class: 'stepper' },
  template: `
    <button type="button" aria-label="减少" [attr.aria-disabled]="isLowest() || null" (click)="step.emit(-1)">
      <app-icon class="icon is-minor" name="remove" />
    </button>
    @if (typing()) {
      <input
        #field
        type="text"
        inputmode="numeric"
        placeholder="请输入"
        [attr.aria-label]="label()"
        [attr.maxlength]="maxlength()"
        [value]="value()"
        (input)="typed.emit(field.value)"
        (blur)="field.value = '' + value()"
      />
    } @else {
      <b>{{ value() }}</b>
    }
    <button type="button" aria-label="增加" (click)="step.emit(1)">
      <app-icon class="icon is-minor" name="add" />
    </button>
  `,
  styles: `
    input {
      inline-size: 3.5em;
      block-size: var(--touch);
      font-size: var(--title);
      text-align: center;
    }
  `,
})
export class StepperComponent {
  readonly value = input.required<string | number>();
  /** What the number is, for those who can't see it. */
  readonly label = input('数值');
  /** The number can be typed too; the screen hears each text, and the field goes back to the value when it is left. */
  readonly typing = input(false, { transform: booleanAttribute });
  readonly maxlength = input<number>();
  /** From here on minus looks as if it went no further. */
  readonly lowest = input<number>();
  readonly step = output<1 | -1>();
  readonly typed = output<string>();

  protected readonly isLowest = computed(() => Number(this.value()) <= (this.lowest() ?? -Infinity));
}
