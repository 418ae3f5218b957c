import { Component, computed, inject, input } from '@angular/core';
import { BoxService } from '@api/box.service';
import { renumber, replaceQrCode } from '@devices/detail/relabel';
import { washerDisuse } from '@devices/detail/washer-disuse';
import { WasherRecord } from '@devices/detail/washer-record';
import { IonContent } from '@ionic/angular';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { Status2NamePipe } from '@ui/pipes/device.pipes';
import { MsFormatPipe } from '@ui/pipes/time.pipes';
import { DeviceTypePipe } from '@ui/pipes/washer.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { createOutline } from 'ionicons/icons';

addIcons({ createOutline });

/** One washing box. It takes no commands from here. */
@Component({
  selector: 'app-norvubox-device-detail',
  imports: [
    DataBuriedPointDirective,
    DeviceTypePipe,
    IconComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    MsFormatPipe,
    NavHeaderComponent,
    Status2NamePipe,
    ToggleComponent,
  ],
  template: `
    <app-nav-header title="设备详情" />
    <ion-content>
      <main class="page">
        @if (!box() || record.detail.missed()) {
          <app-load-state [of]="record.detail" />
        }
        @if (box(); as box) {
          <section class="card summary">
            <h2>{{ box.deviceTypeId | deviceType }}</h2>
            <span class="status" [class]="'is-' + box.deviceStatus">{{
              box.deviceStatus | status2Name
            }}</span>
            <span class="end">
              持续<b>{{ box.duration | msFormat: 'm' }}</b
              >分钟
            </span>
          </section>

          <section class="card">
            <header class="section-title"><h2>基本信息</h2></header>
            <app-info-row label="设备类型" [value]="box.readableName" />
            <app-info-row
              label="设备ID"
              copy
              reported="Norvu盒子设备详情-复制设备ID"
              [value]="box.virtualId"
            />
            <app-info-row label="设备编号" [value]="box.no">
              <button
                type="button"
                slot="end"
                class="link"
                aria-label="修改设备编号"
                appDataBuriedPoint="Norvu盒子设备详情-修改设备编号"
                (click)="renumber()"
              >
                <app-icon class="icon" name="create-outline" />
              </button>
            </app-info-row>
            <app-info-row label="停用" [value]="isDisabled() ? '已停用' : '已启用'">
              @if (isDisabled() && box.remarks) {
                ({{ box.remarks }})
              }
              <app-toggle
                slot="end"
                appDataBuriedPoint="Norvu盒子设备详情-停用/启用"
                [value]="isDisabled()"
                (handleChange)="toggleDisuse()"
              />
            </app-info-row>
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
            <app-info-row
              label="用户二维码"
              copy
              reported="Norvu盒子设备详情-复制用户二维码"
              [value]="box.qrCode"
            >
              <button
                type="button"
                slot="end"
                class="link"
                aria-label="更换用户二维码"
                appDataBuriedPoint="Norvu盒子设备详情-修改用户二维码"
                (click)="replaceQrCode()"
              >
                <app-icon class="icon" name="create-outline" />
              </button>
            </app-info-row>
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

          <section class="card">
            <header class="section-title"><h2>营业点</h2></header>
            <app-info-row label="学校/小区/酒店" [value]="record.store()?.serviceObjectName" />
            <app-info-row label="营业点" [value]="record.store()?.name" />
          </section>
        }
      </main>
    </ion-content>
  `,
})
export class NorvuBoxDeviceDetailPage {
  private readonly client = inject(BoxService);

  /** The box's virtual id. */
  readonly deviceId = input.required<string>();

  protected readonly record = new WasherRecord(this.client);
  protected readonly box = this.record.device;
  protected readonly isDisabled = computed(() => this.box()?.status === '3');

  protected readonly toggleDisuse = washerDisuse(this.record, { placeholder: '可不填', maxLength: 20 });
  protected readonly renumber = renumber(this.record, {
    save: (deviceNo, { virtualId }) => this.client.modifyNo({ deviceId: virtualId, deviceNo }),
  });
  protected readonly replaceQrCode = replaceQrCode(this.record, {
    save: (qrCode, { virtualId }) => this.client.changeQrcodeReq({ deviceId: virtualId, qrCode }),
  });

  ionViewWillEnter() {
    this.record.load(this.deviceId());
  }
}
