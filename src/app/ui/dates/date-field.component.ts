import { Component, inject, input, output } from '@angular/core';
import { DateWheelService } from '../wheel/date-wheel.service';

/** One day, "YYYY-MM-DD". Reports the choice; the screen binds it back. What is put inside stands behind the day. */
@Component({
  selector: 'app-date-field',
  template: `
    @let shown = text() || value() || '请选择';
    <button type="button" [class.hint]="!value()" [attr.aria-label]="label() + ' ' + shown" (click)="pick()">
      {{ shown }}<ng-content />
    </button>
  `,
  styles: `
    :host {
      display: inline-block;
    }
    button {
      min-inline-size: calc(2.5 * var(--touch));
      min-block-size: var(--touch);
      padding-inline: var(--s8);
      border-radius: var(--round-s);
      background: var(--ground);
      text-align: center;
      white-space: nowrap;
    }
    /* Two of them and their label stand in one line on a narrow phone, too. */
    @media (max-width: 24rem) {
      button {
        min-inline-size: 0;
      }
    }
  `,
})
export class DateFieldComponent {
  private readonly wheel = inject(DateWheelService);

  readonly value = input<string | null>('');
  /** What stands there in place of the plain day. */
  readonly text = input('');
  /** The first and the last day on offer. */
  readonly from = input<string>();
  readonly to = input<string>();
  readonly label = input('');
  readonly choseDate = output<string>();

  protected async pick() {
    const [value, from, to] = [this.value() ?? '', this.from(), this.to()];
    const picked = await this.wheel.pickDate({ value, from, to });
    if (picked.role === 'confirm') this.choseDate.emit(picked.value);
  }
}
