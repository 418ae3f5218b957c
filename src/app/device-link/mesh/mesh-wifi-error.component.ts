import { Component, computed, inject, input, output } from '@angular/core';
import type { PermissionKey } from '@native/permission';
import { settings } from '@settings';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { JumpToSystemSettingService } from '../jump-to-system-setting.service';
import { LinkFailedComponent } from '../link-failed.component';

/** One thing that the phone must allow. */
export interface PhoneCheck {
  /** A label such as "2.", or nothing for a row that continues the one above. */
  id: string;
  desc: string;
  name: PermissionKey;
  /** Whether it is on; unknown until the phone was asked. */
  permission?: boolean;
}

const ENTER_PASSWORD = `③输入正确的管理员密码（出厂默认为${settings.factoryAdminPasswordText}），完成恢复出厂设置`;

const KEYPAD = {
  ready: '1.确保设备已通电，等待设备屏幕右上角显示“×”；',
  reset: [
    '①快速依次按下设备「1」+「滑动」按键，接着在3秒内按下「5」按键',
    '②等待屏幕出现“路由器密码重置”字样',
    ENTER_PASSWORD,
  ],
};
const WIFI_LAMP = {
  ready: '1.确保设备已通电，等待左上角“WIFI”灯闪烁；',
  reset: [
    '①依次快速按下设备【1】+滑动右侧【《 】+【5】按键',
    '②等待屏幕出现“—CODE05—”字样闪烁',
    ENTER_PASSWORD,
  ],
};

/** What to check when a shower did not join its mesh network. It only shows and asks; the screen around it acts. */
@Component({
  selector: 'app-mesh-wifi-error',
  imports: [LinkFailedComponent, NorvubuttonComponent],
  template: `
    <app-link-failed title="请核对信息" />
    <p>请依次检查，然后点击继续：</p>
    <ul>
      @if (device(); as device) {
        <li>{{ device.ready }}</li>
      }
      @for (check of permissionList(); track check.name) {
        <li class="line" [class.is-inner]="!check.id">
          <span>{{ check.id }}{{ check.desc }}</span>
          <span class="end" [class]="check.permission ? 'good' : 'alarm'">{{
            check.permission ? '已开启' : '未开启'
          }}</span>
          @if (!check.permission && (check.name === 'bluetoothle' || check.name === 'location')) {
            <button type="button" class="link" (click)="jump.jumpToSystem()">去设置</button>
          }
        </li>
      }
      <li>4.检查路由器名称，密码大小写输入正确；</li>
      <li>5.若仍无法成功，请按以下步骤恢复出厂设置:</li>
      @for (step of device()?.reset; track step) {
        <li class="hint is-inner">{{ step }}</li>
      }
    </ul>
    <app-norvubutton buttonText="重试" (clickFn)="onRestartMeshWifi.emit()" />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s12);
    }
    ul {
      display: grid;
      gap: var(--s8);
      margin: 0;
      padding: 0;
      list-style: none;
      color: var(--ink-2);
    }
    .line {
      min-block-size: 0;
    }
    .line > :not(:first-child) {
      flex: none;
    }
    .is-inner {
      padding-inline-start: var(--s12);
    }
  `,
})
export class MeshWifiErrorComponent {
  protected readonly jump = inject(JumpToSystemSettingService);

  readonly permissionList = input<PhoneCheck[]>([]);
  /** 2 a controller with a screen and keys, 3 to 6 one with a Wi-Fi lamp; any other has no texts of its own. */
  readonly deviceType = input<number>();
  // The screens' word for it.
  // eslint-disable-next-line @angular-eslint/no-output-on-prefix
  readonly onRestartMeshWifi = output<void>();

  protected readonly device = computed(() => {
    const type = Number(this.deviceType());
    if (type === 2) return KEYPAD;
    return type >= 3 && type <= 6 ? WIFI_LAMP : undefined;
  });
}
