import { Component, computed, inject, signal } from '@angular/core';
import type { DeviceIdKey } from '@api/device-kind.records';
import type { TapCalibration, WaterTap } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { ToastService } from '@core/toast.service';
import { UNKNOWN } from '@devices/figures';
import { heldDevice } from '@devices/water-devices/held-device';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import dayjs from 'dayjs';
import { alertCircleOutline, beakerOutline, chevronBack, warningOutline } from 'ionicons/icons';
import { OUTLET_SIDES } from '@devices/water-devices/outlet-sides';

addIcons({ alertCircleOutline, beakerOutline, chevronBack, warningOutline });

const LEAST_SAMPLES = 3;
/** More millilitres than any cup holds: a slip of the finger. */
const TOO_MUCH = 10_000;

/**
 * Brings what an outlet of a water machine gives closer to what it means to give: the operator lets it pour a few times,
 * measures, and sends what he has measured.
 */
@Component({
  selector: 'app-clearwater-norvu-machine-calibration',
  imports: [
    DataBuriedPointDirective,
    IconComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    PopupCustomComponent,
  ],
  templateUrl: './clearwater-norvu-machine-calibration.page.html',
  styleUrl: './clearwater-norvu-machine-calibration.page.css',
})
export class ClearwaterNorvuMachineCalibrationPage {
  private readonly client = inject(WaterService);
  private readonly toast = inject(ToastService);

  private readonly device = heldDevice();
  private readonly deviceId = this.device.virtualId!;
  protected readonly records = latest((device: DeviceIdKey) => this.client.getCalibrateInfo(device));
  /** Until the records have come nobody can say that there are none. */
  protected readonly known = computed(() => this.records.state() === 'ready' || !!this.records.value());
  protected readonly unknown = UNKNOWN;
  protected readonly taps = computed(() => {
    const taps = this.device.tapInfos ?? [];
    return taps.map((tap, index) => {
      const { time, operator } = recordOf(this.records.value(), tap);
      const side = OUTLET_SIDES[taps.length]?.[index];
      return {
        ...tap,
        name: side ? `${side}出水口` : '',
        time: time ? dayjs(time).format('YYYY.MM.DD HH:mm:ss') : '',
        operator,
      };
    });
  });

  /** The outlet that is being measured, and what came out of it, as it is typed. */
  protected readonly tap = signal<WaterTap | undefined>(undefined);
  protected readonly waters = signal<string[]>([]);
  /** Millilitres, once the operator has enough of them. */
  protected readonly measured = signal<number[]>([]);
  protected readonly isMeasuring = signal(false);

  constructor() {
    void this.records.load({ deviceId: this.deviceId });
  }

  protected begin(tap: WaterTap) {
    this.tap.set(tap);
    this.waters.set(Array.from({ length: LEAST_SAMPLES }, () => ''));
    this.measured.set([]);
    this.isMeasuring.set(true);
  }

  protected write(index: number, text: string) {
    this.waters.update(waters => waters.with(index, text));
  }

  protected readonly take = command(() => {
    const { tapNo } = this.tap()!;
    return {
      send: () => this.client.takeWater({ deviceId: this.deviceId, tapNo }),
      said: () => '指令已下发，请按机器上的取水键',
    };
  });

  protected calc() {
    const volumes = this.waters()
      .filter(text => text.trim())
      .map(Number);
    if (volumes.length < LEAST_SAMPLES) return void this.toast.showToast('最少需要取样3次');
    if (!volumes.every(volume => volume > 0 && volume < TOO_MUCH)) {
      return void this.toast.showToast('取样量填写不正确');
    }
    this.measured.set(volumes);
  }

  protected readonly submit = command(() => {
    const tap = this.tap()!;
    const request = { deviceId: this.deviceId, tapNo: tap.tapNo, volumes: this.measured() };
    return {
      send: () => this.client.calibrateWaterVolume(request),
      said: () => '水量校准成功',
      done: () => this.isMeasuring.set(false),
      reload: () => this.records.reload(),
    };
  });
}

/** When an outlet was last calibrated, and by whom. */
function recordOf(
  records: { tapInfos?: TapCalibration[] } | undefined,
  tap: WaterTap,
): Partial<TapCalibration> {
  return records?.tapInfos?.find(({ tapNo }) => String(tapNo) === String(tap.tapNo)) ?? {};
}
