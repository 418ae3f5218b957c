import { Component, output, signal } from '@angular/core';
import { DatetimeComponent } from '@ui/dates/datetime.component';
import { daysSince, sameDays, type TimeSpan } from '@ui/dates/day-bounds';
import dayjs from 'dayjs';

const lastMonth = () => daysSince(dayjs().subtract(1, 'month'));

/** The days whose records a list shows: the last month up to the day of each load, until the operator chooses others. */
@Component({
  selector: 'app-record-days',
  imports: [DatetimeComponent],
  template: `
    <app-datetime rangeType="years" isInitEmit="0" [timeRange]="days()" (handleTimeClick)="choose($event)" />
  `,
})
export class RecordDaysComponent {
  readonly chosen = output<void>();

  protected readonly days = signal(lastMonth(), sameDays);
  private isChosen = false;

  /** What the next load asks for. */
  toQuery() {
    if (!this.isChosen) this.days.set(lastMonth());
    const { startTime: from, endTime: to } = this.days();
    return { from, to };
  }

  protected choose(days: TimeSpan) {
    this.isChosen = true;
    this.days.set(days);
    this.chosen.emit();
  }
}
