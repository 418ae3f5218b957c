import { Component, computed, inject, input } from '@angular/core';
import { WaterService } from '@api/water.service';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { heldDevice } from '@devices/water-devices/held-device';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { draft } from '@ui/flow/draft';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { step } from '../limits';
import { outletName } from '../outlet-names';

/** How what was drawn is corrected: by volume in percent, by time in millilitres a second. */
const BY_VOLUME = {
  word: '比率',
  unit: '%',
  max: 255,
  title: '微调出水比率',
  notes: ['可以通过调整出水流量比率来提高结算准确度', '出水比率=量杯实测水量 / 流量计水量'],
};
const BY_TIME = {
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

interface Entry {
  tapNo: number;
  /** The outlet, as it stands behind the label. */
  tapNoName: string;
  /** As it is typed. */
  ratio: string | number;
}

const isWhole = (value: string | number, max: number) =>
  /^\d+$/.test(String(value)) && Number(value) >= 1 && Number(value) <= max;

/** The outlets with what is typed for them, which stays when the device tells anew of them all. */
function typedOver(stored: () => Entry[]) {
  const typed = draft(() => Object.fromEntries(stored().map(({ tapNo, ratio }) => [tapNo, ratio])));
  const entries = computed(() => stored().map(entry => ({ ...entry, ratio: typed()[entry.tapNo] })));
  const change = ({ tapNo }: Entry, ratio: string | number) =>
    typed.update(ratios => ({ ...ratios, [tapNo]: ratio }));
  return Object.assign(entries, { change });
}

/** Corrects how much water a device counts, outlet by outlet. */
@Component({
  selector: 'app-clearwater-calibration',
  imports: [IonContent, LoadStateComponent, NavHeaderComponent, NorvubuttonComponent, StepperComponent],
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

  readonly virtualId = input('');

  protected readonly device = heldDevice(this.virtualId);
  private readonly isByVolume = computed(() => this.device.value()?.priceModeWater === 0);
  protected readonly mode = computed(() => (this.isByVolume() ? BY_VOLUME : BY_TIME));
  protected readonly pulses = typedOver(() =>
    this.entriesOf(this.device.value()?.pulses, ({ pulse }) => pulse),
  );
  protected readonly ratios = typedOver(() => {
    const { outRatios, timeRatios } = this.device.value() ?? {};
    return this.isByVolume()
      ? this.entriesOf(outRatios, ({ outRatio }) => outRatio)
      : this.entriesOf(timeRatios, ({ timeRatio }) => timeRatio);
  });

  protected step(entry: Entry, by: 1 | -1) {
    const { word, max } = this.mode();
    const limits = { name: `出水${word}`, min: 0, max };
    // Quick taps may come before the last one is drawn.
    const now = this.ratios().find(({ tapNo }) => tapNo === entry.tapNo) ?? entry;
    const ratio = step(now.ratio, by, limits, text => this.toast.showToast(text));
    this.ratios.change(entry, ratio);
  }

  protected readonly save = command(() => {
    const { word, max } = this.mode();
    if (!this.pulses().every(({ ratio }) => isWhole(ratio, MAX_PULSE))) return '脉冲当量为1-3000的整数';
    if (!this.ratios().every(({ ratio }) => isWhole(ratio, max))) return `出水${word}为1-${max}的整数`;
    const deviceId = this.virtualId();
    const field = this.isByVolume() ? 'outRatio' : 'timeRatio';
    const pulses = this.pulses().map(({ ratio, ...entry }) => ({ ...entry, pulse: Number(ratio) }));
    const ratios = this.ratios().map(entry => {
      const ratio = Number(entry.ratio);
      return { ...entry, ratio, [field]: ratio };
    });
    return {
      send: () => this.client.calibration({ deviceId, pulses, [`${field}s`]: ratios }),
      changed: () => this.events.$emit('clearWaterDeviceListRefresh'),
      said: () => '校准水量设置成功',
      done: () => this.leave(),
    };
  });

  /** Copies: what is not saved must not stay with the device. */
  private entriesOf<Row extends { tapNo: number }>(
    rows: Row[] | null | undefined,
    valueOf: (row: Row) => number,
  ): Entry[] {
    const device = this.device.value();
    if (!rows || !device) return [];
    return rows.map(row => ({
      ...row,
      tapNoName: outletName(row, rows.length, device, name => `/${name}`),
      ratio: valueOf(row),
    }));
  }
}
