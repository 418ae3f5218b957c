/*
 * Offers a menu of batch settings, cut down to those the permission check lets through. Choosing
 * an entry logs the tap and then opens its route, with the title and washer type as query
 * parameters. A new setting needs only an entry in the table, as long as its route exists.
 */
import { Component, computed, inject } from '@angular/core';
import { LogService } from '@core/log.service';
import { PermissionService } from '@core/permission.service';
import { NavController } from '@ionic/angular';
import { type SettingEntry, SettingMenuComponent } from '@ui/menu/setting-menu.component';

interface OperationalSetting extends SettingEntry {
  /**
   * Not unique: two entries share the program page and differ only in the type they pass, 9 or 1.
   */
  routerUrl: string;
  /** The washer type whose programs are set; "0" when it is about all of them. */
  deviceTypeId: string;
  permission?: string;
}

/**
 * Filtering keeps this order, so the menu receives the entries as they are listed here.
 */
const SETTINGS: OperationalSetting[] = [
  {
    title: '批量修改营业点定位',
    subTitle: '消费者可通过地图搜索附近设备',
    routerUrl: '/bat-set-location',
    deviceTypeId: '0',
  },
  {
    title: '批量开/关筒自洁程序',
    subTitle: '适用于所有洗衣机，开启后消费者可以使用筒自洁服务',
    routerUrl: '/washer-home/bat-selfclean',
    deviceTypeId: '0',
    permission: 'washerStoreSelfCleanEnable',
  },
  {
    title: '批量开/关预约功能',
    subTitle: '开启后消费者可以远程预约洗衣机，无须扫码才可使用',
    routerUrl: '/washer-home/bat-reserve',
    deviceTypeId: '0',
    permission: 'washerStoreReservationEnable',
  },
  {
    title: '批量设置KZQ波轮机程序',
    subTitle: '自定义程序洗涤水量、洗涤时间、漂洗次数、脱水时间等参数',
    routerUrl: '/washer-home/bat-kzq',
    deviceTypeId: '0',
  },
  {
    title: '批量设置10kg滚筒机程序',
    subTitle: '自定义程序洗涤水量、洗涤时间、漂洗次数、脱水时间等参数',
    routerUrl: '/washer-home/bat-params',
    deviceTypeId: '9',
  },
  {
    title: '批量设置8kg波轮机程序',
    subTitle: '自定义程序洗涤水量、洗涤时间、漂洗次数等参数',
    routerUrl: '/washer-home/bat-params',
    deviceTypeId: '1',
  },
];

/** What can be set for the washers of many stores at once. */
@Component({
  selector: 'app-washer-operationalsetting',
  imports: [SettingMenuComponent],
  template: `<app-setting-menu [entries]="settings()" (choose)="open($event)" />`,
})
export class WasherOperationalsettingPage {
  private readonly permissions = inject(PermissionService);
  private readonly nav = inject(NavController);
  private readonly log = inject(LogService);

  /**
   * An entry without a permission is still checked, with undefined, so whether it appears rests on
   * the service's answer to that.
   */
  protected readonly settings = computed(() =>
    SETTINGS.filter(({ permission }) => this.permissions.checkPermission(permission)),
  );

  protected open({ title, deviceTypeId, routerUrl }: OperationalSetting) {
    this.log.franchiseeEvent('点击按钮', { name: `洗烘运营设置-${title}` });
    // The program page has inputs with these same two names, so renaming a parameter here means
    // renaming it there.
    this.nav.navigateForward(routerUrl, { queryParams: { title, deviceTypeId } });
  }
}
