import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { DateFieldComponent } from './date-field.component';
import { dateText, endOfDay, startOfDay, type TimeSpan } from './day-bounds';

/**
 * The first and the last day of a period, or with `isStartTime` false the last one alone. Each pick is also written into
 * the record that it got, even one that it refuses: the screens check that record once more before they send it.
 */
@Component({
  selector: 'app-market-time-picket',
  imports: [DateFieldComponent],
  template: `
    @if (isStartTime()) {
      <app-date-field
        label="开始时间"
        [value]="days().startTime"
        [from]="min() || days().startTime"
        [to]="max()"
        (choseDate)="pick('startTime', $event)"
      />
      <span>至</span>
    }
    <app-date-field
      label="结束时间"
      [value]="days().endTime"
      [from]="days().startTime"
      [to]="max()"
      (choseDate)="pick('endTime', $event)"
    />
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--s4);
    }
  `,
})
export class MarketTimePicketComponent {
  private readonly toast = inject(ToastService);

  readonly timeRange = input<TimeSpan | undefined>();
  readonly isStartTime = input(true);
  readonly min = input('2000-01-01');
  readonly max = input('2050-01-01');
  readonly handleTimeClick = output<TimeSpan>();
  /** For a screen that shows its own period again. */
  readonly refused = output<void>();

  /** The days shown, also a refused one: the next pick is checked against it. */
  private readonly shown = linkedSignal(() => this.timeRange());
  protected readonly days = computed(() => {
    const { startTime, endTime } = this.shown() ?? {};
    return { startTime: startTime ? dateText(startTime) : '', endTime: endTime ? dateText(endTime) : '' };
  });

  protected pick(side: keyof TimeSpan, day: string) {
    const midnight = startOfDay(day);
    Object.assign(this.timeRange() ?? {}, { [side]: midnight });
    const picked = { startTime: midnight, endTime: midnight, ...this.shown(), [side]: midnight };
    this.shown.set(picked);

    const span = {
      startTime: startOfDay(dateText(picked.startTime)),
      endTime: endOfDay(dateText(picked.endTime)),
    };
    if (span.startTime <= span.endTime) return this.handleTimeClick.emit(span);
    this.toast.showToast('开始时间不能大于结束时间！');
    this.refused.emit();
  }
}
