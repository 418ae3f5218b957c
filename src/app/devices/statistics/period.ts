import { computed, linkedSignal } from '@angular/core';
import type { StatisticsQuery } from '@api/device-kind.records';
import type { TimeSpan } from '@ui/dates/day-bounds';

export const ByDay = 0;
export const ByMonth = 1;

/**
 * The time that a section of the statistics covers: days of a month, or months of a year. `app-period-choice` shows it.
 * Whenever `startsOver` changes, it goes back to days.
 */
export class Period {
  readonly mode = linkedSignal({ source: () => this.startsOver(), computation: () => ByDay as number });
  private readonly span = linkedSignal<number, TimeSpan | undefined>({
    source: this.mode,
    computation: () => undefined,
  });

  /** Nothing for the moment between a change of mode and the span that the picker gives for it. */
  readonly query = computed((): Pick<StatisticsQuery, 'interval' | 'from' | 'to'> | undefined => {
    const span = this.span();
    return (
      span && {
        interval: this.mode() === ByDay ? 'month' : 'year',
        from: String(span.startTime),
        to: String(span.endTime),
      }
    );
  });

  constructor(private readonly startsOver: () => unknown = () => undefined) {}

  cover(span: TimeSpan) {
    this.span.set(span);
  }
}
