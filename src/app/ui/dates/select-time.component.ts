import { Component, input, OnInit, output, signal } from '@angular/core';
import dayjs from 'dayjs';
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
        <button type="button" [attr.aria-pressed]="range.id === chosen()" (click)="choose(range)">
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
  readonly tabTime = output<TimeSpan & { defaultIndexTime: number }>();
  protected readonly chosen = signal(0);

  ngOnInit() {
    this.chosen.set(this.defaultIndexProps() || 0);
    const range = this.chosen() === 3 ? { id: 3, day: 30 } : { id: 0, day: 0 };
    this.later(() => this.report(range));
  }

  protected choose(range: QuickRange) {
    this.chosen.set(range.id);
    this.report(range);
  }

  private report({ id, day }: { id: number; day: number }) {
    this.tabTime.emit({ ...spanOf(day), defaultIndexTime: id });
  }
}

/** What a quick range covers today. */
function spanOf(days: number): TimeSpan {
  const now = dayjs();
  if (days === 0) return { startTime: startOfDay(now), endTime: endOfDay(now) };
  const start = [1, 7, 30].includes(days) ? now.subtract(days, 'day') : now.subtract(1, 'year');
  return { startTime: startOfDay(start), endTime: endOfDay(now.subtract(1, 'day')) };
}
