import { Component, inject, input } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { ShowerService } from '@api/shower.service';
import { BindResultComponent } from '@devices/bind/bind-result.component';
import { DefaultPriceRowComponent } from '@devices/bind/default-price-row.component';
import { boundRecord } from '@devices/bind/bound-record';
import { IonContent, NavController } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';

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
            @if (device.record.value(); as record) {
              <app-info-row label="通信方式" [value]="record.device.moduleType | moduleType" />
              <app-info-row label="学校/小区/酒店" [value]="record.store.serviceObjectName" />
              <app-info-row label="营业点" [value]="record.store.name" />
              <app-default-price-row
                kind="shower"
                [query]="device.priced()"
                (open)="device.openPrice($event)"
              />
            } @else {
              <app-load-state [of]="device.record" />
            }
          </section>
        </app-bind-result>
      </main>
    </ion-content>
  `,
})
export class ShowerBindResultPage {
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  readonly virtualId = input('');

  protected readonly device = boundRecord(inject(ShowerService), {
    list: 'shower-price-detail',
    editor: 'shower-set-price',
  });

  ionViewWillEnter() {
    void this.device.load(this.virtualId());
  }

  protected openDevice() {
    const device = this.device.record.value()?.device;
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
