import { Component, computed, inject, input, linkedSignal, signal, viewChild } from '@angular/core';
import { WaterService } from '@api/water.service';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { DeviceIncomeComponent } from '@devices/detail/device-income.component';
import { DeviceRecord } from '@devices/detail/device-record';
import { SignalSheetComponent } from '@devices/detail/signal-sheet.component';
import { simPayment } from '@devices/detail/sim-payment';
import { either } from '@devices/figures';
import { waterUpkeep } from '@devices/water-devices/water-upkeep';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { type ButtonStyle, NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { CopyDirective } from '@ui/directives/copy.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { DevicesDetailsService } from '@ui/holders/devices-details.service';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ModuleTypePipe, Status2NamePipe } from '@ui/pipes/device.pipes';
import { MsFormatPipe } from '@ui/pipes/time.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import {
  alarmOutline,
  chevronDown,
  createOutline,
  powerOutline,
  thermometerOutline,
  timerOutline,
  waterOutline,
} from 'ionicons/icons';
import { hasFeature, type WaterFeature } from '../water-controls';
import { waterCommands } from './water-commands';

addIcons({
  alarmOutline,
  chevronDown,
  createOutline,
  powerOutline,
  thermometerOutline,
  timerOutline,
  waterOutline,
});

/** Below this much life, in percent, a filter should be replaced. */
const FILTER_IS_DUE = 30;

/** One drinking-water device: how it is, what it earns, and everything that can be done with it. */
@Component({
  selector: 'app-clearwater-device-detail',
  imports: [
    CheckPermissionDirective,
    CopyDirective,
    DataBuriedPointDirective,
    DeviceIncomeComponent,
    IconComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    LoadStateComponent,
    ModuleTypePipe,
    NavHeaderComponent,
    NorvubuttonComponent,
    SignalSheetComponent,
    Status2NamePipe,
    ToggleComponent,
  ],
  templateUrl: './clearwater-device-detail.page.html',
  styleUrl: './clearwater-device-detail.page.css',
})
export class ClearwaterDeviceDetailPage {
  private readonly client = inject(WaterService);
  private readonly holder = inject(DevicesDetailsService);
  private readonly nav = inject(NavController);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);

  /** The device's virtual id. */
  readonly deviceId = input.required<string>();

  private readonly income = viewChild(DeviceIncomeComponent);
  protected readonly record = new DeviceRecord(this.client);
  protected readonly device = this.record.device;
  protected readonly commands = waterCommands(this.record);
  protected readonly upkeep = waterUpkeep(this.record);
  protected readonly payForSim = simPayment();
  protected readonly either = either;
  protected readonly askIncome = () => this.client.getDeviceIncome({ virtualId: this.deviceId() });
  protected readonly captions = ['累计消费（元）', '本月收入', '今日收入'];

  protected readonly showingMore = signal(false);
  protected readonly mayRenumber = this.permissions.checkPermission('waterDeviceNumber');
  /** What stands in the number's field, until the device is loaded again. */
  protected readonly no = linkedSignal(() => this.record.detail.value()?.device.no ?? '');

  protected readonly isFaulty = computed(() => this.device()?.status === 'fault');
  protected readonly isOff = computed(() => this.device()?.status === 'shutdown');
  protected readonly filters = computed(() =>
    Object.entries(this.device()?.filterElement ?? {}).map(([name, life]) => ({
      name,
      life,
      isDue: life < FILTER_IS_DUE,
    })),
  );
  protected readonly payment = computed(() => {
    const card = this.record.simCard();
    const left = card?.timeLeft;
    const days = String(left ?? '') && `（${new MsFormatPipe().transform(left, 'day')}）`;
    return either(card?.paymentStatus, '正常', '欠费') + days;
  });

  /** Where customers scan: the code of the left outlet, or that of the only other one. */
  protected readonly taps = computed(() => {
    const { tapModeLeft, tapModeRight, qrCodeLeft, qrCodeRight } = this.device() ?? {};
    return {
      names: [tapModeLeft, tapModeRight].filter(name => name).join('/'),
      code: qrCodeLeft || qrCodeRight,
    };
  });

  protected readonly redButton: ButtonStyle = {
    backgroundColor: 'var(--surface)',
    borderColor: 'var(--danger)',
    color: 'var(--danger)',
  };

  ionViewWillEnter() {
    void this.record.load(this.deviceId());
    this.income()?.renew();
  }

  protected has(feature: WaterFeature) {
    return hasFeature(this.device()?.brandId, feature);
  }

  /** The settings pages work on the device as it is here; without its outlets they have nothing to set. */
  protected open(page: string) {
    const device = this.device();
    if (!device?.outRatios?.length) return;
    this.holder.saveInfo(device);
    const queryParams = { virtualId: this.deviceId() };
    this.nav.navigateForward(`/clearwater-home/${page}`, { queryParams });
  }

  protected openOrder() {
    const id = this.device()?.orderId;
    if (!id) return;
    if (!this.permissions.checkPermission('waterOrderInfo')) this.toast.showToast('无权限查看该类型订单');
    else this.nav.navigateForward('/clearwater-home/order-details', { queryParams: { id } });
  }
}
