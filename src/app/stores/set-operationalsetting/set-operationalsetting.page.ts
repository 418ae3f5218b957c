/*
 * Offers a menu of settings that are changed for many stores at once, for water devices or for
 * showers. The tables below hold the entries; the type from the route decides which of them make
 * up the menu, and for showers the operator's rights narrow it further. Choosing an entry logs the
 * click and then opens its page with the type and its category codes.
 */
import { Component, computed, inject, input } from '@angular/core';
import { LogService } from '@core/log.service';
import { PermissionService } from '@core/permission.service';
import { NavController } from '@ionic/angular';
import { type SettingEntry, SettingMenuComponent } from '@ui/menu/setting-menu.component';

interface OperationalSettingItem extends SettingEntry {
  /**
   * Without a leading slash, which open() adds.
   */
  routerUrl: string;
  /** The right that it takes to set it for showers. */
  showerPermission?: string;
  /**
   * Left out for showers, whatever the operator's rights.
   */
  waterOnly?: boolean;
}

const LOCATION: OperationalSettingItem = {
  title: '批量修改营业点定位',
  subTitle: '消费者可通过地图搜索附近设备',
  routerUrl: 'bat-set-location',
};

const PASSWORD = { routerUrl: 'bat-set-password', showerPermission: 'showerDevicePasswordManage' };
/**
 * The keys are also the types the page knows: for one that isn't here the menu stays empty.
 */
const PASSWORDS: Record<string, OperationalSettingItem> = {
  water: {
    ...PASSWORD,
    title: '批量修改触屏管理密码',
    subTitle: '搭载Norvu触控屏设备进入管理界面需要输入的密码',
  },
  shower: { ...PASSWORD, title: '批量修改管理密码', subTitle: '密码版水控设备进入管理界面需要输入的密码' },
};

const METERING: OperationalSettingItem[] = [
  {
    title: '批量修改脉冲当量',
    subTitle: '根据电子流量计厂家提供的参数进行填写，填错则计量误差较大',
    routerUrl: 'bat-set-pulseequivalent',
    showerPermission: 'showerDeviceWaterQuantity',
  },
  {
    title: '批量修改出水比率',
    subTitle: '可以通过调整出水比率来提高结算准确度，微调出水误差',
    routerUrl: 'bat-set-watereffuentratio',
    showerPermission: 'showerDeviceWaterQuantity',
  },
  {
    title: '批量修改转换系数',
    subTitle: '仅适用于按时长计费设备，用以微调出水速率',
    routerUrl: 'bat-set-conversionfactor',
    waterOnly: true,
  },
];

/** The settings of water devices or showers that are made for many stores at once. */
@Component({
  selector: 'app-set-operationalsetting',
  imports: [SettingMenuComponent],
  template: `<app-setting-menu [entries]="items()" (choose)="open($event)" />`,
})
export class SetOperationalsettingPage {
  private readonly permissions = inject(PermissionService);
  private readonly nav = inject(NavController);
  private readonly log = inject(LogService);

  /** "water" or "shower". */
  readonly type = input<string>();

  /**
   * The order of the array is the order of the menu. For "water" all five entries show without a
   * look at the rights; for "shower" the one marked waterOnly goes, which leaves at most four.
   */
  protected readonly items = computed(() => {
    const password = PASSWORDS[this.type() ?? ''];
    if (!password) return [];
    const all = [LOCATION, password, ...METERING];
    if (this.type() === 'water') return all;
    // LOCATION names no right, so for it checkPermission is called with undefined.
    return all.filter(item => !item.waterOnly && this.permissions.checkPermission(item.showerPermission));
  });

  protected open({ title, routerUrl }: OperationalSettingItem) {
    const type = this.type();
    // Everything but "water" is taken for a shower here. That holds because items() offers entries
    // for these two types alone.
    const [area, categoryType] = type === 'water' ? ['饮水', 3] : ['淋浴', '4_6'];
    this.log.franchiseeEvent('点击按钮', { name: `${area}-${title}` });
    this.nav.navigateForward(`/${routerUrl}`, { queryParams: { type, categoryType } });
  }
}
