/*
 * Gathers what is known about one machine and offers the commands for it. Each time the page is
 * entered, reload() fetches the record, the day's curves and the eco settings side by side; most
 * of the computed values then follow from the record's device. The same record is handed to the
 * commands and the upkeep, so they act on the machine that is shown. The table of fault codes is
 * fetched separately, once the machine reports a fault.
 */
import { Component, computed, effect, inject, input, signal } from '@angular/core';
import type { DeviceIdKey, DeviceKey } from '@api/device-kind.records';
import { WaterService } from '@api/water.service';
import { LogService } from '@core/log.service';
import { PermissionService } from '@core/permission.service';
import { DeviceRecord } from '@devices/detail/device-record';
import { SignalSheetComponent } from '@devices/detail/signal-sheet.component';
import { simPayment } from '@devices/detail/sim-payment';
import { SimRowsComponent } from '@devices/detail/sim-rows.component';
import { faultsOf, MachineFaultsComponent } from '@devices/water-devices/machine-faults.component';
import { machineTraits } from '@devices/water-devices/machine-traits';
import { WaterModuleRowsComponent } from '@devices/water-devices/module-rows.component';
import { WaterNumberRowComponent } from '@devices/water-devices/number-row.component';
import { WaterPowerButtonsComponent } from '@devices/water-devices/power-buttons.component';
import { WaterUseRowsComponent } from '@devices/water-devices/use-rows.component';
import { waterUpkeep } from '@devices/water-devices/water-upkeep';
import { IonContent, IonFooter } from '@ionic/angular';
import { QUIET_RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { dateText } from '@ui/dates/day-bounds';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { onNewDay } from '@ui/flow/on-new-day';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { Status2NamePipe } from '@ui/pipes/device.pipes';
import { PullComponent } from '@ui/pull/pull.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import dayjs from 'dayjs';
import { defer } from 'rxjs';
import { EcoModeComponent } from './eco-mode.component';
import { FoldCardComponent } from './fold-card.component';
import { machineCommands } from './machine-commands';
import { MachineFiltersComponent } from './machine-filters.component';
import { MachineIncomeComponent } from './machine-income.component';
import { RunningChartComponent, type RunningDataCache } from './running-chart.component';
import { RUNNING_CHARTS } from './running-charts';
import { tapCodes } from './tap-codes';

/** One of the brand's own water machines: how it is, its filters, what it earns, and everything that can be done with it. */
@Component({
  selector: 'app-clearwater-norvu-machine-detail',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    EcoModeComponent,
    FoldCardComponent,
    IconComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    LoadStateComponent,
    MachineFaultsComponent,
    MachineFiltersComponent,
    MachineIncomeComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    PullComponent,
    RunningChartComponent,
    SignalSheetComponent,
    SimRowsComponent,
    Status2NamePipe,
    WaterModuleRowsComponent,
    WaterNumberRowComponent,
    WaterPowerButtonsComponent,
    WaterUseRowsComponent,
  ],
  templateUrl: './clearwater-norvu-machine-detail.page.html',
  styleUrl: './clearwater-norvu-machine-detail.page.css',
})
export class ClearwaterNorvuMachineDetailPage {
  private readonly client = inject(WaterService);
  private readonly log = inject(LogService);
  private readonly permissions = inject(PermissionService);

  /** The machine's virtual id. */
  readonly deviceId = input.required<string>();

  /**
   * Has to stand above device, commands and upkeep, because field initialisers run from top to
   * bottom and those three use it.
   */
  protected readonly record = new DeviceRecord(this.client);
  protected readonly device = this.record.device;
  /** The curves of a day go when another day is asked for. */
  protected readonly today = latest(({ virtualId }: DeviceKey & { day: string }) =>
    this.client.getDeviceRunningData({ virtualId }),
  );
  protected readonly eco = latest((device: DeviceIdKey) => this.client.queryEcoConf(device));
  /**
   * The permissions are checked once, when the page is created; a change after that shows only on
   * a newly created page.
   */
  protected readonly charts = RUNNING_CHARTS.filter(({ permission }) =>
    this.permissions.checkPermission(permission),
  );
  /**
   * A plain object that lives as long as the page. It is not a signal, so writing to it redraws
   * nothing by itself.
   */
  protected readonly cache: RunningDataCache = {};
  /**
   * Counts the entries into the page: 0 before the first, 1 from then on, and one more on each
   * return. A manual refresh leaves it alone.
   */
  protected readonly begun = signal(0);
  protected readonly commands = machineCommands(this.record);
  protected readonly upkeep = waterUpkeep(this.record, {
    freeing: '操作中...',
    offNote: '\n关机后机器将进入休眠状态',
  });
  protected readonly payForSim = simPayment();

  protected readonly traits = computed(() =>
    machineTraits(this.device()?.machineConfiguration, this.device()?.filterCartridgeInfo),
  );
  /**
   * Caps the reading at 100, so 104 shows as 100 and 93 stays 93. Zero and missing values pass
   * through the && unchanged, which keeps a reading of 0 apart from none at all.
   */
  protected readonly waterTemperature = computed(() => {
    const degrees = this.device()?.waterTemperature;
    return degrees && Math.min(100, degrees);
  });
  /**
   * Divides by 100 and keeps two decimals as text: 35 becomes '0.35', and a missing value '0.00'.
   */
  protected readonly pressure = computed(() => ((this.device()?.pressureVal ?? 0) / 100).toFixed(2));
  protected readonly tapCodes = computed(() => tapCodes(this.device() ?? {}));

  /** What the fault codes mean. */
  protected readonly faultTable = latest((_: void) =>
    defer(async () => ({ code: 0, data: await this.client.getNorvuMachineErrorConfig() })),
  );
  /**
   * Needs both the code and the table. Until the table has arrived an empty one stands in, and the
   * faults are worked out again when it comes.
   */
  protected readonly faults = computed(() =>
    faultsOf(this.device()?.errorCode, this.faultTable.value() ?? {}),
  );
  protected readonly showingFaults = signal(false);

  protected readonly redButton = QUIET_RED_BUTTON;

  constructor() {
    // Follows the device, so the table is asked for only when the status is 'fault', and again
    // when a new device value still has that status.
    effect(() => this.device()?.status === 'fault' && void this.faultTable.load());
    // A page left open past midnight would otherwise keep the curves of the day before.
    onNewDay(() => this.loadToday());
  }

  /**
   * Ionic keeps a page alive while others lie on top of it, so the constructor does not run again
   * on return. This hook does, and brings the data up to date.
   */
  ionViewWillEnter() {
    this.begun.update(count => count + 1);
    void this.reload();
  }

  /**
   * The loads don't depend on each other, so they run at the same time. Promise.all waits for all
   * three, but rejects as soon as one of them does.
   */
  async reload() {
    const virtualId = this.deviceId();
    await Promise.all([
      this.record.load(virtualId),
      this.loadToday(),
      this.eco.load({ deviceId: virtualId }),
    ]);
    // A fixed answer for refresh, which sends this method as its request; it says nothing about
    // how the single loads went.
    return { code: 0 };
  }

  /**
   * The day is not sent to the server: the loader passes on virtualId alone. It is there to make
   * the argument of a new day differ from yesterday's.
   */
  private loadToday() {
    return this.today.load({ virtualId: this.deviceId(), day: dateText(dayjs()) });
  }

  protected readonly refresh = command(() => ({ busy: '刷新中...', send: () => this.reload() }));

  /**
   * Opens the sheet without waiting for the table, and the faults fill in once it is there. A
   * table that was missed gets another try here. The status check comes before the log entry, so
   * taps on a machine without a fault are not recorded.
   */
  protected showFaults() {
    if (this.device()?.status !== 'fault') return;
    this.log.franchiseeEvent('点击按钮', { name: '饮水设备详情-查看故障详情' });
    if (this.faultTable.missed()) void this.faultTable.load();
    this.showingFaults.set(true);
  }

  /**
   * Sends nothing when the number is the one the machine already has.
   */
  protected saveNo(no: string) {
    if (no !== this.device()?.no) this.upkeep.saveNo(no);
  }
}
