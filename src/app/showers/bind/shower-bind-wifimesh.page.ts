/*
 * Binds a shower through a form whose shape follows from the kind named in the address. The entry
 * of KINDS decides which stores are offered, whether a room can be asked for, and whether the
 * module joins the store's mesh network before the bind is sent. Scanning and choosing fill
 * signals; the bind command checks them, sends one of two requests and then puts the result page
 * in place of the form. Entering the page refreshes the stores and looks for a router, and leaving
 * it stops the Bluetooth connection.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { ShowerConstants } from '@api/shower.constants';
import type { BoundDevice } from '@api/device-kind.records';
import type { BindShowerRequest } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import type { Flag, Id } from '@api/values';
import { ScanService } from '@core/scan.service';
import { bindableStores } from '@devices/bind/bindable-stores';
import { DeviceNoRowComponent } from '@devices/bind/device-no-row.component';
import { NoStoreSheetComponent } from '@devices/bind/no-store-sheet.component';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import { tellNoRouter } from '@device-link/mesh/tell-no-router';
import { AlertController, IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { command, type Given } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { watchPresence } from '@ui/flow/presence';
import type { ChosenStore } from '@ui/holders/stores-selector.service';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ScanRowComponent } from '@ui/rows/scan-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import { firstValueFrom } from 'rxjs';
import { meshJoining } from '../mesh-joining';
import { MeshSheetComponent } from '../mesh-sheet.component';
import { openResult } from './open-result';
import { type ChosenRoom, RoomRowComponent } from './room-row.component';

/** How the kinds of controllers with keys differ here. */
interface Kind {
  /**
   * Compared with devicesType of the address; for the mesh kinds, 1 and 2, it is also sent as
   * deviceType at the bind.
   */
  id: 1 | 2 | 4;
  /** The generation that the platform checks the code for. */
  generation: 2 | 4;
  /** The business of the stores on offer. */
  stores: Id;
  /** It joins the network of its store first. */
  isMesh: boolean;
  /** Its code stands on its screen. */
  showsItsCode?: true;
  /** Customers scan a code of their own. */
  takesUserCode?: true;
  checks?: { title: string; list: { id: number; desc: string }[] };
}

/**
 * The first entry also serves when the address names no known kind, so its place matters.
 */
const KINDS: Kind[] = [
  {
    id: 1,
    generation: 2,
    stores: 6,
    isMesh: true,
    showsItsCode: true,
    checks: ShowerConstants.PASSWORD_V1_BIND_CHECKS,
  },
  {
    id: 2,
    generation: 4,
    stores: 6,
    isMesh: true,
    takesUserCode: true,
    checks: ShowerConstants.PASSWORD_V2_BIND_CHECKS,
  },
  { id: 4, generation: 4, stores: '6_4', isMesh: false, takesUserCode: true },
];

/** The scanner's picture has to leave the screen first. */
const CHECK_AFTER_MS = 800;

/** Binds one shower with keys to a store: through the mesh network of the store, or over 4G. */
@Component({
  selector: 'app-shower-bind-wifimesh',
  imports: [
    DeviceNoRowComponent,
    IconComponent,
    InfoRowComponent,
    IonContent,
    MeshSheetComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    NoStoreSheetComponent,
    RoomRowComponent,
    ScanRowComponent,
    StoreRowComponent,
  ],
  templateUrl: './shower-bind-wifimesh.page.html',
  styles: `
    .steps {
      position: relative;
      padding: var(--s12) var(--touch) var(--s12) var(--s16);
      margin-block-end: var(--s12);
      border-radius: var(--round-m);
      background: var(--veil);
      color: var(--on-dark);
      & > button {
        position: absolute;
        inset: 0 0 auto auto;
        display: grid;
        place-items: center;
        inline-size: var(--touch);
        block-size: var(--touch);
      }
    }
    .test {
      min-block-size: var(--touch);
      opacity: 0;
    }
  `,
})
export class ShowerBindWifimeshPage {
  private readonly client = inject(ShowerService);
  private readonly mesh = inject(MeshNetworkService);
  private readonly scanner = inject(ScanService);
  private readonly alerts = inject(AlertController);
  private readonly presence = watchPresence();
  private readonly openResult = openResult();

  /**
   * A missing parameter is null, which Number turns into 0, and no kind has that id.
   */
  private readonly devicesType = Number(inject(ActivatedRoute).snapshot.queryParamMap.get('devicesType'));
  protected readonly kind = KINDS.find(({ id }) => id === this.devicesType) ?? KINDS[0];

  // The form

  protected readonly deviceNo = signal('');
  protected readonly store = signal<ChosenStore | undefined>(undefined);
  protected readonly room = signal<ChosenRoom | undefined>(undefined);
  /**
   * Decides both whether wrong insists on a room and whether bindOver4G sends one. The mesh
   * request carries no room.
   */
  protected readonly hasRooms = computed(
    () => !this.kind.isMesh && this.store()?.businessType?.showerRoom === 1,
  );
  protected readonly code = signal('');
  protected readonly userCode = signal('');
  protected readonly showingSteps = signal(false);
  /** On a place that nobody sees; four of them let a code be typed. */
  protected readonly taps = signal(0);

  protected readonly stores = bindableStores({
    type: this.kind.stores,
    // A store without a businessType does not fit either, since undefined is not 1.
    fits: ({ businessType }) => businessType?.showerPublic === 1,
  });
  protected readonly router = latest((storeId: Id) => this.client.getRouterInfoByStoreId({ storeId }));

  protected readonly joining = meshJoining();

  /**
   * Runs at each entry, also on the way back from another page. The first time no store is chosen
   * yet, so checkRouter ends at once.
   */
  ionViewWillEnter() {
    this.stores.refresh();
    void this.checkRouter();
  }

  /**
   * The operator may go in the middle of a join, before the bind itself has come to stopping the
   * connection.
   */
  ionViewWillLeave() {
    void this.mesh.stopConnectMeshBleDevice();
  }

  /** The code counts once the platform has found it right; until then the one before stays. */
  protected readonly scanCode = command(async (_, given) => {
    const sn = await given(this.scanner.scanQRCode());
    await given(new Promise<true>(resolve => setTimeout(() => resolve(true), CHECK_AFTER_MS)));
    // Checked by generation, not by id: kinds 2 and 4 both ask for 4, kind 1 asks for 2.
    await given(this.client.checkSnType({ sn, subDeviceType: this.kind.generation }));
    this.code.set(sn);
    return undefined;
  });

  protected async scanUserCode() {
    const code = await this.scanner.scanQRCode();
    // Taken as it was scanned, with no check here; a scan that brings nothing leaves the earlier
    // code in place.
    if (code) this.userCode.set(code);
  }

  protected async chooseStore() {
    const chosen = this.store();
    // The present store goes along as a list of one id. When nothing is picked, the form stays as
    // it is.
    const [store] = (await this.stores.pick(chosen && [chosen.storeId])) ?? [];
    if (!store) return;
    this.store.set(store);
    // A room belongs to one store. It is cleared even when the same store is picked again.
    this.room.set(undefined);
    if (!this.kind.isMesh) this.checkBusiness(store);
  }

  /** Warns of a store without a router, each time the page appears. */
  private async checkRouter() {
    const store = this.store();
    if (!store || !this.kind.isMesh) return;
    // Taken before the request, so that the answer can be dropped when the operator has left the
    // page in the meantime.
    const isHere = this.presence();
    const router = await this.router.load(store.storeId);
    // Any state but "ready" says nothing about the router, so there is no warning then. A router
    // counts only with both a name and an id.
    if (this.router.state() !== 'ready' || (router?.routerName && router.routerId) || !isHere()) return;
    await tellNoRouter(this.alerts, store.storeName);
  }

  /** The platform tells the operator by itself when the store's business does not fit. */
  private checkBusiness({ serviceSubjectId, businessType = {} }: ChosenStore) {
    const { showerPublic, showerRoom }: Partial<Record<string, Flag>> = businessType;
    if (showerPublic === 1 && showerRoom === 1) return;
    // At least one of the two flags is not 1 here. With showerRoom alone the question is for 4;
    // with showerPublic alone, or with neither, it is for 6.
    const storeBizType = showerRoom === 1 ? 4 : 6;
    // Subscribing is what sends the request. Its answer is not used, and the empty handler keeps a
    // refusal from becoming an unhandled error.
    this.client.checkSdkType({ serviceSubjectId, storeBizType }).subscribe({ error: () => undefined });
  }

  // Binding

  private wrong() {
    if (!this.deviceNo()) return '设备编号不能为空';
    // The number stays text: "007" passes and keeps its zeros, while "12a" or "-5" does not.
    if (!/^\d+$/.test(this.deviceNo())) return '设备编号只能为数字';
    if (!this.store()) return '放置点不能为空';
    if (!this.code()) return '请先录入二维码';
    return this.hasRooms() && !this.room() ? '请选择房间' : '';
  }

  /**
   * A text returned from here is the reason for not sending, an object describes what to send.
   * Another try first pauses the joining, and a mesh kind asks for permission before the form is
   * checked.
   */
  protected readonly bind = command(async (again: 'again' | void, given) => {
    const { isMesh } = this.kind;
    if (again) await given(this.joining.pause());
    if (isMesh) await given(this.joining.isAllowed());
    if (this.wrong()) return this.wrong();
    const { storeId, serviceSubjectId } = this.store()!;
    // Read once, after the waits above, so that the check, the join and the bind all work with the
    // same code, number and store.
    const request = { qrCode: this.code(), no: this.deviceNo(), storeId, serviceSubjectId };
    return {
      busy: isMesh ? '配网中,请稍后...' : '绑定中...',
      // The mesh way has several steps of its own and gets given for them; over 4G there is a
      // single request.
      send: () => (isMesh ? this.bindOverMesh(request, given) : this.bindOver4G(request)),
      said: () => '绑定成功',
      done: (device?: BoundDevice) => this.openResult(device?.virtualId),
    };
  });

  private bindOver4G(request: BindShowerRequest) {
    // Where the store has rooms, wrong has already refused a form without one, so the room is
    // there.
    const roomId = this.hasRooms() ? this.room()!.id : undefined;
    return this.client.bindShowerDevices({ ...request, moduleType: 7, userQrcode: this.userCode(), roomId });
  }

  /** The shower's module joins the network of its store first. */
  private async bindOverMesh(request: BindShowerRequest, given: Given) {
    const { qrCode: sn, storeId } = request;
    // Only mesh kinds come here, and in KINDS those are 1 and 2.
    const deviceType = this.kind.id as 1 | 2;
    // Asked before the join, so that a refusal leaves the module out of the network. Only kind 2
    // names its deviceType in this check.
    await given(this.client.bindCheck(deviceType === 2 ? { ...request, deviceType } : request));
    // Neither answer needs the other, so they are fetched side by side. Kind 1 carries the address
    // in its code: of "SW01A1B2C3D4E5F6" the last twelve characters, "A1B2C3D4E5F6", are taken.
    // For kind 2 the platform is asked.
    const [network, macAddress] = await Promise.all([
      given(this.client.getMeshInfo({ storeId })),
      deviceType === 1 ? sn.slice(-12) : given(this.client.getMeshAddress({ sn })),
    ]);
    // The bind must come after this: when the join fails, nothing is sent and the platform records
    // no shower that is not in the network.
    await given(this.joining.join(macAddress, network));
    const bind = { ...request, deviceType, userQrcode: this.userCode() || undefined };
    // Ends the Bluetooth connection after a success and after a failure alike. The callback gives
    // nothing back, so the result does not wait for the stop.
    return firstValueFrom(this.client.bindShowerDevices(bind)).finally(
      () => void this.mesh.stopConnectMeshBleDevice(),
    );
  }
}
