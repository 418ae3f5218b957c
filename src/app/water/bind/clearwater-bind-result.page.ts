import { Component, inject, input, OnInit } from '@angular/core';
import { WaterService } from '@api/water.service';
import { ToastService } from '@core/toast.service';
import { BindResultComponent } from '@devices/bind/bind-result.component';
import { DefaultPriceRowComponent } from '@devices/bind/default-price-row.component';
import { boundRecord } from '@devices/bind/bound-record';
import { DeviceOpenerService } from '@devices/device-opener.service';
import { IonContent, NavController } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';
import { AlertService } from '@ui/popups/alert.service';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** The drinking-water device that has just been bound, and whether customers can already pay for it. */
@Component({
  selector: 'app-clearwater-bind-result',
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
      title="绑定饮水设备"
      [showRightBtn]="true"
      rightBtnText="首页"
      (handleRightBtn)="openHome()"
    />
    <ion-content>
      <main class="page">
        <app-bind-result
          nextText="绑定下一台"
          nextPermission="waterDeviceBind"
          openPermission="waterDeviceInfo"
          (next)="bindNext()"
          (open)="openDevice()"
        >
          <section class="card">
            <header class="section-title"><h2>设备信息</h2></header>
            @if (device.record.value(); as record) {
              <app-info-row label="设备类型" [value]="record.device.machineType" />
              <app-info-row label="通信方式" [value]="record.device.moduleType | moduleType" />
              <app-info-row label="学校/小区/酒店" [value]="record.store.serviceObjectName" />
              <app-info-row label="营业点" [value]="record.store.name" />
              <app-default-price-row
                kind="water"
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
export class ClearwaterBindResultPage implements OnInit {
  private readonly opener = inject(DeviceOpenerService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  readonly virtualId = input('');
  /** What the platform wants the operator to know about the device. */
  readonly bindMsg = input('');

  protected readonly device = boundRecord(inject(WaterService), {
    list: 'clearwater-price-detail',
    editor: 'water-special-price',
  });

  ngOnInit() {
    if (this.bindMsg()) void this.alert.commonAlert('温馨提示', this.bindMsg(), true, '我知道了');
  }

  ionViewWillEnter() {
    void this.device.load(this.virtualId());
  }

  protected openDevice() {
    const device = this.device.record.value()?.device;
    if (!device) return;
    if (device.isRemoved !== 0) return void this.toast.showToast('当前设备已解绑！');
    this.opener.waterDetail({ virtualId: this.virtualId(), brandId: device.brandId });
  }

  protected bindNext() {
    this.nav.navigateForward('/clearwater-home/bind-devices', { replaceUrl: true });
  }

  protected openHome() {
    this.nav.navigateBack('/clearwater-home');
  }
}
