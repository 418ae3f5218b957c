/*
 * Sets at what times and on which weekdays a device switches itself on and off. `deviceTimers`
 * loads the timers that exist, and the drafts take their starting values from them until the
 * operator changes something. `wanted` turns the drafts into two timers, a text about what is
 * wrong, or undefined while the switch is off. The timers page hands that result to `save`, which
 * sends the timers, shows the text, or disables the timers that exist.
 */
import { Component, computed, input } from '@angular/core';
import { TimerJob } from '@api/water.constants';
import { buildWeeklyCron, timeToSpaced } from '@core/cron-utils';
import { timeOf } from '@devices/water-devices/timer-time';
import { TimePickerComponent } from '@ui/dates/time-picker.component';
import { draft } from '@ui/flow/draft';
import { RedNoticeComponent } from '@ui/notices/red-notice.component';
import { deviceTimers, type NewTimer } from '../timers/device-timers';
import { TimersPageComponent } from '../timers/timers-page.component';

const { powerOn, powerOff } = TimerJob;
/**
 * The order counts twice: the buttons appear in it, and `wanted` puts the chosen days into it.
 */
const DAYS = [
  { code: 'sun', text: '周日' },
  { code: 'mon', text: '周一' },
  { code: 'tue', text: '周二' },
  { code: 'wed', text: '周三' },
  { code: 'thu', text: '周四' },
  { code: 'fri', text: '周五' },
  { code: 'sat', text: '周六' },
];
/**
 * Chosen to begin with when the device has no timer of these two kinds.
 */
const WORKDAYS = ['mon', 'tue', 'wed', 'thu', 'fri'];

/** When a device switches itself on and off, on which days of the week. */
@Component({
  selector: 'app-clearwater-timing-operation',
  imports: [RedNoticeComponent, TimePickerComponent, TimersPageComponent],
  template: `
    <app-timers-page
      title="定时开关机"
      switchName="定时开机"
      [timers]="timers"
      [wanted]="wanted()"
      [(on)]="isOn"
    >
      <div class="row">
        <span>开机时间</span>
        <app-time-picker class="end" [value]="onTime()" (choseTime)="onTime.set($event)" />
      </div>
      <div class="row">
        <span>关机时间</span>
        <app-time-picker class="end" [value]="offTime()" (choseTime)="offTime.set($event)" />
      </div>
      <div class="days">
        <span>重复</span>
        <div class="chips is-wrapped">
          @for (day of allDays; track day.code) {
            <button
              type="button"
              class="chip"
              [attr.aria-pressed]="days().includes(day.code)"
              (click)="toggle(day.code)"
            >
              {{ day.text }}
            </button>
          }
        </div>
      </div>
      <app-red-notice tipText="关机时无法进行排水，请检查是否与定时排水时间冲突" />
    </app-timers-page>
  `,
  styles: `
    .days {
      display: grid;
      gap: var(--s8);
      padding-block: var(--s12);
      border-block-start: 1px solid var(--line);
      color: var(--ink-2);
    }
  `,
})
export class ClearwaterTimingOperationPage {
  readonly virtualId = input('');

  protected readonly allDays = DAYS;
  /**
   * Timers of other kinds on the same device are filtered out, so they neither show here nor are
   * touched by saving.
   */
  protected readonly timers = deviceTimers(this.virtualId, [powerOn, powerOff]);
  /**
   * One switch stands for both timers, and the last of them decides: it is on unless `disabled` is
   * 1. Without any timer it is off.
   */
  protected readonly isOn = draft(() => {
    const last = this.timers.own().at(-1);
    return !!last && last.disabled !== 1;
  });
  /**
   * The default fills in when there is no such timer, and also when no time can be read from the
   * one there is.
   */
  protected readonly onTime = draft(() => this.timeOf(powerOn) ?? '05:30');
  protected readonly offTime = draft(() => this.timeOf(powerOff) ?? '23:30');
  /** Both timers run on the same days. */
  protected readonly days = draft(() => {
    // The days of both timers are joined, so two timers on Monday give 'mon' twice. That does no
    // harm: the buttons only ask whether a day is included, `toggle` removes each copy, and
    // `wanted` builds its own list. Timers whose days cannot be read add none, and the workdays do
    // not step in for them.
    const timers = this.timers.own();
    return timers.length ? timers.flatMap(timer => timeOf(timer)?.days ?? []) : WORKDAYS;
  });

  protected readonly wanted = computed((): NewTimer[] | string | undefined => {
    // Comes before the checks, so that equal times or missing days do not keep anybody from
    // switching the timers off.
    if (!this.isOn()) return undefined;
    if (this.onTime() === this.offTime()) return '开机时间与关机时间不允许相等';
    // Filtering the fixed list brings the days into its order and drops doubles: 'fri', 'mon',
    // 'fri' become 'mon', 'fri'.
    const days = DAYS.map(({ code }) => code).filter(code => this.days().includes(code));
    if (!days.length) return '请选择重复周期';
    // `disabled` is set to 0 outright, so saving also revives timers that were switched off. The
    // device's id is not set here, as `save` adds it.
    const timer = (jobType: NewTimer['jobType'], time: string): NewTimer => ({
      disabled: 0,
      jobType,
      spec: buildWeeklyCron(timeToSpaced(time), days),
    });
    return [timer(powerOn, this.onTime()), timer(powerOff, this.offTime())];
  });

  protected toggle(code: string) {
    this.days.update(days => (days.includes(code) ? days.filter(day => day !== code) : [...days, code]));
  }

  /**
   * Inside, the bare `timeOf` is the imported function that reads a timer, not this method.
   * Undefined is passed on so that the drafts can fall back on their defaults.
   */
  private timeOf(jobType: NewTimer['jobType']) {
    const timer = this.timers.of(jobType);
    return timer && timeOf(timer)?.time;
  }
}
