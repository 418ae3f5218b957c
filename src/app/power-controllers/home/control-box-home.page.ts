/*
 * Puts the home of the power controllers together from blocks that the device areas share:
 * figures, devices, orders and common functions. One `AreaHome` is handed to each of these blocks,
 * so they work on the same state and don't each keep their own. The class itself mostly supplies
 * settings, and the template ties each block to a permission and to the pages it leads to.
 */
import { Component, inject } from '@angular/core';
import { ControlBoxService } from '@api/control-box.service';
import { AreaHome } from '@devices/area-home/area-home';
import { AreaHomeComponent } from '@devices/area-home/area-home.component';
import { marketingOf, pricesOf } from '@devices/area-home/common-entries';
import { CommonFunctionsComponent } from '@devices/area-home/common-functions.component';
import { DataMeterComponent } from '@devices/area-home/data-meter.component';
import { DevicesMeterComponent, type StatusTile } from '@devices/area-home/devices-meter.component';
import { OrderMeterComponent } from '@devices/area-home/order-meter.component';
import { scanToOpen } from '@devices/scan-to-open';
import { tapNames } from '@devices/tap-names';
import { NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import type { MenuEntry } from '@ui/menu/menu-entry';
import { controlBoxOverview } from '../control-box-overview';

/** How the power controllers are doing, and the way to everything about them. */
@Component({
  selector: 'app-control-box-home',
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
    <app-area-home title="电源控制器" [home]="home">
      <app-data-meter
        appCheckPermission="powerControllerStatisticsInfo"
        [home]="home"
        statistics="/control-box-home/statistics"
        linkReported="电源控制器首页-查看报表"
      />
      <app-devices-meter
        appCheckPermission="powerControllerDeviceInfo"
        allText="查看全部"
        allReported="设备-查看全部"
        colon=":"
        [uncounted]="0"
        [home]="home"
        [tiles]="tiles"
        list="/control-box-home/device-list"
      >
        <button
          type="button"
          class="btn is-quiet"
          appDataBuriedPoint="电源控制器首页-扫一扫"
          (click)="scan()"
        >
          扫一扫
        </button>
        <button
          type="button"
          class="btn is-quiet"
          appCheckPermission="powerControllerDeviceBind"
          appDataBuriedPoint="电源控制器首页-新增设备"
          (click)="nav.navigateForward('/control-box-home/bind-device')"
        >
          新增设备
        </button>
      </app-devices-meter>
      <app-order-meter
        appCheckPermission="powerControllerOrderInfo"
        allText="查看全部"
        allReported="订单-查看全部"
        [home]="home"
        orders="/control-box-home/order"
        [complaints]="2"
      />
      <app-common-functions
        appCheckPermission="priceInfo/marketingInfo"
        [home]="home"
        [entries]="functions"
      />
    </app-area-home>
  `,
})
export class ControlBoxHomePage {
  /**
   * Has to stand above `home` and `scan`, which take it while the fields are being set up.
   */
  private readonly client = inject(ControlBoxService);

  /**
   * Not private, because the template calls it to open the binding page.
   */
  protected readonly nav = inject(NavController);

  /**
   * The overview rules are kept in a file of their own because the statistics page begins with the
   * same figures, and the two should not drift apart. The name given to `tapNames` is the page's
   * name as it also stands in the template's reported taps.
   */
  protected readonly home = new AreaHome(this.client, {
    deviceType: 'power_controller',
    overview: controlBoxOverview,
    orders: [],
    reported: tapNames('电源控制器首页'),
  });

  /**
   * The tiles stand in another order than the tabs of the device list, so each carries its tab's
   * position there: the first tile, `disable`, belongs to tab 2, and the last, `all`, to tab 0.
   * `status` repeats the code of that same tab, so `tab` and `status` have to be changed together.
   */
  protected readonly tiles: StatusTile[] = [
    { badge: '停', color: 'var(--chart-5)', name: '停用', status: 'disable', tab: 2 },
    { badge: '空', color: 'var(--idle)', name: '正常', status: 'normal', tab: 1 },
    { badge: '长', color: 'var(--work)', name: '长久未用', status: 'longNoUse', tab: 3 },
    { badge: '全', color: 'var(--chart-6)', name: '全部', status: 'all', tab: 0 },
  ];

  /**
   * The template shows this block under a permission string that names both prices and marketing,
   * in line with the two entries here.
   */
  protected readonly functions: MenuEntry[] = [
    pricesOf({ id: 4, type: 'power_controller' }),
    marketingOf({ showMarketing: 'hidden' }),
  ];

  /**
   * Holds the function that `scanToOpen` returns. It is made once with the page, and each click on
   * the scan button calls it.
   */
  protected readonly scan = scanToOpen(this.client, 'power_controller');
}
