import { Component, inject, input } from '@angular/core';
import { BoxService } from '@api/box.service';
import { EventsBusService } from '@core/events-bus.service';
import { renumber, replaceQrCode } from '@devices/detail/relabel';
import { StoreCardComponent } from '@devices/detail/store-card.component';
import { washerDisuse } from '@devices/detail/washer-disuse';
import { WasherDisuseRowComponent } from '@devices/detail/washer-disuse-row.component';
import { WasherRecord } from '@devices/detail/washer-record';
import { WasherSummaryComponent } from '@devices/detail/washer-summary.component';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { Status2NamePipe } from '@ui/pipes/device.pipes';
import { PullComponent } from '@ui/pull/pull.component';
import { EditRowComponent } from '@ui/rows/edit-row.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** One washing box. It takes no commands from here. */
@Component({
  selector: 'app-norvubox-device-detail',
  imports: [
    EditRowComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    PullComponent,
    Status2NamePipe,
    StoreCardComponent,
    WasherDisuseRowComponent,
    WasherSummaryComponent,
  ],
  template: `
    <app-nav-header title="设备详情" />
    <ion-content>
      <app-pull [of]="record" />
      <main class="page">
        <app-load-state [of]="record.detail" />
        @if (box(); as box) {
          <app-washer-summary [washer]="box" />

          <section class="card">
            <header class="section-title"><h2>基本信息</h2></header>
            <app-info-row label="设备类型" [value]="box.readableName" />
            <app-info-row
              label="设备ID"
              copy
              reported="Norvu盒子设备详情-复制设备ID"
              [value]="box.virtualId"
            />
            <app-edit-row
              label="设备编号"
              action="修改设备编号"
              reported="Norvu盒子设备详情-修改设备编号"
              [value]="box.no"
              (edit)="renumber()"
            />
            <app-washer-disuse-row
              reported="Norvu盒子设备详情-停用/启用"
              [washer]="box"
              (switched)="toggleDisuse()"
            />
          </section>

          <section class="card">
            <header class="section-title"><h2>设备状态</h2></header>
            <app-info-row label="设备状态">
              @if (box.deviceStatus === 'fault') {
                <b class="alarm">{{ box.errorCode }}故障</b>
              } @else {
                {{ box.deviceStatus | status2Name }}
              }
            </app-info-row>
          </section>

          <section class="card">
            <header class="section-title"><h2>二维码</h2></header>
            <app-edit-row
              label="用户二维码"
              action="更换用户二维码"
              reported="Norvu盒子设备详情-修改用户二维码"
              copyReported="Norvu盒子设备详情-复制用户二维码"
              [value]="box.qrCode"
              (edit)="replaceQrCode()"
            />
            <app-info-row
              label="设备二维码"
              copy
              reported="Norvu盒子设备详情-复制设备二维码"
              [value]="box.sn"
            />
          </section>

          <section class="card">
            <header class="section-title"><h2>通信卡</h2></header>
            <app-info-row label="通信方式" value="蓝牙" />
          </section>

          <app-store-card subjectLabel="学校/小区/酒店" [store]="record.store()" />
        }
      </main>
    </ion-content>
  `,
})
export class NorvuBoxDeviceDetailPage {
  private readonly client = inject(BoxService);
  private readonly events = inject(EventsBusService);

  /** The box's virtual id. */
  readonly deviceId = input.required<string>();

  protected readonly record = new WasherRecord(this.client);
  protected readonly box = this.record.device;

  private readonly renewList = () => this.events.$emit('norvuboxDeviceListRefresh');

  protected readonly toggleDisuse = washerDisuse(this.record, {
    placeholder: '可不填',
    maxLength: 20,
    changed: this.renewList,
  });
  protected readonly renumber = renumber(this.record, {
    save: (deviceNo, { virtualId }) => this.client.modifyNo({ deviceId: virtualId, deviceNo }),
    changed: this.renewList,
  });
  protected readonly replaceQrCode = replaceQrCode(this.record, {
    save: (qrCode, { virtualId }) => this.client.modifyQrCode({ deviceId: virtualId, qrCode }),
  });

  ionViewWillEnter() {
    this.record.load(this.deviceId());
  }
}
