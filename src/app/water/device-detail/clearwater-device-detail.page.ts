/*
 * Shows a single water device, with its filters, outlets and income, and lets the operator act on
 * it. One DeviceRecord holds the loaded device; the computed values here, the commands and the
 * upkeep are built on that same record, so they share what a load brings. Loading starts when
 * Ionic is about to show the page. Until the reply comes the device may be undefined, and the
 * computed values then fall back to false or to empty results.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { WaterService } from '@api/water.service';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { type AskIncome, DeviceIncomeComponent } from '@devices/detail/device-income.component';
import { DeviceRecord } from '@devices/detail/device-record';
import { SignalSheetComponent } from '@devices/detail/signal-sheet.component';
import { simPayment } from '@devices/detail/sim-payment';
import { StoreCardComponent } from '@devices/detail/store-card.component';
import { WaterModuleRowsComponent } from '@devices/water-devices/module-rows.component';
import { WaterNumberRowComponent } from '@devices/water-devices/number-row.component';
import { WaterPowerButtonsComponent } from '@devices/water-devices/power-buttons.component';
import { WaterUseRowsComponent } from '@devices/water-devices/use-rows.component';
import { waterUpkeep } from '@devices/water-devices/water-upkeep';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { QUIET_RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { CopyDirective } from '@ui/directives/copy.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { Status2NamePipe } from '@ui/pipes/device.pipes';
import { MsFormatPipe } from '@ui/pipes/time.pipes';
import { PullComponent } from '@ui/pull/pull.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { hasFeature, type WaterFeature } from '../water-controls';
import { waterCommands } from './water-commands';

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
    MsFormatPipe,
    NavHeaderComponent,
    NorvubuttonComponent,
    PullComponent,
    SignalSheetComponent,
    Status2NamePipe,
    StoreCardComponent,
    WaterModuleRowsComponent,
    WaterNumberRowComponent,
    WaterPowerButtonsComponent,
    WaterUseRowsComponent,
  ],
  templateUrl: './clearwater-device-detail.page.html',
  styleUrl: './clearwater-device-detail.page.css',
})
export class ClearwaterDeviceDetailPage {
  private readonly client = inject(WaterService);
  private readonly nav = inject(NavController);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);

  /** The device's virtual id. */
  readonly deviceId = input.required<string>();

  /**
   * This has to stand above the fields that take the record: field initializers run from top to
   * bottom, and device, commands and upkeep read it at once.
   */
  protected readonly record = new DeviceRecord(this.client);
  protected readonly device = this.record.device;
  /**
   * waterCommands() calls inject(), so it must run in an injection context, as a field initializer
   * does; called later, from a click for instance, it would throw.
   */
  protected readonly commands = waterCommands(this.record);
  protected readonly upkeep = waterUpkeep(this.record);
  protected readonly payForSim = simPayment();
  /**
   * The id is read inside the arrow function, at the time of the call. A required input has no
   * value yet while the fields are being set up, and reading it then throws.
   */
  protected readonly askIncome: AskIncome = () => this.client.getDeviceIncome({ virtualId: this.deviceId() });
  protected readonly captions = ['累计消费（元）', '本月收入', '今日收入'];

  protected readonly showingMore = signal(false);

  protected readonly isFaulty = computed(() => this.device()?.status === 'fault');
  /**
   * Turns the map of names to remaining life into rows, in the order of the map. The comparison is
   * strict: a life of 29 is due, one of 30 is not. Without a device or its map the list is empty.
   */
  protected readonly filters = computed(() =>
    Object.entries(this.device()?.filterElement ?? {}).map(([name, life]) => ({
      name,
      life,
      isDue: life < FILTER_IS_DUE,
    })),
  );

  /** Where customers scan: the code of the left outlet, or that of the only other one. */
  protected readonly taps = computed(() => {
    // The empty object lets this run before the device is there. Unset modes are dropped before
    // joining, so a device with just a right outlet shows its name without a slash. With || an
    // empty left code also gives way to the right one.
    const { tapModeLeft, tapModeRight, qrCodeLeft, qrCodeRight } = this.device() ?? {};
    return {
      names: [tapModeLeft, tapModeRight].filter(name => name).join('/'),
      code: qrCodeLeft || qrCodeRight,
    };
  });

  protected readonly redButton = QUIET_RED_BUTTON;

  /**
   * Ionic calls this at each entry, also on coming back from a page opened above this one, so the
   * device is asked for again then; a constructor would do so just once.
   */
  ionViewWillEnter() {
    void this.record.load(this.deviceId());
  }

  protected has(feature: WaterFeature) {
    return hasFeature(this.device()?.brandId, feature);
  }

  protected openOrder() {
    // Without an order the tap does nothing. With one, the permission is checked at the tap, and
    // an operator who lacks it gets a message and stays on the page.
    const id = this.device()?.orderId;
    if (!id) return;
    if (!this.permissions.checkPermission('waterOrderInfo')) this.toast.showToast('无权限查看该类型订单');
    else this.nav.navigateForward('/clearwater-home/order-details', { queryParams: { id } });
  }
}
