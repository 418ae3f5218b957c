import { Component, inject } from '@angular/core';
import { BoxService } from '@api/box.service';
import { AreaHome } from '@devices/area-home/area-home';
import { AreaHomeComponent } from '@devices/area-home/area-home.component';
import { DataMeterComponent } from '@devices/area-home/data-meter.component';
import { DevicesMeterComponent } from '@devices/area-home/devices-meter.component';
import { OrderMeterComponent } from '@devices/area-home/order-meter.component';
import { scanToOpen } from '@devices/scan-to-open';
import { tapNames } from '@devices/tap-names';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';

/** How the washing boxes are doing. */
@Component({
  selector: 'app-norvu-box-home',
  imports: [
    AreaHomeComponent,
    DataBuriedPointDirective,
    DataMeterComponent,
    DevicesMeterComponent,
    OrderMeterComponent,
  ],
  template: `
    <app-area-home title="Norvu盒子" [home]="home">
      <app-data-meter [home]="home" statistics="/norvubox-home/statistics" />
      <app-devices-meter allReported="设备-全部设备" [home]="home" list="/norvubox-home/device-list">
        <button type="button" class="btn is-quiet" appDataBuriedPoint="Norvu盒子首页-扫一扫" (click)="scan()">
          扫一扫
        </button>
      </app-devices-meter>
      <app-order-meter [home]="home" orders="/norvubox-home/order-list" />
    </app-area-home>
  `,
})
export class NorvuBoxHomePage {
  private readonly client = inject(BoxService);

  protected readonly home = new AreaHome(this.client, {
    orders: ['今日订单', '进行中订单', '今日退款单'],
    reported: tapNames('Norvu盒子首页', {
      全部订单: '',
      今日订单: '',
      进行中订单: '',
      今日退款单: '',
      问题反馈: '',
    }),
  });

  protected readonly scan = scanToOpen(this.client, 'washing_box');
}
