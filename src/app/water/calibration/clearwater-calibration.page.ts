/*
 * Lets the operator correct the pulses and the flow correction of a device, outlet by outlet. The
 * way of billing picks `BY_VOLUME` or `BY_TIME`, and this `mode` then sets the wording, the upper
 * limit and the name of the field sent. The device's rows become entries with a common `value`,
 * which typing and stepping change through `write`. `save` checks the entries, turns them back
 * into rows and sends both lists in one request.
 */
import { Component, inject, signal, type WritableSignal } from '@angular/core';
import { WaterService } from '@api/water.service';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { heldDevice } from '@devices/water-devices/held-device';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { step } from '../limits';
import { outletMark, outletSide } from '../outlet-names';

/** How what was drawn is corrected: by volume in percent, by time in millilitres a second. */
const BY_VOLUME = {
  field: 'outRatio',
  word: '比率',
  unit: '%',
  max: 255,
  title: '微调出水比率',
  notes: ['可以通过调整出水流量比率来提高结算准确度', '出水比率=量杯实测水量 / 流量计水量'],
};
const BY_TIME = {
  field: 'timeRatio',
  word: '系数',
  unit: 'mL/s',
  max: 2000,
  title: '微调出水系数(时长计费)',
  notes: [
    '可以按出水口来调节出水系数，来提高结算准确率',
    '可用量杯分别计量5秒/10秒/20秒出水量，取出水系数平均值。出水系数=出水量(单位:mL) / 出水时长(单位:秒)',
  ],
};
const MAX_PULSE = 3000;

/** An outlet, with its pulses or its correction as they are typed. */
interface Entry {
  tapNo: number;
  tapNoName: string;
  value: string | number;
}

/**
 * Takes digits alone, so an empty field, a sign or a decimal point fails. "0" passes the pattern
 * but not the lower bound, while "007" is accepted and later sent as 7.
 */
const isWhole = (value: string | number, max: number) =>
  /^\d+$/.test(String(value)) && Number(value) >= 1 && Number(value) <= max;

function entriesOf<Row extends { tapNo: number }>(
  rows: Row[] | undefined,
  valueOf: (row: Row) => number,
): Entry[] {
  // The spread keeps the row's other fields, which `save` sends back with it. The number of rows
  // is passed on because an outlet's name depends on it. Missing rows give an empty list.
  return (rows ?? []).map((row, _, { length }) => ({
    ...row,
    tapNoName: outletSide(row.tapNo, length),
    value: valueOf(row),
  }));
}

/** Corrects how much water a device counts, outlet by outlet. */
@Component({
  selector: 'app-clearwater-calibration',
  imports: [IonContent, NavHeaderComponent, NorvubuttonComponent, StepperComponent],
  templateUrl: './clearwater-calibration.page.html',
  styles: `
    .row {
      padding-block: var(--s8);
    }
    .row input {
      inline-size: 4.5em;
      min-block-size: var(--touch);
      border-radius: var(--round-s);
      background: var(--ground);
      font-size: var(--title);
      text-align: center;
    }
    .hint {
      padding-block-end: var(--s8);
      font-size: var(--note);
    }
  `,
})
export class ClearwaterCalibrationPage {
  private readonly client = inject(WaterService);
  private readonly events = inject(EventsBusService);
  private readonly toast = inject(ToastService);
  private readonly leave = leavePage();

  private readonly device = heldDevice();
  private readonly isByVolume = this.device.priceModeWater === 0;
  /**
   * Everything but mode 0 is corrected by time, including ways of billing that have no
   * explanation.
   */
  protected readonly mode = this.isByVolume ? BY_VOLUME : BY_TIME;
  /** Any other way of billing has neither title nor notes. */
  protected readonly isExplained = this.isByVolume || this.device.priceModeWater === 1;
  protected readonly pulses = signal(entriesOf(this.device.pulses, ({ pulse }) => pulse));
  protected readonly ratios = signal(
    this.isByVolume
      ? entriesOf(this.device.outRatios, ({ outRatio }) => outRatio)
      : entriesOf(this.device.timeRatios, ({ timeRatio }) => timeRatio),
  );

  protected markOf({ tapNo, tapNoName }: Entry) {
    return outletMark(tapNo, this.device, `/${tapNoName}`);
  }

  /**
   * `with` returns a changed copy, so the signal sees a new array. It throws for an index outside
   * the list.
   */
  protected write(entries: WritableSignal<Entry[]>, index: number, value: string | number) {
    entries.update(all => all.with(index, { ...all[index], value }));
  }

  protected step(index: number, by: 1 | -1) {
    const { word, max } = this.mode;
    const limits = { name: `出水${word}`, min: 0, max };
    const stepped = step(this.ratios()[index].value, by, limits, text => this.toast.showToast(text));
    this.write(this.ratios, index, stepped);
  }

  protected readonly save = command(() => {
    const { word, max, field } = this.mode;
    // Pulses are checked before ratios, and the first failure ends the save with its message. An
    // empty list passes and is sent empty.
    if (!this.pulses().every(({ value }) => isWhole(value, MAX_PULSE))) return '脉冲当量为1-3000的整数';
    if (!this.ratios().every(({ value }) => isWhole(value, max))) return `出水${word}为1-${max}的整数`;
    // The second list is called `outRatios` or `timeRatios`, after the mode. `value` is taken out
    // of each entry, and the new number overwrites the old one from the spread: "98" by volume
    // becomes `ratio: 98` and `outRatio: 98`.
    const request = {
      deviceId: this.device.virtualId!,
      pulses: this.pulses().map(({ value, ...entry }) => ({ ...entry, pulse: Number(value) })),
      [`${field}s`]: this.ratios().map(({ value, ...entry }) => {
        const ratio = Number(value);
        return { ...entry, ratio, [field]: ratio };
      }),
    };
    return {
      send: () => this.client.calibration(request),
      changed: () => this.events.$emit('clearWaterDeviceListRefresh'),
      said: () => '校准水量设置成功',
      done: () => this.leave(),
    };
  });
}
