import { Component, inject, input, model, OnChanges, output, signal, SimpleChanges } from '@angular/core';
import { ToastService } from '@core/toast.service';
import dayjs from 'dayjs';
import { reportLater } from '../flow/report-later';
import { IconComponent } from '../icons/icon.component';
import { DateWheelService } from '../wheel/date-wheel.service';
import { dateText, endOfDay, startOfDay, TimeSpan } from './day-bounds';

const DAY_MS = 24 * 60 * 60 * 1000;

/**
 * A start and an end date that count once the operator applies them: then they are reported. `timeRange` follows every
 * step.
 */
@Component({
  selector: 'app-datetime',
  imports: [IconComponent],
  template: `
    <button
      type="button"
      class="chip"
      [attr.aria-label]="'开始时间 ' + shown('startTime')"
      (click)="pick('startTime')"
    >
      {{ shown('startTime') }}<app-icon class="icon" name="caretDown" />
    </button>
    <span>-</span>
    <button
      type="button"
      class="chip"
      [attr.aria-label]="'结束时间 ' + shown('endTime')"
      (click)="pick('endTime')"
    >
      {{ shown('endTime') }}<app-icon class="icon" name="caretDown" />
    </button>
    @if (changed()) {
      <button type="button" class="chip apply end" (click)="apply()">确定</button>
    }
  `,
  styles: `
    /* On a narrow phone "确定" stands below the dates. */
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--s4);
      min-block-size: var(--touch);
    }
    .chip {
      padding-inline: 0.6em;
    }
    .apply {
      background: var(--accent);
      color: var(--on-dark);
    }
  `,
})
export class DatetimeComponent implements OnChanges {
  private readonly toast = inject(ToastService);
  private readonly wheel = inject(DateWheelService);
  private readonly later = reportLater();

  readonly timeRange = model<TimeSpan>();
  /** At most a month with "months", else at most a year. */
  readonly rangeType = input('months');
  /** "1": each new record is reported at once, so that the screen loads its list. */
  readonly isInitEmit = input('1');
  readonly handleTimeClick = output<TimeSpan>();

  /** The operator's last step. A screen that binds it back must not hear it again, and again. */
  private step?: TimeSpan;
  protected readonly changed = signal(false);

  ngOnChanges({ timeRange }: SimpleChanges) {
    const range = timeRange && this.timeRange();
    if (!range || range === this.step) return;
    if (this.isInitEmit() === '1') this.later(() => this.handleTimeClick.emit(range));
  }

  protected shown(side: keyof TimeSpan) {
    const range = this.timeRange();
    return range ? dayjs(range[side]).format('YYYY年MM月DD日') : '请选择';
  }

  protected async pick(side: keyof TimeSpan) {
    const picked = await this.wheel.pickDate({ value: dateText(this.timeRange()?.[side]) });
    const range = this.timeRange();
    if (picked.role !== 'confirm' || !range) return;
    this.take({ ...range, [side]: startOfDay(picked.value) });
    this.changed.set(true);
  }

  protected apply() {
    const range = this.timeRange();
    if (!range) return;
    const startTime = startOfDay(range.startTime);
    const endTime = endOfDay(range.endTime);
    const wrong = wrongLength(endTime - startTime, this.rangeType());
    if (wrong) return void this.toast.showToast(wrong);
    this.changed.set(false);
    this.handleTimeClick.emit(this.take({ startTime, endTime }));
  }

  private take(step: TimeSpan) {
    this.step = step;
    this.timeRange.set(step);
    return step;
  }
}

function wrongLength(length: number, rangeType: string) {
  if (length < 0) return '开始时间不能大于结束时间！';
  if (rangeType === 'months') return Math.floor(length / DAY_MS) > 31 && '请选择一个月之内的时间范围！';
  const today = dayjs().startOf('day');
  return length >= today.diff(today.subtract(12, 'month')) && '请选择一年之内的时间范围！';
}
