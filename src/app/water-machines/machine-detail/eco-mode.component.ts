/*
 * Switches eco mode and edits its temperatures and its daily schedule. What is shown is computed
 * from the eco settings that the parent passes in; the editors work on copies, wanted and times,
 * which are filled on opening. Each command has a changed step that writes the new values back
 * into those shared settings, so the display follows without a reload. The temperatures come
 * first: without them the mode can't be switched on and the schedule can't be opened.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { DeviceIdKey } from '@api/device-kind.records';
import { TimerJob } from '@api/water.constants';
import type { DeviceTimer, EcoSettings, EcoTemperatures, WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { buildWeeklyCron, timeToSpaced } from '@core/cron-utils';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { ToastService } from '@core/toast.service';
import { RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { SquareCheckboxComponent } from '@ui/buttons/square-checkbox.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { TimePickerComponent } from '@ui/dates/time-picker.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import { command } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { settings } from '@settings';
import { scheduleOf, stepTemperature, temperaturesOf, wrongTemperatures } from './eco';

const HELP = '52eb/77c2/2892/7f94';
/**
 * Both timers get all seven days, so the schedule is the same throughout the week.
 */
const EVERY_DAY = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'];
/**
 * Starting values for the editor where the machine has none. They don't count as set until they
 * are saved, because isSet looks at the stored settings alone.
 */
const USUAL: EcoTemperatures = { ecoHeatingTemperature: 96, ecoHoldingTemperature: 50, ecoWaterLevel: 1 };

/** Eco mode of a water machine: on and off, what it runs with then, and when it begins and ends by itself. */
@Component({
  selector: 'app-eco-mode',
  imports: [
    DataBuriedPointDirective,
    IconComponent,
    NorvubuttonComponent,
    PopupCustomComponent,
    RetryLinkComponent,
    SquareCheckboxComponent,
    StepperComponent,
    TimePickerComponent,
    ToggleComponent,
  ],
  templateUrl: './eco-mode.component.html',
  styleUrl: './eco-mode.component.css',
})
export class EcoModeComponent {
  private readonly client = inject(WaterService);
  private readonly toast = inject(ToastService);
  protected readonly browser = inject(InAppBrowserService);

  readonly device = input.required<WaterDevice>();
  /**
   * Belongs to the parent, which shares it by reference: an update() made here is seen there too.
   */
  readonly eco = input.required<Latest<DeviceIdKey, EcoSettings>>();

  protected readonly help = `${settings.helpPages}${HELP}`;
  /**
   * Anything but 1 reads as off, including settings that have not been loaded yet.
   */
  protected readonly isOn = computed(() => this.eco().value()?.ecoMode === 1);
  private readonly temperatures = computed(() => temperaturesOf(this.eco().value()));
  /** The level comes with the temperatures, and is never left out. */
  private readonly isSet = computed(() => typeof this.temperatures().ecoWaterLevel === 'number');
  protected readonly schedule = computed(() => scheduleOf(this.eco().value()));

  /**
   * Aims for the opposite of the present state. Draining is checked first and stops both
   * directions; missing settings stop only switching on, so the mode can still be switched off
   * without them. Only an online of exactly 0 counts as offline, so an unknown state lets the
   * command through.
   */
  protected readonly toggle = command(() => {
    const { virtualId: deviceId, isDraining, online } = this.device();
    const ecoMode = this.isOn() ? 0 : 1;
    if (isDraining) return '设备正在排水中，无法下发指令';
    if (ecoMode && !this.isSet()) return '请先设置节能参数';
    if (online === 0) return '设备离线, 无法下发指令';
    return {
      busy: '指令下发中...',
      send: () => this.client.setEco({ deviceId, ecoMode }),
      changed: () => this.eco().update(eco => ({ ...eco, ecoMode })),
      said: () => (ecoMode ? '节能模式已开启' : '节能模式已关闭'),
    };
  });

  // What it runs with

  protected readonly levels = ['低水位', '中水位', '高水位'];
  protected readonly wanted = signal(USUAL);
  protected readonly settingTemperatures = signal(false);

  protected openTemperatures() {
    const { ecoHeatingTemperature, ecoHoldingTemperature, ecoWaterLevel } = this.temperatures();
    // The temperatures use ||, so a stored 0 is replaced by the usual value. The level needs ??,
    // because 0 is a valid level and would otherwise turn into 1.
    this.wanted.set({
      ecoHeatingTemperature: ecoHeatingTemperature || USUAL.ecoHeatingTemperature,
      ecoHoldingTemperature: ecoHoldingTemperature || USUAL.ecoHoldingTemperature,
      ecoWaterLevel: ecoWaterLevel ?? USUAL.ecoWaterLevel,
    });
    this.settingTemperatures.set(true);
  }

  protected step(which: 'heating' | 'holding', by: 1 | -1) {
    // A refused step returns the temperatures unchanged along with the reason, so setting them is
    // harmless. From 60 and 50, raising the holding temperature leaves both as they are and shows
    // why; from 60 and 48 it gives 49 and no message.
    const [temperatures, wrong] = stepTemperature(which, by, this.wanted());
    this.wanted.set(temperatures);
    if (wrong) this.toast.showToast(wrong);
  }

  protected readonly saveTemperatures = command(() => {
    const wanted = this.wanted();
    const request = {
      deviceId: this.device().virtualId,
      heatingTemperature: wanted.ecoHeatingTemperature,
      holdingTemperature: wanted.ecoHoldingTemperature,
      waterLevel: wanted.ecoWaterLevel,
    };
    // wrongTemperatures() gives '' when all is well, which is falsy and lets the command go ahead;
    // any other text takes the command's place.
    return (
      wrongTemperatures(wanted) || {
        busy: '指令下发中...',
        send: () => this.client.setEcoConf(request),
        // conf is kept as JSON text, the form temperaturesOf() reads, with the eco names and not
        // those of the request. Once it is there, isSet holds and the other two commands open up.
        changed: () => this.eco().update(eco => ({ ...eco, conf: JSON.stringify(wanted) })),
        said: () => '设置成功',
        done: () => this.settingTemperatures.set(false),
      }
    );
  });

  // When it begins and ends

  protected readonly red = RED_BUTTON;
  protected readonly times = signal(scheduleOf());
  protected readonly settingSchedule = signal(false);

  protected openSchedule() {
    if (!this.isSet()) return void this.toast.showToast('请先设置节能参数');
    // Copies the stored schedule afresh, so times picked earlier but not saved are dropped.
    this.times.set(this.schedule());
    this.settingSchedule.set(true);
  }

  /**
   * Serves for saving and for switching off: 0 sets the timers, 1 disables them. The times are
   * sent in both cases, so a disabled schedule still carries them.
   */
  protected readonly saveSchedule = command((disabled: 0 | 1) => {
    const { from, to } = this.times();
    const { virtualId: deviceId } = this.device();
    const job = (jobType: DeviceTimer['jobType'], time: string): DeviceTimer => {
      const spec = buildWeeklyCron(timeToSpaced(time), EVERY_DAY);
      return { deviceId, disabled, jobType, spec };
    };
    // The same two jobs go to the server and into the settings, where scheduleOf() reads the times
    // back out of their specs: '0 5 22 * * mon,tue' means 22:05.
    const cron = [job(TimerJob.ecoOn, from), job(TimerJob.ecoOff, to)];
    return {
      send: () => this.client.upsertCron({ parameters: cron }),
      changed: () => this.eco().update(eco => ({ ...eco, cron })),
      said: () => (disabled ? '定时设置已关闭' : '定时设置成功'),
      done: () => this.settingSchedule.set(false),
    };
  });
}
