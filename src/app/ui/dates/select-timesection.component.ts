import {
  booleanAttribute,
  Component,
  computed,
  inject,
  input,
  OnChanges,
  output,
  signal,
  SimpleChanges,
} from '@angular/core';
import { ToastService } from '@core/toast.service';
import dayjs, { Dayjs } from 'dayjs';
import { reportLater } from '../flow/report-later';
import { IconComponent } from '../icons/icon.component';
import { DateWheelService } from '../wheel/date-wheel.service';
import { dateText, endOfDay, startOfDay, TimeSpan } from './day-bounds';

/** One month or one year at a time, between two arrows. Every change is reported at once. */
@Component({
  selector: 'app-select-timesection',
  imports: [IconComponent],
  host: { class: 'period' },
  template: `
    <button type="button" aria-label="上一段" (click)="step(-1)">
      <app-icon class="icon" name="chevronBack" />
    </button>
    <div>
      @let start = shown(startTimeText());
      @let end = shown(endTimeText());
      <button type="button" [attr.aria-label]="'开始时间 ' + start" (click)="pickStart()">{{ start }}</button>
      <span>-</span>
      <button type="button" [attr.aria-label]="'结束时间 ' + end" (click)="pickEnd()">{{ end }}</button>
    </div>
    <button type="button" aria-label="下一段" (click)="step(1)">
      <app-icon class="icon" name="chevronForward" />
    </button>
  `,
})
export class SelectTimesectionComponent implements OnChanges {
  private readonly toast = inject(ToastService);
  private readonly wheel = inject(DateWheelService);
  private readonly later = reportLater();

  /** 0 one month by day, 1 one year by month. */
  readonly timeCount = input<number>(0);
  /** It goes back to the current period whenever this changes. */
  readonly anew = input<unknown>();
  /** The end to start with, in place of today. */
  readonly initTime = input<{ endTimeText?: string }>();
  /** The end may lie in another period than the start. */
  readonly isCrossTime = input(false, { transform: booleanAttribute });
  readonly chooseTimeEndClick = output<TimeSpan>();

  protected readonly startTimeText = signal('');
  protected readonly endTimeText = signal('');
  private timeResult: TimeSpan = { startTime: 0, endTime: 0 };
  private readonly period = computed(() => (this.timeCount() ? 'year' : 'month'));
  private readonly unit = computed(() => (this.timeCount() ? 'month' : 'day'));

  ngOnChanges({ timeCount, anew }: SimpleChanges) {
    if (!timeCount && !anew) return;
    const [start, end] = this.currentPeriod();
    this.show(start, this.initTime()?.endTimeText || end);
    const span = this.timeResult;
    this.later(() => this.chooseTimeEndClick.emit(span));
  }

  protected shown(text: string) {
    return text && dayjs(text).format(this.timeCount() ? 'YYYY年MM月' : 'YYYY年MM月DD日');
  }

  protected step(count: number) {
    const start = dayjs(this.startTimeText()).startOf(this.period()).add(count, this.period());
    this.show(start, start.endOf(this.period()));
    this.report();
  }

  protected async pickStart() {
    const picked = await this.wheel.pickDate({ value: dateText(this.startTimeText()), unit: this.unit() });
    if (picked.role === 'cancel') return this.backToNow();
    if (picked.role !== 'confirm') return;
    const start = dayjs(picked.value);
    this.startTimeText.set(dateText(start));
    if (!this.isCrossTime()) {
      const isNow = start.isSame(dayjs(), this.period());
      this.endTimeText.set(dateText(isNow ? dayjs() : start.endOf(this.period())));
      this.timeResult = { ...this.timeResult, endTime: endOfDay(this.endTimeText()) };
    }
    this.timeResult = { ...this.timeResult, startTime: startOfDay(this.startTimeText()) };
    this.report();
  }

  protected async pickEnd() {
    const accept = (text: string) => {
      const fits = this.isCrossTime() || dayjs(text).isSame(dayjs(this.startTimeText()), this.period());
      if (!fits) this.toast.showToast(this.timeCount() ? '请选择本年内的时间范围' : '请选择本月的时间范围');
      return fits;
    };
    const value = dateText(this.endTimeText());
    const picked = await this.wheel.pickDate({ value, unit: this.unit(), accept });
    if (picked.role === 'cancel') return this.backToNow();
    if (picked.role !== 'confirm') return;
    this.endTimeText.set(dateText(this.timeCount() ? dayjs(picked.value).endOf('month') : picked.value));
    this.timeResult = { ...this.timeResult, endTime: endOfDay(this.endTimeText()) };
    this.report();
    const { startTime, endTime } = this.timeResult;
    if (endTime < startTime) this.toast.showToast('开始时间不能大于结束时间');
  }

  private backToNow() {
    this.show(...this.currentPeriod());
    this.report();
  }

  /** From the first day of this month to today, or from January to the last day of this month. */
  private currentPeriod(): [Dayjs, Dayjs] {
    const now = dayjs();
    return [now.startOf(this.period()), this.timeCount() ? now.endOf('month') : now];
  }

  private show(start: dayjs.ConfigType, end: dayjs.ConfigType) {
    this.startTimeText.set(dateText(start));
    this.endTimeText.set(dateText(end));
    this.timeResult = { startTime: startOfDay(this.startTimeText()), endTime: endOfDay(this.endTimeText()) };
  }

  private report() {
    this.chooseTimeEndClick.emit(this.timeResult);
  }
}
