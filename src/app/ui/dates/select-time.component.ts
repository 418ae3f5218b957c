import { Component, input, OnInit, output, type Signal, signal } from '@angular/core';
import dayjs from 'dayjs';
import { onNewDay } from '../flow/on-new-day';
import { reportLater } from '../flow/report-later';
import { endOfDay, startOfDay, TimeSpan } from './day-bounds';

export interface QuickRange {
  id: number;
  name: string;
  /** 0 today; 1, 7 or 30 days up to yesterday; anything else a year. */
  day: number;
}

/** Quick ranges such as "今天" and "近30天". At the start only the range with the id 3 counts; any other gives today. */
@Component({
  selector: 'app-select-time',
  template: `
    <div class="tabs">
      @for (range of timeList(); track range.id) {
        <button type="button" [attr.aria-pressed]="range.id === chosen().id" (click)="choose(range)">
          {{ range.name }}
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      min-inline-size: 0;
    }
  `,
})
export class SelectTimeComponent implements OnInit {
  private readonly later = reportLater();

  readonly timeList = input<QuickRange[]>([]);
  readonly defaultIndexProps = input<number>();
  /**
   * The days in force: those last reported, unless the operator has chosen others since. The signal itself, since an input
   * doesn't change while another page lies over this one.
   */
  readonly days = input.required<Signal<TimeSpan | undefined>>();
  readonly tabTime = output<TimeSpan & { defaultIndexTime: number }>();
  protected readonly chosen = signal({ id: 0, day: 0 });
  private reported?: TimeSpan;

  constructor() {
    onNewDay(() => this.days()() === this.reported && this.report());
  }

  ngOnInit() {
    if (this.defaultIndexProps() === 3) this.chosen.set({ id: 3, day: 30 });
    this.later(() => this.report());
  }

  protected choose(range: QuickRange) {
    this.chosen.set(range);
    this.report();
  }

  private report() {
    const { id, day } = this.chosen();
    const span = { ...spanOf(day), defaultIndexTime: id };
    this.reported = span;
    this.tabTime.emit(span);
  }
}

/** What a quick range covers today. */
function spanOf(days: number): TimeSpan {
  const now = dayjs();
  if (days === 0) return { startTime: startOfDay(now), endTime: endOfDay(now) };
  const start = [1, 7, 30].includes(days) ? now.subtract(days, 'day') : now.subtract(1, 'year');
  return { startTime: startOfDay(start), endTime: endOfDay(now.subtract(1, 'day')) };
}
