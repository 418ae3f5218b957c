import { computed, linkedSignal, signal } from '@angular/core';
import type { StatisticsQuery } from '@api/device-kind.records';
import type { TimeSpan } from '@ui/dates/day-bounds';

export const ByDay = 0;
export const ByMonth = 1;

/**
 * The time that a section of the statistics covers: days of a month, or months of a year. `app-period-choice` shows it.
 * Whenever `subjects` change, it goes back to days; where it `returns`, to those of the current month.
 */
export class Period {
  readonly mode = linkedSignal({ source: () => this.subjects(), computation: () => ByDay as number });
  /** With each new list, a new picker begins at the current month. */
  readonly returning = computed(() => (this.returns ? [this.subjects()] : undefined));
  private readonly span = linkedSignal<unknown, TimeSpan | undefined>({
    source: () => ({ mode: this.mode(), list: this.returning() }),
    computation: () => undefined,
  });
  private readonly taps = signal(0);
  /** Counts up with each choice of days or months, also of those that are shown already. */
  readonly choices = this.taps.asReadonly();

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

  constructor(
    private readonly subjects: () => unknown,
    private readonly returns = false,
  ) {}

  choose(mode: number) {
    this.mode.set(mode);
    this.taps.update(count => count + 1);
  }

  cover(span: TimeSpan) {
    this.span.set(span);
  }
}
