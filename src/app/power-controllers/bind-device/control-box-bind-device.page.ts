/*
 * Takes a power controller's codes, number, appliance, ports and store in one form, binds it, and
 * then shows the result in the same page. The verdict on the user code settles whether one code is
 * enough, and that answer decides what must have passed, what is sent and which way it goes. A 4G
 * box is bound by a single request. A Bluetooth box needs a signature from the platform first,
 * which then goes along with the Bluetooth command. Both ways end by filling `bound`, and leaving
 * the result empties the form again.
 */
import { Component, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { appliances, countdownFormat } from '@api/control-box.constants';
import { ControlBoxService } from '@api/control-box.service';
import type { BoundDevice, DeviceKey } from '@api/device-kind.records';
import { applianceName, ModuleType } from '@api/device.constants';
import { CategoryId, NO_BUSINESS } from '@api/sales-points.records';
import { ToastService } from '@core/toast.service';
import { BleConnectService } from '@device-link/ble-connect.service';
import { openDefaultPrice } from '@devices/bind/default-price';
import { DeviceNoRowComponent } from '@devices/bind/device-no-row.component';
import { type NewDevice, NewDeviceComponent } from '@devices/bind/new-device.component';
import { NoStoreSheetComponent } from '@devices/bind/no-store-sheet.component';
import { scannedCode } from '@devices/bind/scanned-code';
import { rememberedStoreField } from '@devices/bind/store-field';
import { wrongDeviceNo } from '@devices/device-no';
import { IonContent, NavController } from '@ionic/angular';
import { type ButtonStyle, NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { command } from '@ui/flow/command';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { DeviceTypeId2NamePipe } from '@ui/pipes/device.pipes';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ScanRowComponent } from '@ui/rows/scan-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import { map } from 'rxjs';

const { TYPE_4G, TYPE_BLE_CYPRESS } = ModuleType;

/** Binds one power controller to a store: a 4G box by its one code, a Bluetooth box by two. */
@Component({
  selector: 'app-control-box-bind-device',
  imports: [
    ChoiceRowComponent,
    DeviceNoRowComponent,
    DeviceTypeId2NamePipe,
    InfoRowComponent,
    IonContent,
    NavHeaderComponent,
    NewDeviceComponent,
    NorvubuttonComponent,
    NoStoreSheetComponent,
    PopupCustomComponent,
    ScanRowComponent,
    StoreRowComponent,
    ToggleComponent,
  ],
  templateUrl: './control-box-bind-device.page.html',
  styles: `
    h3 {
      font-size: var(--title);
      font-weight: var(--strong);
    }
  `,
})
export class ControlBoxBindDevicePage {
  private readonly client = inject(ControlBoxService);
  private readonly bluetooth = inject(BleConnectService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly content = viewChild.required(IonContent);

  // The codes

  protected readonly userCode = scannedCode((qrCode: string) => this.client.checkUserQrcodeReq({ qrCode }));
  /** The code of a 4G module can't stand on a Bluetooth box. */
  protected readonly deviceCode = scannedCode((qrCodeSn: string) =>
    this.client.checkSnQrcodeReq({ qrCodeSn }).pipe(
      map(reply => {
        // A good reply about a 4G module is turned into a failure here, so that the code doesn't
        // count as passed. Replies that failed already, and good ones about another module, go on
        // unchanged.
        if (reply.code !== 0 || reply.data?.module !== TYPE_4G) return reply;
        this.toast.showToast('请检查扫描二维码是否正确！');
        return { code: -1 };
      }),
    ),
  );
  /** As the last good code says; until there is one, nobody asks for a second. */
  protected readonly is4G = linkedSignal<{ generation: number } | undefined, boolean>({
    source: this.userCode.verdict,
    // While there is no verdict the former answer stays, so the form doesn't jump between one code
    // and two during a new scan. At first there is no former answer either, and it is true.
    // Generation 1 gives true, another generation false, and a verdict that then goes away leaves
    // that false in place.
    computation: (verdict, before) => (verdict ? verdict.generation === 1 : (before?.value ?? true)),
  });
  /**
   * For a 4G box the second code isn't looked at, so an empty one doesn't hold the form back.
   */
  protected readonly hasPassed = computed(
    () => this.userCode.passed() && (this.is4G() || this.deviceCode.passed()),
  );

  // The form

  protected readonly wide: ButtonStyle = { width: '100%', borderColor: 'transparent' };
  protected readonly appliances = appliances;
  protected readonly countdown = countdownFormat;
  protected readonly choosing = signal(false);
  protected readonly appliance = signal(0);
  protected readonly deviceNo = signal('');
  /**
   * The order counts: `bind` turns this list into `subOpenStatus` by position, left before right.
   * Both ports start as open.
   */
  protected readonly ports = [
    { name: '左机', isOpen: signal(true) },
    { name: '右机', isOpen: signal(true) },
  ];
  protected readonly place = rememberedStoreField(CategoryId.controlBox, 'controlBoxLastBindStore_');
  /**
   * The whole business record travels as one JSON string. `controlBox` stands after the spread, so
   * its 1 wins over what `NO_BUSINESS` holds for it.
   */
  protected readonly addParams = {
    businessType: JSON.stringify({ ...NO_BUSINESS, controlBox: 1 }),
  };

  /** Set once the controller is bound: then its result stands in place of the form. */
  protected readonly bound = signal<NewDevice | undefined>(undefined);
  protected readonly askDetail = (device: DeviceKey) => this.client.getDeviceDetail(device);
  protected readonly openPrice = openDefaultPrice('power_controller', {
    editor: 'control-box-set-price',
    details: 'control-box-price-details',
  });

  /**
   * Ionic keeps a page alive under the ones opened from it, so this hook runs on coming back too,
   * where a constructor would not. The stores are therefore asked for again on each entry.
   */
  ionViewWillEnter() {
    this.place.stores.refresh();
  }

  protected async scanUserCode() {
    // `is4G` is read after the scan has ended, so it goes by the new code. A device code left from
    // a Bluetooth box would otherwise stay behind when the next box turns out to be 4G.
    if ((await this.userCode.scan()) && this.is4G()) this.deviceCode.clear();
  }

  protected choose(id: number) {
    this.appliance.set(id);
    this.choosing.set(false);
  }

  /**
   * Each string returned early names what keeps the form from being sent. The checks run from the
   * number to the store, so with both missing the number is named first. Nothing has been
   * requested up to that point.
   */
  protected readonly bind = command<void, BoundDevice>(async (_, given) => {
    const no = this.deviceNo();
    const store = this.place.store();
    if (!no) return '请填写设备编号';
    if (wrongDeviceNo(no)) return wrongDeviceNo(no);
    if (!store?.storeName) return '请选择一个营业点';

    void this.content().scrollToTop();
    const qrCode = this.userCode.text();
    // These fields are what the signature is asked for, and they go into the binding as well, so
    // both speak of the same box. With user code A, a 4G box sends A in both code fields; a
    // Bluetooth box with device code B sends A and B.
    const about = {
      qrCode,
      qrCodeSn: this.is4G() ? qrCode : this.deviceCode.text(),
      no,
      storeId: store.storeIds[0],
    };
    // The signed fields together with the choices made in the form. With the left port open and
    // the right one closed, `subOpenStatus` is [1, 0].
    const controller = {
      ...about,
      serviceSubjectId: store.serviceSubjectId,
      deviceTypeId: this.appliance(),
      subOpenStatus: this.ports.map(({ isOpen }) => (isOpen() ? 1 : 0)),
    };
    if (this.is4G()) {
      return {
        busy: '绑定中,请稍后...',
        send: () => this.client.bindDevice({ ...controller, source: 1 }),
        changed: device => this.showBound(device!.virtualId),
      };
    }
    // The signature must come first, because the Bluetooth command carries it. The virtual id
    // comes with it too, and serves both as the command's `deviceId` and for the result, whereas a
    // 4G box gets its id from the reply to the binding.
    const { signValue, virtualId } = await given(this.client.bleCheckAndSign({ ...about, source: 1 }));
    if (!signValue) return '验签值不存在';
    return {
      send: () =>
        this.bluetooth.perform({
          bleType: 'controlBox',
          optionType: 'bind',
          signValue,
          deviceId: virtualId,
          params: controller,
        }),
      changed: () => {
        this.place.last.keep(store);
        this.showBound(virtualId);
      },
    };
  });

  /**
   * Reads the form as it stands, so it has to run before `startOver` empties it. The store is
   * there because `bind` has refused to go on without one.
   */
  private showBound(virtualId: string) {
    this.bound.set({
      virtualId,
      typeName: applianceName(this.appliance()),
      moduleType: this.is4G() ? TYPE_4G : TYPE_BLE_CYPRESS,
      storeName: this.place.store()!.storeName,
    });
  }

  protected bindNext() {
    this.startOver();
    // The last store is offered after the reset, since `startOver` clears the store field and
    // would wipe out whatever had been put there before.
    this.place.last.offer();
  }

  /**
   * The id is taken out of the argument, so emptying `bound` doesn't lose it. The page stays in
   * the stack below the details, and after the reset a return finds an empty form instead of the
   * old result.
   */
  protected openBound({ virtualId }: NewDevice) {
    this.startOver();
    this.nav.navigateForward(['/control-box-home/device-detail', virtualId]);
  }

  private startOver() {
    this.userCode.clear();
    this.deviceCode.clear();
    // Clearing the codes isn't enough here: without a verdict `is4G` keeps its former answer, so
    // after a Bluetooth box it would stay false and ask for two codes at once.
    this.is4G.set(true);
    this.bound.set(undefined);
    this.appliance.set(0);
    this.deviceNo.set('');
    for (const { isOpen } of this.ports) isOpen.set(true);
    this.place.store.set(undefined);
  }
}
