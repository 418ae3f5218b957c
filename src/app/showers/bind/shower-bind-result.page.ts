import { Component, computed, inject, input } from '@angular/core';
import { createUuid } from '@core/common-utils';
import { ToastService } from '@core/toast.service';
import { ShowerService } from '@api/shower.service';
import { BindResultComponent } from '@devices/bind/bind-result.component';
import { DefaultPriceRowComponent } from '@devices/bind/default-price-row.component';
import { IonContent, NavController } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { StoreInfoService } from '@ui/holders/store-info.service';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** Showers have no types of their own among the prices; this number stands for them all. */
const PRICE_TYPE = 5;

/** The shower that has just been bound, and whether customers can already pay for it. */
@Component({
  selector: 'app-shower-bind-result',
  imports: [
    BindResultComponent,
    DefaultPriceRowComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    ModuleTypePipe,
    NavHeaderComponent,
  ],
  template: `
    <app-nav-header
      title="绑定淋浴设备"
      [showRightBtn]="true"
      rightBtnText="退出"
      (handleRightBtn)="exit()"
    />
    <ion-content>
      <main class="page">
        <app-bind-result
          nextText="绑定下一台"
          nextPermission="showerDeviceBind"
          openPermission="showerDeviceInfo"
          (next)="bindNext()"
          (open)="openDevice()"
        >
          <section class="card">
            <header class="section-title"><h2>设备信息</h2></header>
            <app-info-row label="设备类型" value="淋浴" />
            @if (record.value(); as record) {
              <app-info-row label="通信方式" [value]="record.device.moduleType | moduleType" />
              <app-info-row label="学校/小区/酒店" [value]="record.store.serviceObjectName" />
              <app-info-row label="营业点" [value]="record.store.name" />
              <app-default-price-row kind="shower" [query]="priced()" (open)="openPrice($event)" />
            } @else {
              <app-load-state [of]="record" />
            }
          </section>
        </app-bind-result>
      </main>
    </ion-content>
  `,
})
export class ShowerBindResultPage {
  private readonly client = inject(ShowerService);
  private readonly storeInfo = inject(StoreInfoService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  readonly virtualId = input('');

  protected readonly record = latest((virtualId: string) => this.client.getDeviceDetail({ virtualId }));
  protected readonly priced = computed(() => {
    const serviceSubjectId = this.record.value()?.device.serviceSubjectId;
    return serviceSubjectId === undefined ? undefined : { serviceSubjectId, typeId: PRICE_TYPE };
  });

  /** Back from the prices too: one may have been set there. */
  async ionViewWillEnter() {
    if (!this.virtualId()) return;
    const found = await this.record.load(this.virtualId());
    if (!found) return;
    // The list of prices offers these stores.
    this.storeInfo.saveStoreInfo(found.store ? [{ name: found.store.name, code: found.store.id }] : []);
  }

  protected openPrice(isSet: boolean) {
    const { serviceSubjectId, serviceSubjectName } = this.record.value()!.device;
    const about = { serviceSubjectId, serviceSubjectName };
    const [page, queryParams] = isSet
      ? ['shower-price-detail', about]
      : ['shower-set-price', { uuid: createUuid(), ...about, isDefault: true, isEdit: false }];
    this.nav.navigateForward(`/price-home/${page}`, { queryParams });
  }

  protected openDevice() {
    const device = this.record.value()?.device;
    if (!device) return;
    if (device.isRemoved !== 0) return void this.toast.showToast('当前设备已解绑！');
    this.nav.navigateForward(['/shower-home/device-detail', this.virtualId()]);
  }

  protected bindNext() {
    this.nav.navigateForward('/shower-home/select-kind', { replaceUrl: true });
  }

  protected exit() {
    this.nav.navigateBack('/shower-home');
  }
}
