/*
 * Shows one power controller, whose id comes in as an input, and opens the pages that belong to
 * it. One `DeviceRecord` is shared by everything here: the device, its ports and the kind of
 * module are read from it, and the upkeep commands work on that same record. A reload after such a
 * command therefore reaches the whole page without being passed on by hand. Signal and income are
 * asked for separately, through functions that take the id when they are called.
 */
import { Component, computed, inject, input, OnInit } from '@angular/core';
import type { ControlBox, Port } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import { ModuleType } from '@api/device.constants';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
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
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { DeviceTypeId2NamePipe, ModuleTypePipe, Status2NamePipe } from '@ui/pipes/device.pipes';
import { PullComponent } from '@ui/pull/pull.component';
import { EditRowComponent } from '@ui/rows/edit-row.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { SincePipe } from '../since.pipe';
import { controlBoxUpkeep } from './control-box-upkeep';

/** One power controller: how each of its two ports is, what it earns, and everything that can be done with it. */
@Component({
  selector: 'app-control-box-device-detail',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    DeviceIncomeComponent,
    DeviceTypeId2NamePipe,
    EditRowComponent,
    IconComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    LoadStateComponent,
    ModuleTypePipe,
    NavHeaderComponent,
    NorvubuttonComponent,
    OnlineRowComponent,
    PullComponent,
    SignalSheetComponent,
    SimRowsComponent,
    SincePipe,
    Status2NamePipe,
    StoreCardComponent,
    ToggleComponent,
  ],
  templateUrl: './control-box-device-detail.page.html',
  styles: `
    .ports {
      grid-template-columns: 1fr 1fr;
    }
    .ports > p {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      gap: var(--s4) var(--s8);
    }
    .ports span,
    .ports small {
      color: var(--ink-2);
    }
    .ports small {
      flex-basis: 100%;
      font-size: var(--note);
    }
    .ports .status {
      font-size: var(--title);
    }
  `,
})
export class ControlBoxDeviceDetailPage implements OnInit {
  private readonly client = inject(ControlBoxService);
  private readonly nav = inject(NavController);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);

  /** The controller's virtual id. */
  readonly deviceId = input.required<string>();

  /**
   * Fields are set up from top to bottom, so `client` has to stand above this one, and this one
   * above `device` and `upkeep`.
   */
  protected readonly record = new DeviceRecord<ControlBox>(this.client);
  protected readonly device = this.record.device;
  /**
   * `controlBoxUpkeep` calls `inject`, which works while the fields are being set up but would
   * throw if it were first called from a tap.
   */
  protected readonly upkeep = controlBoxUpkeep(this.record);
  /**
   * The id is read inside the function. A required input has no value yet while the fields are set
   * up, and reading it there would throw.
   */
  protected readonly signal = cellularSignal(() => this.client.getSignal({ virtualId: this.deviceId() }));
  protected readonly payForSim = simPayment();
  protected readonly askIncome: AskIncome = () => this.client.getDeviceIncome({ virtualId: this.deviceId() });

  /**
   * Without a SIM record, as before the controller is loaded, this is false.
   */
  protected readonly is4G = computed(() => this.record.simCard()?.moduleType === ModuleType.TYPE_4G);
  /**
   * A computed value runs when it is first read, so the template may read this only once the
   * device is there; before that, taking the ports out of undefined would throw.
   */
  protected readonly ports = computed(() => {
    const { left, right } = this.device()!.subDevices;
    return [
      { name: '左机', port: left },
      { name: '右机', port: right },
    ];
  });

  protected readonly redButton = QUIET_RED_BUTTON;

  /**
   * The earliest hook in which the required id can be read. The promise is deliberately not waited
   * for, so the page appears while the record loads.
   */
  ngOnInit() {
    void this.record.load(this.deviceId());
  }

  protected openOrder({ orderId }: Port) {
    // A port without an order ignores the tap. This comes before the question of permission, so an
    // idle port brings up no refusal either.
    if (!orderId) return;
    // Asked at the tap, so a port can be seen without the right to see orders, and whoever lacks
    // that right is told so instead of being led to the order.
    if (!this.permissions.checkPermission('powerControllerOrderInfo')) {
      this.toast.showToast('无权限查看该类型订单');
      return;
    }
    this.nav.navigateForward('/control-box-home/order-details', { queryParams: { id: orderId } });
  }

  /**
   * The target lies under another area's address, so the kind of device goes along with the id.
   */
  protected openModule() {
    const queryParams = { virtualId: this.deviceId(), type: 'power_controller' };
    this.nav.navigateForward('/launcher-home/communication', { queryParams });
  }

  protected comingSoon() {
    this.toast.showToast('敬请期待');
  }
}
