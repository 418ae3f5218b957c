import { computed, linkedSignal } from '@angular/core';
import type { StatisticsQuery } from '@api/device-kind.records';
import type { TimeSpan } from '@ui/dates/day-bounds';
import dayjs from 'dayjs';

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

  /** What one place of the chart covers. */
  readonly step = computed(() => (this.mode() === ByDay ? '日' : '月'));

  /** The first and the last day or month. */
  readonly text = computed(() => {
    const span = this.span();
    const form = this.mode() === ByDay ? 'YYYY年MM月DD日' : 'YYYY年MM月';
    return span ? [span.startTime, span.endTime].map(time => dayjs(time).format(form)).join(' - ') : '';
  });

  constructor(private readonly startsOver: () => unknown) {}

  cover(span: TimeSpan) {
    this.span.set(span);
  }
}
