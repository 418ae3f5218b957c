import { signal } from '@angular/core';
import { dateText, endOfDay, sameDays, type TimeSpan } from '@ui/dates/day-bounds';
import dayjs from 'dayjs';

/** The days of a list of records: a month back from now, up to the day of each load, until the operator chooses others. */
export class RecordDays {
  private readonly startTime = dayjs().subtract(1, 'month').valueOf();
  private chosen?: TimeSpan;
  /** For the date bar. */
  readonly shown = signal<TimeSpan | undefined>(undefined, sameDays);

  choose(days: TimeSpan) {
    this.chosen = days;
  }

  /** What a load asks for. */
  toQuery() {
    const days = this.chosen ?? { startTime: this.startTime, endTime: endOfDay(dateText(dayjs())) };
    this.shown.set(days);
    return days;
  }
}
