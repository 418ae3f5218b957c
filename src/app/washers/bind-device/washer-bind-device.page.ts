/*
 * Drives the form that binds a washer to a store, from two scanned codes to the result that
 * replaces the form. Once both codes have passed, the type is loaded by the device code. `bind`
 * then checks the fields, has the function from `washerBinding` prepare the request, and on
 * success sets `bound`. Leaving the result through `bindNext` or `openBound` empties the form and
 * emits the list refresh, which this page also listens to in order to clear its codes.
 */
import { Component, computed, DestroyRef, inject, signal, viewChild } from '@angular/core';
import type { BoundDevice, DeviceKey } from '@api/device-kind.records';
import { ModuleType } from '@api/device.constants';
import { CategoryId, NO_BUSINESS } from '@api/sales-points.records';
import { hasBluetooth } from '@api/washer.constants';
import { WasherService } from '@api/washer.service';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import { openDefaultPrice } from '@devices/bind/default-price';
import { DeviceNoRowComponent } from '@devices/bind/device-no-row.component';
import { type NewDevice, NewDeviceComponent } from '@devices/bind/new-device.component';
import { NoStoreSheetComponent } from '@devices/bind/no-store-sheet.component';
import { scannedCode } from '@devices/bind/scanned-code';
import { rememberedStoreField } from '@devices/bind/store-field';
import { wrongDeviceNo } from '@devices/device-no';
import { IonContent, NavController } from '@ionic/angular';
import { type ButtonStyle, NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertService } from '@ui/popups/alert.service';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ScanRowComponent } from '@ui/rows/scan-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import { tap } from 'rxjs';
import { washerBinding } from './washer-binding';

const { TYPE_2G, TYPE_4G, TYPE_NB, TYPE_NB_BLE, TYPE_BLE_CYPRESS, TYPE_WIFI_MESH } = ModuleType;

/** Binds one washer, dryer or shoe washer to a store, by its two codes. */
@Component({
  selector: 'app-washer-bind-device',
  imports: [
    DeviceNoRowComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    NewDeviceComponent,
    NorvubuttonComponent,
    NoStoreSheetComponent,
    ScanRowComponent,
    StoreRowComponent,
  ],
  templateUrl: './washer-bind-device.page.html',
})
export class WasherBindDevicePage {
  private readonly client = inject(WasherService);
  private readonly nav = inject(NavController);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly events = inject(EventsBusService);
  private readonly mesh = inject(MeshNetworkService);
  private readonly content = viewChild.required(IonContent);
  /**
   * Called while the page is constructed, because `washerBinding` uses `inject`; the function it
   * returns can run at any later time.
   */
  private readonly binding = washerBinding();

  // The codes

  protected readonly userCode = scannedCode((qrCode: string) => this.client.checkUserQrcodeReq({ qrCode }));
  protected readonly deviceCode = scannedCode((qrCodeSn: string) =>
    this.client.checkSnQrcodeReq({ qrCodeSn }),
  );
  protected readonly typeName = latest((qrCodeSn: string) => this.client.getDeviceTypeBySn({ qrCodeSn }));

  protected readonly hasPassed = computed(() => this.userCode.passed() && this.deviceCode.passed());
  /** The washer's type once both codes are good: only then is there something to bind. */
  protected readonly scannedType = computed(() => (this.hasPassed() ? this.typeName.value() : undefined));

  // The form

  protected readonly wide: ButtonStyle = { width: '100%', borderColor: 'transparent' };
  protected readonly moduleTypes = [
    { name: '2G', type: TYPE_2G },
    { name: '4G', type: TYPE_4G },
    { name: 'NB', type: TYPE_NB },
    { name: 'NB+蓝牙', type: TYPE_NB_BLE },
    { name: '蓝牙', type: TYPE_BLE_CYPRESS },
    { name: 'WIFI', type: TYPE_WIFI_MESH },
  ];
  protected readonly moduleType = signal<number>(TYPE_2G);
  protected readonly deviceNo = signal('');
  protected readonly place = rememberedStoreField(CategoryId.washer, 'lastBindStore_');
  protected readonly changeParams = { clearType: '1', category: '1' };
  protected readonly addParams = {
    businessType: JSON.stringify({ ...NO_BUSINESS, washer: 1 }),
    clearType: '2',
    category: '1',
  };

  /** Set once the washer is bound: then its result stands in place of the form. */
  protected readonly bound = signal<NewDevice | undefined>(undefined);
  /** The platform knows the washer better than the form did. */
  protected readonly askDetail = (device: DeviceKey) =>
    this.client.getDeviceDetail(device).pipe(
      tap(({ data }) => {
        // An answer without data leaves the result as the form filled it.
        if (!data) return;
        const { readableName: typeName, moduleType } = data.device;
        // `bound &&` keeps undefined as it is: an answer that arrives after the operator has
        // started over must not bring the old result back.
        this.bound.update(bound => bound && { ...bound, typeName, moduleType });
      }),
    );
  protected readonly openPrice = openDefaultPrice('washer', {
    editor: 'washer-set-price',
    details: 'washer-price-details',
  });

  /** The customers' code of the last bind that nobody knows the outcome of. */
  private unanswered = '';

  constructor() {
    // Runs on the refresh events of this page too, so a successful bind already empties the codes
    // for the next washer.
    const clearCodes = () => [this.userCode, this.deviceCode].forEach(code => code.clear());
    inject(DestroyRef).onDestroy(this.events.$on('washerDeviceListRefresh', clearCodes));
  }

  ionViewWillEnter() {
    // Ionic keeps a page alive while another covers it, so the constructor would not run again on
    // return; the stores are refreshed on each entry instead.
    this.place.stores.refresh();
  }

  ionViewWillLeave() {
    void this.mesh.stopConnectMeshBleDevice();
  }

  protected async scanUserCode() {
    // Either code may be scanned last, so both scan methods end in `askType`, which checks whether
    // the pair is complete.
    if (await this.userCode.scan()) this.askType();
  }

  protected async scanDeviceCode() {
    if (!(await this.deviceCode.scan())) return;
    // A verdict without a module, or with a falsy one such as 0, selects 2G. A scan that did not
    // succeed has returned above and leaves a type chosen by hand untouched.
    this.moduleType.set(this.deviceCode.verdict()?.module || TYPE_2G);
    this.askType();
  }

  private askType() {
    if (this.hasPassed()) void this.typeName.load(this.deviceCode.text());
  }

  /**
   * A returned text gives the reason for not binding; a returned object holds the request and what
   * follows it. The form is read into constants before the first await, so `changed` and `failed`
   * still speak of the washer that was sent if the fields change meanwhile.
   */
  protected readonly bind = command<void, BoundDevice>(async (_, given) => {
    // Precondition: both codes have passed and the type has loaded. The `!` checks nothing at run
    // time.
    const typeName = this.scannedType()!;
    const no = this.deviceNo();
    const store = this.place.store();
    if (!no) return '请填写设备编号';
    if (wrongDeviceNo(no)) return wrongDeviceNo(no);
    // Tests the name, so a store without one is refused just like no store.
    if (!store?.storeName) return '请选择一个营业点';

    void this.content().scrollToTop();
    const { storeIds, storeName, serviceSubjectId } = store;
    const qrCode = this.userCode.text();
    const moduleType = this.moduleType();
    const about = { qrCode, qrCodeSn: this.deviceCode.text(), moduleType, no };
    const request = { ...about, storeId: storeIds[0], serviceSubjectId };
    const binding = await given(this.binding(request, storeName, given));
    if (typeof binding === 'string') return binding;
    // Adds what this page does afterwards to the `busy` and `send` that the binding has prepared.
    return {
      ...binding,
      changed: bound => {
        const { virtualId, bindMsg } = bound!;
        // If the subjects are not loaded, or none has this id, `subjectName` stays undefined.
        const subject = this.place.stores.subjects()?.find(it => it.serviceSubjectId === serviceSubjectId);
        const subjectName = subject?.serviceSubjectName;
        this.place.last.keep(store);
        this.bound.set({ virtualId, typeName, moduleType, subjectName, storeName });
        this.events.$emit('washerDeviceListRefresh');
        if (bindMsg) void this.alert.commonAlert('温馨提示', bindMsg, true, '我知道了');
      },
      failed: refusal => {
        // Read before the next line overwrites it. Example: a first try with code A gets no
        // answer, so `unanswered` becomes A. A second try is refused with a message, the hint is
        // shown and `unanswered` is emptied. A third refusal of A finds it empty and gives no
        // hint.
        const wasUnanswered = this.unanswered === qrCode;
        this.unanswered = refusal ? '' : qrCode;
        // A lost answer has nothing to explain yet. Modules with Bluetooth leave here as well, so
        // the lines below concern refusals of the other modules only.
        if (!refusal || hasBluetooth(moduleType)) return;
        this.place.last.keep(store);
        // It is the washer itself that has this code by now. Said once: the next refusal has another reason.
        if (refusal.message && wasUnanswered)
          void this.toast.showToast('设备可能已绑定成功，请到设备列表中查看');
      },
    };
  });

  protected bindNext() {
    // Has to come before `offer`: it sets the store to undefined and would undo a store that is
    // filled in from the last bind.
    this.startOver();
    this.place.last.offer();
    this.events.$emit('washerDeviceListRefresh');
  }

  protected openBound({ virtualId }: NewDevice) {
    // The form is emptied before navigating, because the page stays in the stack and the operator
    // may come back to it.
    this.startOver();
    this.nav.navigateForward(['/washer-home/device-detail', virtualId]);
    this.events.$emit('washerDeviceListRefresh');
  }

  /**
   * Leaves the two codes alone: both callers emit the refresh event afterwards, and its handler
   * clears them.
   */
  private startOver() {
    this.bound.set(undefined);
    this.deviceNo.set('');
    this.moduleType.set(TYPE_2G);
    this.place.store.set(undefined);
  }
}
