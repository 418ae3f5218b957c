/*
 * Offers a menu of settings that are changed for many drinking-water devices at once, and opens
 * the page behind the chosen entry. The fixed list is cut down to what the permission service lets
 * through, the menu component shows the rest, and it hands the chosen entry back to `open`, which
 * navigates to its `routerUrl`.
 */
import { Component, inject } from '@angular/core';
import { PermissionService } from '@core/permission.service';
import { NavController } from '@ionic/angular';
import { type SettingEntry, SettingMenuComponent } from '@ui/menu/setting-menu.component';

interface Setting extends SettingEntry {
  routerUrl: string;
  /**
   * An entry without one is still put to `checkPermission`, with undefined, so the answer to that
   * call decides whether it shows.
   */
  permission?: string;
}

const MEASURES = 'waterDeviceWaterQuantity';
const SETTINGS: Setting[] = [
  {
    title: '批量修改营业点定位',
    subTitle: '消费者可通过地图搜索附近设备',
    routerUrl: '/bat-set-location',
  },
  {
    title: '批量修改触屏管理密码',
    subTitle: '搭载Norvu触控屏设备进入管理界面需要输入的密码',
    routerUrl: '/bat-set-password',
  },
  {
    title: '批量修改脉冲当量',
    subTitle: '根据电子流量计厂家提供的参数进行填写，填错则计量误差较大',
    routerUrl: '/bat-set-pulseequivalent',
    permission: MEASURES,
  },
  {
    title: '批量修改出水比率',
    subTitle: '可以通过调整出水比率来提高结算准确度，微调出水误差',
    routerUrl: '/bat-set-watereffuentratio',
    permission: MEASURES,
  },
  {
    title: '批量修改转换系数',
    subTitle: '仅适用于按时长计费设备，用以微调出水速率',
    routerUrl: '/bat-set-conversionfactor',
    permission: MEASURES,
  },
];

/** What can be set for the drinking-water devices of many stores at once. */
@Component({
  selector: 'app-clearwater-operationalsetting',
  imports: [SettingMenuComponent],
  template: `<app-setting-menu [entries]="settings" (choose)="open($event)" />`,
})
export class ClearwaterOperationalsettingPage {
  private readonly nav = inject(NavController);
  private readonly permissions = inject(PermissionService);

  /**
   * Worked out once, as the page is created; a permission that changes later does not alter the
   * menu of a page that already exists.
   */
  protected readonly settings = SETTINGS.filter(({ permission }) =>
    this.permissions.checkPermission(permission),
  );

  protected open({ routerUrl }: Setting) {
    // The place of a store is the same for all that stands there.
    const queryParams = routerUrl === '/bat-set-location' ? {} : { type: 'water', categoryType: 3 };
    // '/bat-set-password', for example, gets `type=water` and `categoryType=3`, while the location
    // page gets no parameters.
    this.nav.navigateForward(routerUrl, { queryParams });
  }
}
