/*
 * Shows one washer and passes on what the operator does with it. Entering the view loads the
 * record for the virtual id in `deviceId`, and the signals computed from its washer and SIM card
 * then give the template its rows, titles and controls. Commands and upkeep work on that same
 * record and share one callback, which marks the page as changed. Leaving the view turns the mark
 * into one refresh event for the list. Several link methods take the loaded washer for granted, so
 * they may be called only once it is there.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { ModuleType, moduleTypeName } from '@api/device.constants';
import { hasBluetooth, hasBluetoothOnly } from '@api/washer.constants';
import type { WasherModel } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { isDrum } from '@api/washer-types';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { LogService } from '@core/log.service';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import { type AskIncome, DeviceIncomeComponent } from '@devices/detail/device-income.component';
import { OnlineRowComponent } from '@devices/detail/online-row.component';
import { SignalSheetComponent } from '@devices/detail/signal-sheet.component';
import { simPayment } from '@devices/detail/sim-payment';
import { SimRowsComponent } from '@devices/detail/sim-rows.component';
import { StoreCardComponent } from '@devices/detail/store-card.component';
import { WasherDisuseRowComponent } from '@devices/detail/washer-disuse-row.component';
import { WasherRecord } from '@devices/detail/washer-record';
import { WasherSummaryComponent } from '@devices/detail/washer-summary.component';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { QUIET_RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ModuleTypePipe, Status2NamePipe } from '@ui/pipes/device.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { AlertService } from '@ui/popups/alert.service';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { PullComponent } from '@ui/pull/pull.component';
import { EditRowComponent } from '@ui/rows/edit-row.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { type Control, controlsFor } from './washer-controls';
import { washerCommands } from './washer-commands';
import { washerUpkeep } from './washer-upkeep';

const { TYPE_2G, TYPE_NB, TYPE_NB_BLE, TYPE_WIFI_MESH, TYPE_4G } = ModuleType;

/** One washer, dryer or shoe washer: how it is, what it earns, and everything that can be done with it. */
@Component({
  selector: 'app-washer-device-detail',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    DeviceIncomeComponent,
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
    PopupCustomComponent,
    PullComponent,
    SignalSheetComponent,
    SimRowsComponent,
    Status2NamePipe,
    StoreCardComponent,
    TimeFormatPipe,
    WasherDisuseRowComponent,
    WasherSummaryComponent,
  ],
  templateUrl: './washer-device-detail.page.html',
})
export class WasherDeviceDetailPage {
  private readonly client = inject(WasherService);
  private readonly nav = inject(NavController);
  private readonly browser = inject(InAppBrowserService);
  private readonly permissions = inject(PermissionService);
  private readonly log = inject(LogService);
  private readonly toast = inject(ToastService);
  private readonly alert = inject(AlertService);
  private readonly mesh = inject(MeshNetworkService);
  private readonly events = inject(EventsBusService);

  /** The washer's virtual id. */
  readonly deviceId = input.required<string>();

  protected readonly record = new WasherRecord();
  protected readonly washer = this.record.device;
  protected readonly simCard = this.record.simCard;
  /**
   * A plain field will do instead of a signal: it is read only when the view is left, and nothing
   * drawn depends on it.
   */
  private isChanged = false;
  /**
   * Handed to both factories below, so it must stand above them: fields are set in order, and
   * further down they would receive undefined. As an arrow function it keeps `this` when they call
   * it.
   */
  private readonly changed = () => void (this.isChanged = true);
  protected readonly commands = washerCommands(this.record, this.changed);
  /**
   * The factory calls `inject`, which works here because field initialisers run in Angular's
   * injection context. Called from a click handler it would throw.
   */
  protected readonly upkeep = washerUpkeep(this.record, this.changed);
  protected readonly payForSim = simPayment();
  /**
   * Reads the id when income is asked for, not now: a required input has no value yet while the
   * fields are being set, and reading it would throw.
   */
  protected readonly askIncome: AskIncome = () => this.client.getDeviceIncome({ virtualId: this.deviceId() });
  protected readonly model = signal<WasherModel>({});
  protected readonly showingModel = signal(false);
  protected readonly explainingCleaning = signal(false);

  protected readonly redButton = QUIET_RED_BUTTON;

  /**
   * False until the washer has loaded, as is `isFaulty`, so nothing tied to a status shows too
   * early.
   */
  protected readonly isIdle = computed(() => this.washer()?.deviceStatus === 'idle');
  protected readonly isFaulty = computed(() => this.washer()?.deviceStatus === 'fault');
  protected readonly hasBluetooth = computed(() => hasBluetooth(this.washer()?.moduleType));
  /**
   * The `!` holds because `isIdle` is checked first and can be true only when there is a washer.
   */
  protected readonly cleansHot = computed(() => this.isIdle() && isDrum(this.washer()!));

  /** What a SIM card has to tell depends on its module. */
  protected readonly sim = computed(() => {
    // A missing card or module type becomes -1, a number that is meant to match none of the types
    // asked for. On a 2G card, for example, `hasIdentity` and `hasSignal` both come out false; on
    // a 4G card `hasIdentity` is true.
    const is = (...types: number[]) => types.includes(this.simCard()?.moduleType ?? -1);
    const bluetoothOnly = hasBluetoothOnly(this.simCard()?.moduleType);
    return {
      isReachable: !bluetoothOnly,
      hasIdentity: is(TYPE_NB, TYPE_NB_BLE, TYPE_4G),
      hasSignal: !bluetoothOnly && !is(TYPE_2G),
    };
  });

  protected readonly signalTitle = computed(() => {
    const type = this.washer()?.moduleType;
    // Mesh and NB with Bluetooth have titles of their own; any other type, also an undefined one
    // before loading, takes its name from `moduleTypeName`.
    if (type === TYPE_WIFI_MESH) return '[Wi-Fi Mesh]';
    return type === TYPE_NB_BLE ? '[NB]' : `[${moduleTypeName(type)}]`;
  });

  /**
   * Two sieves in a row: first what the washer's state allows, then what the operator may do. A
   * dryer in `fault` passes the first with `continueWash`, `switchOff` and `setIdle`, and with
   * `drain` or `rejoinNetwork` if its serial code or module fits; a missing permission can still
   * take a button away.
   */
  protected readonly controls = computed(() => {
    const washer = this.washer();
    return washer
      ? controlsFor(washer).filter(({ permission }) => this.permissions.checkPermission(permission))
      : [];
  });

  /**
   * Ionic keeps a page alive under the one opened on top of it, so this also runs on the way back
   * from an order or the coin box, when `ngOnInit` would not. The washer is therefore loaded
   * afresh each time.
   */
  ionViewWillEnter() {
    void this.record.load(this.deviceId());
  }

  /**
   * Also runs when another page is opened from here, not just on the way back to the list.
   */
  ionViewWillLeave() {
    void this.mesh.stopConnectMeshBleDevice();
    // The list below hears of it only now: a washer obeys a little later than it was told.
    if (this.isChanged) this.events.$emit('washerDeviceListRefresh');
    // The page may live on in the stack. Without this reset, every later departure would refresh
    // the list again although nothing new had happened.
    this.isChanged = false;
  }

  // Links

  protected help() {
    this.log.franchiseeEvent('点击按钮', { name: '洗烘设备详情-帮助详情' });
    this.browser.createBrowser(`${settings.helpPages}washer-detail`);
  }

  protected explainFault() {
    const { helpLink } = this.washer()!;
    if (helpLink) this.browser.createBrowser(helpLink);
  }

  /**
   * The permission comes first, so an operator without it hears why. With permission but no
   * running order, a tap does nothing.
   */
  protected openOrder() {
    if (!this.maySeeOrders()) return;
    const { orderId } = this.washer()!;
    if (orderId) this.nav.navigateForward('/washer-home/order-details', { queryParams: { id: orderId } });
  }

  /**
   * Returns no steps when the permission is missing, for `maySeeOrders` has already told the
   * operator. The platform has to be asked for this order, as only its answer holds the id.
   */
  protected readonly openFaultOrder = command(() => {
    if (!this.maySeeOrders()) return undefined;
    return {
      send: () => this.client.getErrorOrder({ deviceId: this.deviceId(), product: 'washer' }),
      // An answer without an order id leaves the operator on this page.
      done: order =>
        order?.id &&
        this.nav.navigateForward('/washer-home/order-details', { queryParams: { id: order.id } }),
    };
  });

  /**
   * Three outcomes: no bound launcher, nothing happens; the operator's own launcher opens; one
   * that belongs to somebody else only brings up a notice.
   */
  protected openLauncher() {
    const launcher = this.washer()?.isRelatedDevice;
    if (!launcher?.isBindWashingPartner) return;
    if (launcher.isWasherOwner) {
      this.nav.navigateForward(['/launcher-home/device-detail', launcher.washingPartnerId]);
    } else {
      this.alert.commonAlert('无法查看', '查看投放器信息，请联系投放器运营商', true, '知道了');
    }
  }

  protected openCoinBox() {
    const { virtualId, isSlotMachine, supportSlot } = this.washer()!;
    const queryParams = { virtualId, isSlotMachine, supportSlot };
    this.nav.navigateForward('/washer-home/washer-coin', { queryParams });
  }

  /**
   * Takes the id from the input and not from the washer, so it works even while the washer is not
   * loaded.
   */
  protected openModule() {
    const queryParams = { virtualId: this.deviceId() };
    this.nav.navigateForward('/washer-home/communication', { queryParams });
  }

  protected openCleaningRecords() {
    const queryParams = { pureList: true, cmdType: 'highTempSelfClean', virtualId: this.deviceId() };
    this.nav.navigateForward('/washer-home/start-record', { queryParams });
  }

  protected readonly showModel = command(() => ({
    send: () => this.client.getDeviceModelInfoBySn({ sn: this.washer()?.sn ?? '' }),
    // The default replaces an undefined answer with an empty model, so the signal holds an object
    // when the popup opens.
    done: (model = {}) => {
      this.model.set(model);
      this.showingModel.set(true);
    },
  }));

  protected comingSoon() {
    this.toast.showToast('敬请期待');
  }

  /**
   * Tells the operator itself when the answer is no; callers only have to stop.
   */
  private maySeeOrders() {
    const allowed = this.permissions.checkPermission('washerOrderInfo');
    if (!allowed) this.toast.showToast('无权限查看该类型订单');
    return allowed;
  }

  /**
   * The two actions with a road of their own must be taken out first: what is left is a
   * `WasherCommand`, the only kind `commands.control` is given.
   */
  protected control({ action }: Control) {
    if (action === 'remoteStart') this.commands.chooseProgram();
    else if (action === 'rejoinNetwork') this.upkeep.rejoinNetwork();
    else this.commands.control(action);
  }
}
