import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { valveTypes } from '@api/shower.constants';
import { ShowerService } from '@api/shower.service';
import { CategoryId } from '@api/sales-points.records';
import type { Id } from '@api/values';
import { ScanService } from '@core/scan.service';
import { bindableStores } from '@devices/bind/bindable-stores';
import { DeviceNoRowComponent } from '@devices/bind/device-no-row.component';
import { lastChoice } from '@devices/bind/last-choice';
import { NoStoreSheetComponent } from '@devices/bind/no-store-sheet.component';
import { BleConnectService } from '@device-link/ble-connect.service';
import { IonContent } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { command } from '@ui/flow/command';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { ScanRowComponent } from '@ui/rows/scan-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import { openResult } from './open-result';
import { type BindStore, type ChosenRoom, RoomRowComponent } from './room-row.component';

type ValveType = Pick<(typeof valveTypes)[number], 'id' | 'name'>;

/** The form of the last bind, as the phone keeps it. */
interface LastBind {
  deviceNo: string;
  storeId: Id;
  storeName: string;
  serviceSubjectId: Id;
  roomId: Id;
  roomName: string;
  typeId: number;
  typeName: string;
  qrCode: string;
  virtualId: string;
}

/** Binds one Bluetooth shower to a room, with the phone beside it. */
@Component({
  selector: 'app-shower-ble-bind',
  imports: [
    ChoiceRowComponent,
    DeviceNoRowComponent,
    FixConfirmFooterComponent,
    IonContent,
    NavHeaderComponent,
    NoStoreSheetComponent,
    PopupCustomComponent,
    RoomRowComponent,
    ScanRowComponent,
    StoreRowComponent,
  ],
  template: `
    <app-nav-header title="绑定蓝牙水控" />
    <ion-content>
      <main class="page">
        <section class="card">
          <app-device-no-row [(value)]="deviceNo" />
          <app-store-row
            class="is-among-rows"
            [value]="store()?.storeName"
            [remembered]="offersStore() ? last.offered()?.storeName : ''"
            (choose)="chooseStore()"
            (takeRemembered)="takeLastStore()"
            (dismiss)="offersStore.set(false)"
          />
          <app-room-row [store]="store()" [(room)]="room" />
          <app-scan-row name="设备二维码 " [hint]="code() ? '扫码成功' : '扫一扫'" (scan)="scanCode()" />
          <app-store-row
            class="is-among-rows"
            label="设备型号"
            [value]="valve()?.name"
            [remembered]="offersValve() ? last.offered()?.typeName : ''"
            (choose)="choosingValve.set(true)"
            (takeRemembered)="takeLastValve()"
            (dismiss)="offersValve.set(false)"
          />
        </section>
        <section class="card">
          <header class="section-title"><h2>绑定时，请检查：</h2></header>
          <p>1、确保设备已通电；</p>
          <p>2、打开蓝牙，并打开App蓝牙权限；</p>
          <p>3、绑定过程中，App位置信息权限打开；</p>
        </section>
      </main>
    </ion-content>
    <app-fix-confirm-footer title="新增" (confirmFun)="bind()" />

    <app-popup-custom
      tipText="请选择正确型号"
      [isShowPopup]="choosingValve()"
      (closePopupClick)="choosingValve.set(false)"
    >
      @for (type of valveTypes; track type.id) {
        <app-choice-row
          [name]="type.name + type.tip"
          [chosen]="type.id === valve()?.id"
          (click)="takeValve(type)"
        />
      }
      <div class="remarks">
        <b>1、如何区分上下进水</b>
        <p>
          根据水控器背面标贴，若进水方向从水控下端进入，则为下进水。若进水方向从水控器上端进入，则为上进水。
        </p>
        <b>2、如何区分阀体材质</b>
        <p>查看水控器上下端露出阀体的部分是纯铜，还是塑胶即可判断。</p>
      </div>
    </app-popup-custom>
    <app-no-store-sheet type="showerRoom" [stores]="stores" />
  `,
  styles: `
    .remarks {
      display: grid;
      gap: var(--s4);
      padding-block: var(--s12);
      color: var(--ink-2);
      font-size: var(--note);
    }
  `,
})
export class ShowerBleBindPage {
  private readonly client = inject(ShowerService);
  private readonly bluetooth = inject(BleConnectService);
  private readonly scanner = inject(ScanService);
  private readonly openResult = openResult();
  private readonly told = inject(ActivatedRoute).snapshot.queryParamMap;

  protected readonly valveTypes = valveTypes;
  protected readonly deviceNo = signal('');
  protected readonly store = signal(this.readStore());
  protected readonly room = signal(this.readRoom());
  protected readonly valve = signal<ValveType | undefined>(undefined);
  protected readonly choosingValve = signal(false);

  /** The last code that the platform found right, with the sign by which its device is known. */
  protected readonly code = signal<{ qrCode: string; sign: string; deviceId: string } | undefined>(undefined);
  protected readonly scanCode = command(async (_, given) => {
    const qrCode = await given(this.scanner.scanQRCode());
    await given(this.client.checkSnType({ sn: qrCode, subDeviceType: 1 }));
    this.code.set({ qrCode, ...(await given(this.client.bleSign({ qrCode }))) });
    return undefined;
  });

  protected readonly last = lastChoice<LastBind>('lastBindShowerBle_');
  protected readonly offersStore = signal(true);
  protected readonly offersValve = signal(true);

  protected readonly stores = bindableStores({
    type: CategoryId.showerRoom,
    fits: ({ businessType }) => businessType?.showerRoom === 1,
  });

  ionViewWillEnter() {
    this.stores.refresh();
  }

  private readStore(): BindStore | undefined {
    const [storeId, storeName, serviceSubjectId] = ['storeId', 'storeName', 'serviceSubjectId'].map(
      key => this.told.get(key) ?? '',
    );
    return storeId ? { storeId, storeName, serviceSubjectId } : undefined;
  }

  private readRoom(): ChosenRoom | undefined {
    const [id, name] = ['roomId', 'roomName'].map(key => this.told.get(key) ?? '');
    return id ? { id, name } : undefined;
  }

  protected async chooseStore() {
    const chosen = this.store();
    const [store] = (await this.stores.pick(chosen && [chosen.storeId])) ?? [];
    if (store) this.take(store);
  }

  /** A room belongs to its store. */
  private take({ storeId, storeName, serviceSubjectId }: BindStore) {
    this.store.set({ storeId, storeName, serviceSubjectId });
    this.room.set(undefined);
  }

  protected takeLastStore() {
    this.take(this.last.offered()!);
    this.offersStore.set(false);
  }

  protected takeLastValve() {
    const { typeId: id, typeName: name } = this.last.offered()!;
    this.valve.set({ id, name });
    this.offersValve.set(false);
  }

  protected takeValve({ id, name }: ValveType) {
    this.valve.set({ id, name });
    this.choosingValve.set(false);
  }

  protected readonly bind = command(() => {
    const [deviceNo, store, room, valve] = [this.deviceNo(), this.store(), this.room(), this.valve()];
    const code = this.code();
    if (!deviceNo) return '请输入设备编号';
    if (!/^\d+$/.test(deviceNo)) return '设备编号只能为数字';
    if (!store) return '请选择营业点';
    if (!room) return '请选择房间';
    if (!code) return '请录入设备二维码';
    if (!valve) return '请选择设备型号';

    const { qrCode, deviceId: virtualId, sign: signValue } = code;
    const kept: LastBind = {
      deviceNo,
      ...store,
      roomId: room.id,
      roomName: room.name,
      typeId: valve.id,
      typeName: valve.name,
      qrCode,
      virtualId,
    };
    const params = {
      qrCode,
      valveType: valve.id,
      no: deviceNo,
      roomId: Number(room.id),
      storeId: store.storeId,
      serviceSubjectId: Number(store.serviceSubjectId),
    };
    return {
      send: () =>
        this.bluetooth.perform({
          bleType: 'shower',
          optionType: 'bind',
          deviceId: virtualId,
          signValue,
          params,
        }),
      changed: () => this.last.keep(kept),
      done: () => this.openResult(virtualId),
    };
  });
}
