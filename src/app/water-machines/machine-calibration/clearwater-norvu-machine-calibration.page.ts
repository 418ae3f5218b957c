/*
 * Guides the calibration of one outlet of the held device. begin() picks the outlet and has to
 * come first, since take() and submit() both read the chosen tap without checking it. The typed
 * samples stay as text in waters until calc() accepts them and puts them as numbers into measured,
 * which is what submit() sends. After that the records are reloaded, and the list of outlets,
 * computed from them, shows the new times.
 */
import { Component, computed, inject, signal } from '@angular/core';
import type { DeviceIdKey } from '@api/device-kind.records';
import type { WaterTap } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { ToastService } from '@core/toast.service';
import { heldDevice } from '@devices/water-devices/held-device';
import { OUTLET_SIDES } from '@devices/water-devices/outlet-sides';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { backCloses } from '@ui/popups/back-closes';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import dayjs from 'dayjs';

/**
 * Serves both as the number of fields begin() lays out and as the least that calc() accepts, so
 * every field has to be filled. The toast in calc() spells out the 3 itself and has to change
 * along with it.
 */
const LEAST_SAMPLES = 3;

/**
 * Brings what an outlet of a water machine gives closer to what it means to give: the operator lets it pour a few times,
 * and sends the volumes measured.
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
  /**
   * Joins each outlet of the device with its calibration record. The numbers are compared as text,
   * so 1 and '1' match. The side's name depends on how many outlets there are as well as on the
   * position: the first of two is looked up under [2][0]. Without an entry the name stays empty.
   */
  protected readonly taps = computed(() => {
    const taps = this.device.tapInfos ?? [];
    const records = this.records.value()?.tapInfos ?? [];
    return taps.map((tap, index) => {
      const record = records.find(({ tapNo }) => String(tapNo) === String(tap.tapNo));
      const side = OUTLET_SIDES[taps.length]?.[index];
      return {
        ...tap,
        name: side ? `${side}出水口` : '',
        time: record?.time ? dayjs(record.time).format('YYYY.MM.DD HH:mm:ss') : '',
        operator: record?.operator,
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
    // The condition holds only while results are there. The action empties measured and leaves
    // isMeasuring and waters alone, so the samples typed so far are kept.
    backCloses(
      () => this.isMeasuring() && this.measured().length > 0,
      () => this.measured.set([]),
    );
  }

  protected begin(tap: WaterTap) {
    this.tap.set(tap);
    this.waters.set(Array.from({ length: LEAST_SAMPLES }, () => ''));
    // submit() leaves measured filled, so without this the next outlet would start with the
    // volumes of the one before.
    this.measured.set([]);
    this.isMeasuring.set(true);
  }

  protected write(index: number, text: string) {
    // with() returns a copy, and the signal needs a new array to notice the change. An index
    // outside the fields throws a RangeError.
    this.waters.update(waters => waters.with(index, text));
  }

  protected readonly take = command(() => {
    const { tapNo } = this.tap()!;
    return {
      send: () => this.client.takeWater({ deviceId: this.deviceId, tapNo }),
      said: () => '指令已下发，请按机器上的取水键',
    };
  });

  /**
   * Counts first, then checks the values: '200', '' and '210' are two samples and so too few,
   * while '200', '0' and '210' are enough but not all above 0. Letters become NaN, which fails the
   * same comparison.
   */
  protected calc() {
    // Blank fields have to go before the conversion, because Number('') is 0 and would be reported
    // as a wrong value instead of a missing one.
    const volumes = this.waters()
      .filter(text => text.trim())
      .map(Number);
    if (volumes.length < LEAST_SAMPLES) return void this.toast.showToast('最少需要取样3次');
    if (volumes.every(volume => volume > 0)) this.measured.set(volumes);
    else this.toast.showToast('取样量填写不正确');
  }

  protected readonly submit = command(() => {
    const request = { deviceId: this.deviceId, tapNo: this.tap()!.tapNo, volumes: this.measured() };
    return {
      send: () => this.client.calibrateWaterVolume(request),
      said: () => '水量校准成功',
      done: () => this.isMeasuring.set(false),
      reload: () => this.records.reload(),
    };
  });
}
