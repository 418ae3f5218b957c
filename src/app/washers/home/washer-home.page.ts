/*
 * Puts together the home page of the washer area from parts shared with other areas. One
 * `AreaHome`, made with the washer client and overview, is handed to each of these parts, so they
 * all work on the same state. Permissions on the meters and on the bind button decide what an
 * operator gets to see.
 */
import { Component, inject } from '@angular/core';
import { WasherService } from '@api/washer.service';
import { LogService } from '@core/log.service';
import { AreaHome } from '@devices/area-home/area-home';
import { AreaHomeComponent } from '@devices/area-home/area-home.component';
import { marketingOf, pricesOf } from '@devices/area-home/common-entries';
import { CommonFunctionsComponent } from '@devices/area-home/common-functions.component';
import { DataMeterComponent } from '@devices/area-home/data-meter.component';
import { DevicesMeterComponent } from '@devices/area-home/devices-meter.component';
import { OrderMeterComponent } from '@devices/area-home/order-meter.component';
import { scanToOpen } from '@devices/scan-to-open';
import { tapNames } from '@devices/tap-names';
import { NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import type { MenuEntry } from '@ui/menu/menu-entry';
import { washerOverview } from '../washer-overview';

/** How the washers, dryers and shoe washers are doing, and the way to everything about them. */
@Component({
  selector: 'app-washer-home',
  imports: [
    AreaHomeComponent,
    CheckPermissionDirective,
    CommonFunctionsComponent,
    DataBuriedPointDirective,
    DataMeterComponent,
    DevicesMeterComponent,
    OrderMeterComponent,
  ],
  template: `
    <app-area-home title="洗烘" [home]="home">
      <app-data-meter
        appCheckPermission="washerStatisticsIncomeInfo/washerStatisticsFaultInfo"
        [home]="home"
        statistics="/washer-home/statistics"
      />
      <app-devices-meter appCheckPermission="washerDeviceInfo" [home]="home" list="/washer-home/device-list">
        <button
          type="button"
          class="btn is-quiet"
          appCheckPermission="washerDeviceBind"
          appDataBuriedPoint="洗烘首页-绑定设备"
          (click)="nav.navigateForward('/washer-home/bind-device')"
        >
          绑定设备
        </button>
        <button type="button" class="btn is-quiet" appDataBuriedPoint="洗烘首页-扫一扫" (click)="scan()">
          扫一扫
        </button>
      </app-devices-meter>
      <app-order-meter
        appCheckPermission="washerOrderInfo"
        [home]="home"
        orders="/washer-home/order"
        [complaints]="1"
        (complaintsOpened)="log.franchiseeEvent('点击按钮', { name: '洗烘首页-问题反馈' })"
      />
      <app-common-functions [home]="home" [entries]="functions" />
    </app-area-home>
  `,
})
export class WasherHomePage {
  /**
   * Must stay the first of these fields: `home` and `scan` take it while they are being set up.
   */
  private readonly client = inject(WasherService);

  /**
   * Protected and not private, like `nav`, because the template uses it, here to log that the
   * complaints were opened.
   */
  protected readonly log = inject(LogService);
  protected readonly nav = inject(NavController);

  /**
   * The prefix 洗烘首页 is the one the buttons in the template write out by hand, so taps from both
   * are reported under the same page name.
   */
  protected readonly home = new AreaHome(this.client, {
    deviceType: 'washer',
    overview: washerOverview(),
    reported: tapNames('洗烘首页', { 今日订单: '', 进行中订单: '', 今日退款单: '', 问题反馈: '' }),
  });

  /**
   * The first two come from builders shared between areas; the last is written out here and leads
   * to the same settings page as the entry in the device list.
   */
  protected readonly functions: MenuEntry[] = [
    pricesOf({ id: 1, type: 'washer' }),
    marketingOf({ showMarketing: 'hidden' }),
    { name: '运营设置', iconfont: 'icon-goupiaodangwei', route: ['washer-home', 'operationalsetting'] },
  ];

  /**
   * Names the permission that also guards the devices meter around the scan button; the device
   * list sets up its own scan without one.
   */
  protected readonly scan = scanToOpen(this.client, 'washer', 'washerDeviceInfo');
}
