/*
 * Collects what is needed to bind one water device and hands it over as a request. The address
 * fixes `product` and, together with the route's path, `kind`; the kind in turn decides how many
 * outlets there are and which fields are required. Scans and the mode sheet write into signals,
 * and `bind` gathers these into a form that `bindRequest` checks. Its answer is either a message
 * for the operator or the request that goes to `bindDevice`.
 */
import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { ScanService } from '@core/scan.service';
import { ToastService } from '@core/toast.service';
import { DeviceNoRowComponent } from '@devices/bind/device-no-row.component';
import { NoStoreSheetComponent } from '@devices/bind/no-store-sheet.component';
import { TAP_MODES, type TapMode } from '@devices/water-devices/tap-modes';
import { waterBind } from '@devices/water-devices/water-bind';
import { waterStoreField } from '@devices/water-devices/water-store-field';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ChoiceSheetComponent } from '@ui/choosers/choice-sheet.component';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ScanRowComponent } from '@ui/rows/scan-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import {
  BIND_KINDS,
  type BindKind,
  type BindPath,
  bindRequest,
  DEVICE_TYPES,
  type Outlet,
} from './bind-kinds';
import { isFaceScreen, productOf } from './product';

/** Binds one drinking-water device to a store. `BIND_KINDS` says what each kind asks for. */
@Component({
  selector: 'app-clearwater-bind-form',
  imports: [
    ChoiceSheetComponent,
    DeviceNoRowComponent,
    IconComponent,
    InfoRowComponent,
    IonContent,
    NavHeaderComponent,
    NorvubuttonComponent,
    NoStoreSheetComponent,
    ScanRowComponent,
    StoreRowComponent,
  ],
  templateUrl: './clearwater-bind-form.page.html',
})
export class ClearwaterBindFormPage {
  private readonly scanner = inject(ScanService);
  private readonly toast = inject(ToastService);
  private readonly bindDevice = waterBind();
  /**
   * A snapshot is enough because the address is read just once, while the page is being created.
   */
  private readonly opened = inject(ActivatedRoute).snapshot;

  protected readonly product = productOf(this.opened.queryParamMap);
  /**
   * Has to come after `product`, which `kindOf` reads, and before `outlets`, which is sized by it.
   * The route's path must be a key of `BIND_KINDS`, else there is no kind to read from.
   */
  protected readonly kind = this.kindOf(this.opened.routeConfig!.path as BindPath);

  // The form

  protected readonly types = DEVICE_TYPES;
  protected readonly modes = TAP_MODES;
  protected readonly deviceNo = signal('');
  protected readonly deviceCode = signal('');
  protected readonly userCode = signal('');
  protected readonly typeId = signal(0);
  protected readonly outlets = signal<Outlet[]>(this.kind.outlets.map(() => ({ code: '' })));

  protected readonly place = waterStoreField();

  ionViewWillEnter() {
    void this.place.stores.refresh();
  }

  // The codes

  protected hintOf(code: string) {
    return code ? '扫码成功' : '扫一扫';
  }

  protected async scanDevice() {
    const code = await this.scanner.scanQRCode();
    if (!code) return;
    // A face screen takes codes of 14 to 17 characters. One of 13 brings up the message and leaves
    // the earlier code in place.
    if (isFaceScreen(this.product) && (code.length < 14 || code.length > 17)) {
      this.toast.showToast('请录入正确的设备IMEI！');
    } else this.deviceCode.set(code);
  }

  protected async scanUser() {
    const code = await this.scanner.scanQRCode();
    if (code) this.userCode.set(code);
  }

  protected async scanOutlet(index: number) {
    const code = await this.scanner.scanQRCode();
    if (code) this.change(index, { code });
  }

  protected explainCode() {
    this.toast.showToast('点击触控屏“设置”，输入管理员密码，点击SN码扫码绑定');
  }

  // What the outlets give

  protected readonly choosingMode = signal(false);
  protected readonly chosenOutlet = signal(0);

  protected openModes(index: number) {
    this.chosenOutlet.set(index);
    this.choosingMode.set(true);
  }

  /** Without a mode, an outlet with a code stays as it was. */
  protected setMode(mode?: TapMode) {
    this.choosingMode.set(false);
    // For kinds without outlet codes, an undefined mode clears the outlet. `bindRequest` then
    // treats it as unused, or asks for its mode where the kind takes all outlets.
    if (mode || !this.kind.hasOutletCodes) this.change(this.chosenOutlet(), { mode });
  }

  /**
   * Replaces the outlet by a merged copy, so a new code keeps the mode chosen earlier and the
   * other way round.
   */
  private change(index: number, changes: Partial<Outlet>) {
    this.outlets.update(all => all.map((outlet, at) => (at === index ? { ...outlet, ...changes } : outlet)));
  }

  /**
   * `storeId` stays undefined until a store is chosen, which `bindRequest` answers with a message.
   * `typeId` is passed along even for kinds that don't ask for it; their `more` decides whether it
   * is sent.
   */
  protected readonly bind = command(() => {
    const form = {
      no: this.deviceNo(),
      storeId: this.place.store()?.storeIds[0],
      deviceCode: this.deviceCode(),
      userCode: this.userCode(),
      typeId: this.typeId(),
      outlets: this.outlets(),
    };
    const request = bindRequest(this.kind, form, this.product);
    return typeof request === 'string' ? request : this.bindDevice(request);
  });

  /** Built-in controls share their address with external ones. */
  private kindOf(path: BindPath): BindKind {
    // With `kindId` 1 the path `built-in` gives two outlets, with 0 the external kind with one.
    // `productOf` also reads a missing `kindId` as 0.
    return BIND_KINDS[path === 'built-in' && this.product.kindId === 0 ? 'external' : path];
  }
}
