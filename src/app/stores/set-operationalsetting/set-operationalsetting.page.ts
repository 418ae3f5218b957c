import { Component, computed, inject, input } from '@angular/core';
import { LogService } from '@core/log.service';
import { PermissionService } from '@core/permission.service';
import { IonContent, IonIcon, NavController } from '@ionic/angular';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';

addIcons({ chevronForward });

interface OperationalSettingItem {
  title: string;
  subTitle: string;
  routerUrl: string;
  /** The right that it takes to set it for showers. */
  showerPermission?: string;
  waterOnly?: boolean;
}

const LOCATION: OperationalSettingItem = {
  title: '批量修改营业点定位',
  subTitle: '消费者可通过地图搜索附近设备',
  routerUrl: 'bat-set-location',
};

const PASSWORD = { routerUrl: 'bat-set-password', showerPermission: 'showerDevicePasswordManage' };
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
  imports: [IonContent, IonIcon, NavHeaderComponent],
  template: `
    <app-nav-header title="运营设置" />
    <ion-content>
      <main class="page">
        @for (item of items(); track item.routerUrl) {
          <button type="button" class="card" (click)="open(item)">
            <span>
              <b>{{ item.title }}</b>
              <small>{{ item.subTitle }}</small>
            </span>
            <ion-icon class="icon is-minor" name="chevron-forward" />
          </button>
        }
      </main>
    </ion-content>
  `,
  styles: `
    .card {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--s12);
      padding-block: var(--s12);
    }
    b,
    small {
      display: block;
    }
    small {
      margin-block-start: var(--s4);
      color: var(--ink-2);
      font-size: var(--note);
    }
    .icon {
      color: var(--ink-3);
    }
  `,
})
export class SetOperationalsettingPage {
  private readonly permissions = inject(PermissionService);
  private readonly nav = inject(NavController);
  private readonly log = inject(LogService);

  /** "water" or "shower". */
  readonly type = input<string>();

  protected readonly items = computed(() => {
    const password = PASSWORDS[this.type() ?? ''];
    if (!password) return [];
    const all = [LOCATION, password, ...METERING];
    if (this.type() === 'water') return all;
    return all.filter(item => !item.waterOnly && this.permissions.checkPermission(item.showerPermission));
  });

  protected open({ title, routerUrl }: OperationalSettingItem) {
    const type = this.type();
    const [area, categoryType] = type === 'water' ? ['饮水', 3] : ['淋浴', '4_6'];
    this.log.franchiseeEvent('点击按钮', { name: `${area}-${title}` });
    this.nav.navigateForward(`/${routerUrl}`, { queryParams: { type, categoryType } });
  }
}
