import { Component, DestroyRef, effect, inject, input, signal } from '@angular/core';
import { AppInfoService } from '@core/app-info.service';
import { onAppStateChange } from '@native/app';
import type { PermissionKey } from '@native/permission';
import { BLE_PERMISSIONS } from '../ble-constants';
import type { BleConnectResult } from '../ble-operation';
import { JumpToSystemSettingService } from '../jump-to-system-setting.service';
import { LinkFailedComponent } from '../link-failed.component';
import { NativePermissionService } from '../native-permission.service';
import { BleOptToNamePipe } from './ble-opt-to-name.pipe';

const CHECKS: { text: string; key: PermissionKey }[] = [
  { text: '2.需要打开手机蓝牙开关', key: 'bluetoothleOpen' },
  { text: '3.需要打开手机蓝牙权限', key: 'bluetoothle' },
  { text: '4.需要打开手机定位开关', key: 'locationService' },
  { text: '5.需要打开手机定位权限', key: 'location' },
];

/** What to look at before the next try, with what the phone allows right now. */
@Component({
  selector: 'app-ble-connect-failed',
  imports: [BleOptToNamePipe, LinkFailedComponent],
  template: `
    @let verb = optionType() | bleOpt2name;
    @let isUnsure = failure()?.isUnanswered;
    <app-link-failed [title]="isUnsure ? '没有收到结果' : '设备' + verb + '失败'">
      @if (isUnsure) {
        <p>设备可能已经{{ verb }}成功，请确认结果后再试</p>
      }
      @if (failure()?.refusal; as refusal) {
        <p class="alarm">{{ refusal }}</p>
      }
    </app-link-failed>
    <section class="card">
      <div class="section-title">
        <h2>{{ isUnsure ? '' : verb + '失败，' }}请检查</h2>
      </div>
      <p class="row"><span>1.确保设备已通电，手机须靠近设备1米以内</span></p>
      @for (check of checks; track check.key) {
        <p class="row">
          <span>{{ check.text }}</span>
          <span class="line">
            @if (granted()[check.key]) {
              <span class="good">[已开启]</span>
            } @else {
              <span class="alarm">[未开启]</span>
              @if (offersSettings().includes(check.key)) {
                <button type="button" class="link" (click)="jump.jumpToSystem()">去设置</button>
              }
            }
          </span>
        </p>
      }
      <p class="row">
        <span>6.仍无法{{ verb }}，请重启蓝牙再试！</span>
      </p>
    </section>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s12);
    }
    .row > .line {
      min-block-size: 0;
    }
  `,
})
export class BleConnectFailedComponent {
  protected readonly jump = inject(JumpToSystemSettingService);
  private readonly permissions = inject(NativePermissionService);
  private readonly appInfo = inject(AppInfoService);

  readonly optionType = input<string>();
  readonly failure = input<BleConnectResult>();

  protected readonly checks = CHECKS;
  protected readonly granted = signal<Partial<Record<PermissionKey, boolean>>>({});
  protected readonly offersSettings = signal<PermissionKey[]>([]);

  constructor() {
    effect(() => {
      // A retry can fail before this view has made way for it.
      this.failure();
      void this.check();
    });
    // Back from the settings of the phone.
    const stopHearing = onAppStateChange(({ isActive }) => isActive && void this.check());
    inject(DestroyRef).onDestroy(stopHearing);
  }

  private async check() {
    const { data } = await this.permissions.check(BLE_PERMISSIONS);
    if (!data) return;
    const granted: Partial<Record<PermissionKey, boolean>> = Object.assign({}, ...data);
    this.granted.set(granted);
    this.offersSettings.set(granted.location ? [] : ['location']);
    // Only newer iOS has a Bluetooth permission that can be changed in the settings.
    const { platform, osVersion } = await this.appInfo.getVersionNumber();
    if (platform === 'ios' && parseInt(osVersion) >= 13 && !granted.bluetoothle) {
      this.offersSettings.update(keys => [...keys, 'bluetoothle']);
    }
  }
}
