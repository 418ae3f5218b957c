import { signal } from '@angular/core';
import { daysSince, sameDays, type TimeSpan } from '@ui/dates/day-bounds';
import dayjs from 'dayjs';

const lastMonth = () => daysSince(dayjs().subtract(1, 'month'));

/** The days whose records a list shows: the last month up to the day of each load, until the operator chooses others. */
export class RecordDays {
  private isChosen = false;
  private readonly days = signal(lastMonth(), sameDays);
  readonly shown = this.days.asReadonly();

  choose(days: TimeSpan) {
    this.isChosen = true;
    this.days.set(days);
  }

  /** What the next load asks for. */
  toQuery() {
    if (!this.isChosen) this.days.set(lastMonth());
    const { startTime: from, endTime: to } = this.days();
    return { from, to };
  }
}
