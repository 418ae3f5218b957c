import { Component, computed, DestroyRef, inject, signal, viewChild } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import { ModuleType } from '@api/device.constants';
import { CategoryId, NO_BUSINESS } from '@api/sales-points.records';
import { WasherService } from '@api/washer.service';
import { bindProof, standsAt } from '@devices/bind/bind-proof';
import { openDefaultPrice } from '@devices/bind/default-price';
import { DeviceNoRowComponent } from '@devices/bind/device-no-row.component';
import { listAfterBind } from '@devices/bind/list-after-bind';
import { type NewDevice, NewDeviceComponent } from '@devices/bind/new-device.component';
import { NoStoreSheetComponent } from '@devices/bind/no-store-sheet.component';
import { scannedCode } from '@devices/bind/scanned-code';
import { storeField } from '@devices/bind/store-field';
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
  private readonly screen = inject(DestroyRef);
  private readonly nav = inject(NavController);
  private readonly alert = inject(AlertService);
  private readonly content = viewChild.required(IonContent);
  private readonly binding = washerBinding();
  private readonly proof = bindProof();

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
  protected readonly place = storeField(CategoryId.washer, 'lastBindStore_');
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
        if (!data) return;
        const { readableName: typeName, moduleType } = data.device;
        this.bound.update(bound => bound && { ...bound, typeName, moduleType });
      }),
    );
  protected readonly openPrice = openDefaultPrice('washer', {
    editor: 'washer-set-price',
    details: 'washer-price-details',
  });

  private readonly list = listAfterBind('washerDeviceListRefresh');

  ionViewWillEnter() {
    this.place.stores.refresh();
  }

  ionViewWillLeave() {
    this.binding.stop();
  }

  protected async scanUserCode() {
    if (await this.userCode.scan()) this.askType();
  }

  protected async scanDeviceCode() {
    if (!(await this.deviceCode.scan())) return;
    this.moduleType.set(this.deviceCode.verdict()?.module || TYPE_2G);
    this.askType();
  }

  private askType() {
    if (this.hasPassed()) this.typeName.load(this.deviceCode.text());
  }

  protected readonly bind = command(() => {
    const typeName = this.scannedType();
    const store = this.place.store();
    if (!typeName) return undefined;
    if (!this.deviceNo()) return '请填写设备编号';
    if (wrongDeviceNo(this.deviceNo())) return wrongDeviceNo(this.deviceNo());
    if (!store?.storeName) return '请选择一个营业点';

    this.content().scrollToTop();
    const { storeIds, storeName, serviceSubjectId } = store;
    const request = {
      qrCode: this.userCode.text(),
      qrCodeSn: this.deviceCode.text(),
      moduleType: this.moduleType(),
      no: this.deviceNo(),
      storeId: storeIds[0],
      serviceSubjectId,
    };
    const subject = this.place.stores.subjects()?.find(it => it.serviceSubjectId === serviceSubjectId);
    const subjectName = subject?.serviceSubjectName;
    this.list.tried();
    return {
      send: () => this.binding.bind(request, () => this.place.last.keep(store)),
      reload: () => this.list.answered(),
      changed: device => {
        const { moduleType } = request;
        this.bound.set({ virtualId: device?.virtualId, typeName, moduleType, subjectName, storeName });
      },
      // Here the result stands in place of the form.
      said: () => (this.screen.destroyed ? '绑定成功' : ''),
      done: device => {
        if (device?.bindMsg) void this.alert.commonAlert('温馨提示', device.bindMsg, true, '我知道了');
      },
    };
  });

  protected bindNext() {
    this.startOver();
    this.place.last.offer();
    this.list.refresh();
  }

  protected openBound({ virtualId }: NewDevice) {
    this.startOver();
    this.nav.navigateForward(`/washer-home/${virtualId ? `device-detail/${virtualId}` : 'device-list/0'}`);
    this.list.refresh();
  }

  private startOver() {
    this.userCode.clear();
    this.deviceCode.clear();
    this.bound.set(undefined);
    this.deviceNo.set('');
    this.moduleType.set(TYPE_2G);
    this.place.clear();
  }
}
