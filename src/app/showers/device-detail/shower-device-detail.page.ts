import { Component, computed, inject, input, OnInit, viewChild } from '@angular/core';
import type { Params } from '@angular/router';
import { showerBillingName, showerStateName } from '@api/shower.constants';
import type { Shower } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import { PermissionService } from '@core/permission.service';
import { type AskIncome, DeviceIncomeComponent } from '@devices/detail/device-income.component';
import { DeviceRecord } from '@devices/detail/device-record';
import { SignalSheetComponent } from '@devices/detail/signal-sheet.component';
import { simPayment } from '@devices/detail/sim-payment';
import { SimRowsComponent } from '@devices/detail/sim-rows.component';
import { StoreCardComponent } from '@devices/detail/store-card.component';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { QUIET_RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';
import { AlertService } from '@ui/popups/alert.service';
import { PullComponent } from '@ui/pull/pull.component';
import { EditRowComponent } from '@ui/rows/edit-row.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { FreeWaterComponent } from './free-water.component';
import { RejoinNetworkComponent } from './rejoin-network.component';
import { showerCommands } from './shower-commands';
import { type Control, CONTROLS, is4G, isMesh, isOnNetwork } from './shower-controls';

/** One shower: how it is, what people spent there, and everything that can be done with it. */
@Component({
  selector: 'app-shower-device-detail',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    DeviceIncomeComponent,
    EditRowComponent,
    FreeWaterComponent,
    IconComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    LoadStateComponent,
    ModuleTypePipe,
    NavHeaderComponent,
    NorvubuttonComponent,
    PullComponent,
    RejoinNetworkComponent,
    SignalSheetComponent,
    SimRowsComponent,
    StoreCardComponent,
    ToggleComponent,
  ],
  templateUrl: './shower-device-detail.page.html',
})
export class ShowerDeviceDetailPage implements OnInit {
  private readonly client = inject(ShowerService);
  private readonly nav = inject(NavController);
  private readonly alert = inject(AlertService);
  private readonly permissions = inject(PermissionService);
  private readonly mesh = inject(MeshNetworkService);

  readonly virtualId = input.required<string>();

  private readonly rejoining = viewChild.required(RejoinNetworkComponent);
  protected readonly record = new DeviceRecord<Shower>(this.client);
  protected readonly shower = this.record.device;
  protected readonly commands = showerCommands(this.record);
  protected readonly payForSim = simPayment();
  protected readonly askIncome: AskIncome = () =>
    this.client.getDeviceIncome({ virtualId: this.virtualId() });

  protected readonly billingName = showerBillingName;
  protected readonly stateName = showerStateName;
  protected readonly isMesh = isMesh;
  protected readonly is4G = is4G;
  protected readonly isOnNetwork = isOnNetwork;
  protected readonly redButton = QUIET_RED_BUTTON;

  /** What the operator may do with the shower as it is now; without anything there is no bar. */
  protected readonly controls = computed(() => {
    const shower = this.shower();
    if (!shower) return [];
    return CONTROLS.filter(
      ({ offered, permission }) => offered(shower) && this.permissions.checkPermission(permission),
    );
  });

  ngOnInit() {
    void this.record.load(this.virtualId());
  }

  ionViewWillLeave() {
    void this.mesh.stopConnectMeshBleDevice();
  }

  protected open(path: string, queryParams?: Params) {
    this.nav.navigateForward(path, { queryParams });
  }

  protected control({ action }: Control) {
    switch (action) {
      case 'restart':
        return this.commands.restart();
      case 'synchronise':
        return this.commands.synchronise();
      case 'rejoin':
        return this.rejoining().ask();
      case 'sensitivity':
        return this.openSensitivity();
      default:
        return this.open(`/shower-home/${action}`, { virtualId: this.virtualId() });
    }
  }

  private openSensitivity() {
    if (this.shower()?.isSupportKeySensitivity) {
      return this.open('/shower-home/key-sensitivity', { virtualId: this.virtualId() });
    }
    return this.alert.commonAlert(
      '温馨提示',
      '当前设备固件版本过低，无法调节按键灵敏度，如有需求，可联系Norvu工作人员进行远程升级',
      true,
      '我知道了',
    );
  }
}
