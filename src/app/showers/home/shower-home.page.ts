import { Component, inject } from '@angular/core';
import { ShowerService } from '@api/shower.service';
import { withData } from '@core/request.service';
import { AreaHome, type AreaHomeSource } from '@devices/area-home/area-home';
import { AreaHomeComponent } from '@devices/area-home/area-home.component';
import { marketingOf, pricesOf, settingsOf } from '@devices/area-home/common-entries';
import { CommonFunctionsComponent } from '@devices/area-home/common-functions.component';
import { DataMeterComponent } from '@devices/area-home/data-meter.component';
import { DevicesMeterComponent, type StatusTile } from '@devices/area-home/devices-meter.component';
import { OrderMeterComponent } from '@devices/area-home/order-meter.component';
import { TicketIncomeComponent } from '@devices/area-home/ticket-income.component';
import { scanToOpen } from '@devices/scan-to-open';
import { tapNames } from '@devices/tap-names';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import type { MenuEntry } from '@ui/menu/menu-entry';
import { showerOverview } from '../shower-overview';
import { startBinding } from '../start-binding';

/** Today's amount has no place here, also before the answer: a line that goes then would move all below it. */
const isShown = ({ tag }: { tag: string }) => tag !== 'incomeToday';

/** How the showers are doing, and the way to everything about them. */
@Component({
  selector: 'app-shower-home',
  imports: [
    AreaHomeComponent,
    CheckPermissionDirective,
    CommonFunctionsComponent,
    DataBuriedPointDirective,
    DataMeterComponent,
    DevicesMeterComponent,
    OrderMeterComponent,
    TicketIncomeComponent,
  ],
  template: `
    <app-area-home title="淋浴" [home]="home">
      <app-data-meter
        appCheckPermission="showerStatisticsInfo"
        linkReported="淋浴首页-查看报表"
        [home]="home"
        statistics="/shower-home/statistics"
      >
        <app-ticket-income reported="淋浴首页-查询店铺小票充值收入" />
      </app-data-meter>
      <app-devices-meter
        appCheckPermission="showerDeviceInfo"
        [home]="home"
        [tiles]="tiles"
        list="/shower-home/device-list"
      >
        <button
          type="button"
          class="btn is-quiet"
          appCheckPermission="showerDeviceBind"
          appDataBuriedPoint="淋浴首页-绑定设备"
          (click)="bind()"
        >
          绑定设备
        </button>
        <button type="button" class="btn is-quiet" appDataBuriedPoint="淋浴首页-扫一扫" (click)="scan()">
          扫一扫
        </button>
      </app-devices-meter>
      <app-order-meter
        appCheckPermission="showerOrderInfo"
        [home]="home"
        orders="/shower-home/order-list"
        [complaints]="4"
      />
      <app-common-functions [home]="home" [entries]="functions" />
    </app-area-home>
  `,
})
export class ShowerHomePage {
  private readonly client = inject(ShowerService);

  private readonly source: AreaHomeSource = {
    getStatisticsOverview: query =>
      this.client
        .getStatisticsOverview(query)
        .pipe(withData(data => data && { tags: (data.tags ?? []).filter(isShown) })),
    getAllOrdersCount: query => this.client.getAllOrdersCount(query),
    deviceTabList: query => this.client.deviceTabList(query),
  };

  protected readonly home = new AreaHome(this.source, {
    overview: { ...showerOverview, expected: showerOverview.expected.filter(isShown) },
    reported: tapNames('淋浴首页'),
  });

  protected readonly tiles: StatusTile[] = [
    { badge: '占', color: 'var(--work)', name: '占用', status: 'work', tab: 1 },
    { badge: '空', color: 'var(--idle)', name: '空闲', status: 'idle', tab: 2 },
    { badge: '停', color: 'var(--chart-5)', name: '停用', status: 'disable', tab: 4 },
    { badge: '故', color: 'var(--fault)', name: '故障', status: 'fault', tab: 3 },
    { badge: '全', color: 'var(--accent-tint)', name: '全部', status: 'all', tab: 0 },
  ];

  protected readonly functions: MenuEntry[] = [
    pricesOf({ id: 3, type: 'shower' }),
    marketingOf({ id: 3, type: 'shower' }),
    settingsOf({ type: 'shower' }),
    {
      name: '路由器管理',
      iconfont: 'icon-luyouqiguanli',
      route: ['shower-home', 'router-list'],
      permission: 'routerManage',
    },
  ];

  protected readonly bind = startBinding();
  protected readonly scan = scanToOpen(this.client, 'shower');
}
