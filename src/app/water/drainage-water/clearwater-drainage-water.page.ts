/*
 * Lets the operator set two timers for one device, a daily draining and one after a number of idle
 * days. The stored timers give the drafts their starting values, the switches and pickers change
 * the drafts, and wanted() turns these back into timers for the shared timers page. Reading and
 * writing must keep to the same form of spec, or a stored choice would not be recognized on the
 * next visit.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { TimerJob } from '@api/water.constants';
import { buildWeeklyCron, timeToSpaced } from '@core/cron-utils';
import { timeOf } from '@devices/water-devices/timer-time';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { TimePickerComponent } from '@ui/dates/time-picker.component';
import { IconComponent } from '@ui/icons/icon.component';
import { draft } from '@ui/flow/draft';
import { RedNoticeComponent } from '@ui/notices/red-notice.component';
import { WheelService } from '@ui/wheel/wheel.service';
import { deviceTimers, type NewTimer } from '../timers/device-timers';
import { TimersPageComponent } from '../timers/timers-page.component';

const { drainDaily, drainIdle } = TimerJob;
const IDLE_SPEC = /^0 0 0 \*\/(\d+) /;

/** When a device drains its water by itself: every day at a time, and after some days without a customer. */
@Component({
  selector: 'app-clearwater-drainage-water',
  imports: [IconComponent, RedNoticeComponent, TimePickerComponent, TimersPageComponent, ToggleComponent],
  template: `
    <app-timers-page
      title="自动排水"
      switchName="自动排水"
      [timers]="timers"
      [wanted]="wanted()"
      [(on)]="isOn"
    >
      <div class="row">
        <span>每天定时排水</span>
        @if (isDaily()) {
          <app-time-picker class="end" [value]="time()" (choseTime)="time.set($event)" />
        }
        <app-toggle [class.end]="!isDaily()" [value]="isDaily()" (handleChange)="isDaily.set(!isDaily())" />
      </div>
      <div class="row">
        <span>长时未使用自动排水</span>
        @if (isIdle()) {
          <button type="button" class="link end" (click)="pickDays()">
            {{ days() }}天 <app-icon class="icon is-minor" name="chevronForward" />
          </button>
        }
        <app-toggle [class.end]="!isIdle()" [value]="isIdle()" (handleChange)="isIdle.set(!isIdle())" />
      </div>
      <app-red-notice tipText="排水会持续30分钟左右" />
      <app-red-notice tipText="关机时无法进行排水，请检查是否与定时关机时间冲突" />
    </app-timers-page>
  `,
})
export class ClearwaterDrainageWaterPage {
  private readonly wheel = inject(WheelService);

  readonly virtualId = input('');

  /**
   * Takes the input signal itself, not its value, which is still the empty default while the
   * fields are set up.
   */
  protected readonly timers = deviceTimers(this.virtualId, [drainDaily, drainIdle]);
  protected readonly isDaily = draft(() => this.runs(drainDaily));
  protected readonly isIdle = draft(() => this.runs(drainIdle));
  /**
   * The main switch starts on when at least one of the two timers runs.
   */
  protected readonly isOn = draft(() => this.runs(drainDaily) || this.runs(drainIdle));
  protected readonly time = draft(() => {
    const timer = this.timers.of(drainDaily);
    // Without a daily timer, or with one whose time can't be read, the picker starts at 03:00.
    return (timer && timeOf(timer)?.time) ?? '03:00';
  });
  /** Without a customer. */
  protected readonly days = draft(() => IDLE_SPEC.exec(String(this.timers.of(drainIdle)?.spec))?.[1] ?? '1');

  protected readonly wanted = computed((): NewTimer[] | string | undefined => {
    // Three outcomes: undefined while the main switch is off, a message when it is on without a
    // mode chosen, and otherwise the list of timers.
    if (!this.isOn()) return undefined;
    if (!this.isDaily() && !this.isIdle()) return '请选择一种自动排水模式';
    return [
      {
        disabled: this.isDaily() ? 0 : 1,
        jobType: drainDaily,
        spec: buildWeeklyCron(timeToSpaced(this.time()), ['?']),
      },
      { disabled: this.isIdle() ? 0 : 1, jobType: drainIdle, spec: `0 0 0 */${this.days()} * *` },
    ];
  });

  protected async pickDays() {
    // The choices run from '1' to '31', as text, because the days draft also holds text.
    const options = Array.from({ length: 31 }, (_, index) => String(index + 1));
    const columns = signal([{ options: options.map(value => ({ value, text: value })), value: this.days() }]);
    const end = await this.wheel.open({ columns });
    // Closing the wheel in any way but by confirming leaves the days unchanged.
    if (end.role === 'confirm') this.days.set(end.values[0]);
  }

  /**
   * A timer that doesn't exist counts as off, and so does one with disabled 1; any other value of
   * disabled, also a missing one, counts as on.
   */
  private runs(jobType: NewTimer['jobType']) {
    const timer = this.timers.of(jobType);
    return !!timer && timer.disabled !== 1;
  }
}
