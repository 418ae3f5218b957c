import { booleanAttribute, Component, inject, input, output } from '@angular/core';
import { DateWheelService } from '../wheel/date-wheel.service';

/** A time of day, "HH:mm". Reports the choice; the screen binds it back. */
@Component({
  selector: 'app-time-picker',
  template: `
    <button type="button" [class.hint]="!value()" [attr.aria-disabled]="disabled()" (click)="pick()">
      {{ value() || placeholder() }}
    </button>
  `,
  styles: `
    :host {
      display: inline-block;
    }
    button {
      min-inline-size: calc(1.5 * var(--touch));
      min-block-size: var(--touch);
      border-radius: var(--round-s);
      background: var(--ground);
      text-align: center;
    }
    [aria-disabled='true'] {
      color: var(--ink-3);
    }
  `,
})
export class TimePickerComponent {
  private readonly wheel = inject(DateWheelService);

  readonly value = input('');
  readonly placeholder = input('请选择');
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly choseTime = output<string>();

  protected async pick() {
    if (this.disabled()) return;
    const picked = await this.wheel.pickTime(this.value());
    if (picked.role === 'confirm') this.choseTime.emit(picked.value);
  }
}
