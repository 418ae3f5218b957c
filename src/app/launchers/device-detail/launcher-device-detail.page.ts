/*
 * Loads one launcher by the id in its input and offers the actions on it. The record owns the
 * loaded launcher, and the signals here derive from it, so a reload renews what they show. The
 * actions are commands of one shape: an optional question, the request to send, a notice to the
 * device lists through renewList, a success text, and then a reload. Removal differs in its end,
 * because it leaves the page. The remaining methods only navigate.
 */
import { Component, computed, inject, input, OnInit } from '@angular/core';
import { liquidAlarmName } from '@api/launcher.constants';
import type { ActivateBottleRequest, Launcher } from '@api/launcher.records';
import { LauncherService } from '@api/launcher.service';
import { EventsBusService } from '@core/events-bus.service';
import { ScanService } from '@core/scan.service';
import { cellularSignal } from '@devices/detail/cellular-signal';
import { type AskIncome, DeviceIncomeComponent } from '@devices/detail/device-income.component';
import { DeviceRecord } from '@devices/detail/device-record';
import { OnlineRowComponent } from '@devices/detail/online-row.component';
import { SignalSheetComponent } from '@devices/detail/signal-sheet.component';
import { simPayment } from '@devices/detail/sim-payment';
import { SimRowsComponent } from '@devices/detail/sim-rows.component';
import { StoreCardComponent } from '@devices/detail/store-card.component';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { QUIET_RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { IconComponent, type IconName } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ModuleTypePipe, Status2NamePipe } from '@ui/pipes/device.pipes';
import { MsFormatPipe } from '@ui/pipes/time.pipes';
import { PullComponent } from '@ui/pull/pull.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { delayWhen, timer } from 'rxjs';
import { LauncherBottlesComponent } from './launcher-bottles.component';

interface Control {
  name: string;
  icon: IconName;
  permission: string;
  /**
   * Names of methods on LauncherService, since control() calls the client by this key. A further
   * control needs a client method that also takes a deviceId and answers with a code.
   */
  act: 'unlock' | 'queryLiquid';
}

/** One detergent launcher: its liquids, what it earns, and everything that can be done with it. */
@Component({
  selector: 'app-launcher-device-detail',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    DeviceIncomeComponent,
    IconComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    LauncherBottlesComponent,
    LoadStateComponent,
    ModuleTypePipe,
    MsFormatPipe,
    NavHeaderComponent,
    NorvubuttonComponent,
    OnlineRowComponent,
    PullComponent,
    SignalSheetComponent,
    SimRowsComponent,
    Status2NamePipe,
    StoreCardComponent,
    ToggleComponent,
  ],
  templateUrl: './launcher-device-detail.page.html',
  styles: `
    .columns-of-state {
      display: grid;
      grid-template-columns: repeat(3, minmax(0, 1fr));
      gap: var(--s8);
      text-align: center;
      & > p {
        display: grid;
        align-content: start;
        justify-items: center;
      }
      & small {
        color: var(--ink-2);
        font-size: var(--note);
      }
    }
  `,
})
export class LauncherDeviceDetailPage implements OnInit {
  private readonly client = inject(LauncherService);
  private readonly events = inject(EventsBusService);
  private readonly nav = inject(NavController);
  private readonly scanner = inject(ScanService);
  private readonly leave = leavePage();

  /** The launcher's virtual id. */
  readonly deviceId = input.required<string>();

  protected readonly record = new DeviceRecord<Launcher>(this.client);
  /**
   * The record's own signal and not a copy; it is empty until the first load has finished, which
   * is why readers use optional access or a default.
   */
  protected readonly launcher = this.record.device;
  /**
   * Wrapped in a function because the required deviceId isn't bound yet while the fields are
   * initialised, and reading it then would throw.
   */
  protected readonly askIncome: AskIncome = () => this.client.getDeviceIncome({ virtualId: this.deviceId() });
  /**
   * The id is read inside the callback for the same reason, at the time of asking.
   */
  protected readonly signal = cellularSignal(() => this.client.getSignal({ virtualId: this.deviceId() }));
  protected readonly payForSim = simPayment();

  /**
   * Yields both liquids even before the launcher has loaded, with 0 doses each, so the layout
   * doesn't jump when the figures arrive.
   */
  protected readonly liquids = computed(() => {
    const launcher = this.launcher();
    return [
      {
        name: '洗衣液',
        alarm: liquidAlarmName(launcher?.laundryDetergentStatus),
        doses: launcher?.laundryDetergentCount ?? 0,
      },
      {
        name: '除菌液',
        alarm: liquidAlarmName(launcher?.disinfectantStatus),
        doses: launcher?.disinfectantCount ?? 0,
      },
    ];
  });

  protected readonly controls: Control[] = [
    { name: '开锁', icon: 'lockOpenOutline', permission: 'washingPartnerDeviceUnlock', act: 'unlock' },
    {
      name: '液位检测',
      icon: 'speedometerOutline',
      permission: 'washingPartnerDeviceQueryLiquid',
      act: 'queryLiquid',
    },
  ];
  protected readonly redButton = QUIET_RED_BUTTON;

  ngOnInit() {
    // The earliest hook in which the deviceId input is set; the constructor would be too soon.
    void this.record.load(this.deviceId());
  }

  // What can be done to it

  private readonly renewList = () => this.events.$emit('launcherDeviceListRefresh');

  /**
   * One command serves every entry of controls: the name fills the texts and act picks the client
   * method. For the first entry it asks 确定执行【开锁】操作吗？ and then calls unlock. The answer is held
   * back 500 ms if its code is 0, and passed on practically at once otherwise, so a failure is
   * reported without the wait.
   */
  protected readonly control = command(({ name, act }: Control) => ({
    ask: { header: '温馨提示', message: `确定执行【${name}】操作吗？`, confirm: '确定' },
    busy: `正在执行【${name}】操作`,
    // After a success the launcher's record follows a moment later.
    send: () =>
      this.client[act]({ deviceId: this.deviceId() }).pipe(
        delayWhen(({ code }) => timer(code === 0 ? 500 : 0)),
      ),
    changed: this.renewList,
    said: () => `执行【${name}】操作成功`,
    // Comes after the delay in send, without which the reload could still fetch the state from
    // before the operation.
    reload: () => this.record.reload(),
  }));

  /**
   * Sends the wanted state rather than a toggle, taken from the launcher at the time of the tap:
   * true becomes false, and false or an absent value becomes true. The launcher has to be loaded
   * by then, as the assertion relies on it.
   */
  protected readonly toggleDisuse = command(() => {
    const disuse = !this.launcher()!.disuse;
    return {
      send: () => this.client.disuse({ virtualId: this.deviceId(), disuse }),
      changed: this.renewList,
      said: () => '操作成功',
      // Needed so that the next tap starts from the new state; with the old record it would send
      // the same value again.
      reload: () => this.record.reload(),
    };
  });

  /**
   * Takes the same category that the bottles component emits, so the new code is tied to the
   * liquid whose button was tapped.
   */
  protected readonly activate = command(async (category: ActivateBottleRequest['category'], given) => {
    // The scan precedes everything else, because the request can't be built without the code of
    // the new bottle.
    const qrCode = await given(this.scanner.scanQRCode());
    const request = { category, virtualId: this.deviceId(), qrCode };
    return {
      send: () => this.client.activeQRCode(request),
      changed: this.renewList,
      said: () => '激活成功！',
      // The bottles component receives a new launcher through this and folds its details up again
      // if both bottles are now active.
      reload: () => this.record.reload(),
    };
  });

  /**
   * Has no reload, unlike the other commands: after unbinding there is no record of this launcher
   * to ask for, so the page is left instead.
   */
  protected readonly remove = command(() => ({
    ask: { header: '温馨提示', message: '确定删除该设备吗？', confirm: '确定' },
    busy: '正在删除设备',
    send: () => this.client.unbindDevice({ virtualId: this.deviceId() }),
    changed: this.renewList,
    said: () => '删除成功',
    done: () => this.leave(500),
  }));

  // Where it leads

  protected openOrder() {
    // Relies on a loaded launcher. One without an order has no orderId, and the tap then does
    // nothing.
    const { orderId } = this.launcher()!;
    if (orderId) this.nav.navigateForward('/launcher-home/order-details', { queryParams: { id: orderId } });
  }

  protected openModule() {
    // LauncherCommunicationPage takes a type as well, but treats a device without one as a
    // launcher, so the id is enough here.
    const queryParams = { virtualId: this.deviceId() };
    this.nav.navigateForward('/launcher-home/communication', { queryParams });
  }
}
