import { Component, computed, inject, input, model, output } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { DateFieldComponent } from './date-field.component';
import { dateText, endOfDay, startOfDay, type TimeSpan } from './day-bounds';

/**
 * The first and the last day of a period, or with `isStartTime` false the last one alone. `timeRange` is what the operator
 * sees, also a day that is refused: the screens check it once more before they send it.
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

  readonly timeRange = model<TimeSpan>();
  readonly isStartTime = input(true);
  readonly min = input('2000-01-01');
  readonly max = input('2050-01-01');
  readonly handleTimeClick = output<TimeSpan>();

  protected readonly days = computed(() => {
    const { startTime, endTime } = this.timeRange() ?? {};
    return { startTime: startTime ? dateText(startTime) : '', endTime: endTime ? dateText(endTime) : '' };
  });

  protected pick(side: keyof TimeSpan, day: string) {
    const picked = { startTime: day, endTime: day, ...this.timeRange(), [side]: day };
    const span = {
      startTime: startOfDay(dateText(picked.startTime)),
      endTime: endOfDay(dateText(picked.endTime)),
    };
    this.timeRange.set(span);
    if (span.startTime <= span.endTime) this.handleTimeClick.emit(span);
    else this.toast.showToast('开始时间不能大于结束时间！');
  }
}
