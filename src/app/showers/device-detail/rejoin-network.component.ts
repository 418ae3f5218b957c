import { Component, computed, inject, input, signal } from '@angular/core';
import type { Shower } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import { EventsBusService } from '@core/events-bus.service';
import type { DeviceRecord } from '@devices/detail/device-record';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import { settings } from '@settings';
import { command } from '@ui/flow/command';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { meshJoining } from '../mesh-joining';
import { MeshSheetComponent } from '../mesh-sheet.component';
import { FIRST_WITH_KEYS } from './shower-controls';

/** The first controllers carry the address of their module at the end of their code. */
export function moduleAddress({ deviceTypeId, sn, macAddr }: Shower) {
  return deviceTypeId === 1 ? sn.slice(-12) : (macAddr ?? '');
}

/** Lets a shower that has dropped out join the network of its store again: what to prepare, the attempt, what failed. */
@Component({
  selector: 'app-rejoin-network',
  imports: [AlertCustomedComponent, MeshSheetComponent],
  template: `
    <app-alert-customed
      title="注意事项"
      confirmText="确保完成，开始配网"
      [isShow]="asking()"
      (closeAlertFn)="asking.set(false)"
      (handleConfirmFn)="begin()"
    >
      <p>1、确保设备已通电，设备在3米以内</p>
      @if (resetHelp(); as help) {
        <p>{{ help }}</p>
      }
      <p>3、确保手机蓝牙打开，若连接有问题请断开蓝牙再重试</p>
    </app-alert-customed>
    <app-mesh-sheet [joining]="joining" [deviceType]="generation()" (retry)="start('again')" />
  `,
})
export class RejoinNetworkComponent {
  private readonly client = inject(ShowerService);
  private readonly mesh = inject(MeshNetworkService);
  private readonly events = inject(EventsBusService);

  readonly record = input.required<DeviceRecord<Shower>>();

  protected readonly asking = signal(false);
  protected readonly generation = computed(() => this.record().device()?.subDeviceType);
  protected readonly resetHelp = computed(() => {
    const password = settings.factoryAdminPasswordText;
    const generation = this.generation() ?? 0;
    if (generation === FIRST_WITH_KEYS) {
      return `2、快速依次按下设备「1」+「滑动」按键，接着在3秒内按下「5」按键，设备屏幕出现“路由器密码重置”字样，输入正确管理密码 (默认${password})，完成重置`;
    }
    return generation >= 3 && generation <= 6
      ? `2、依次快速按下设备【1】+滑动右侧【《 】+【5】按键,等待屏幕出现“—CODE05—”字样闪烁,输入正确管理密码，默认${password}，完成恢复出厂设置`
      : '';
  });

  protected readonly joining = meshJoining();
  protected readonly start = command(async (again: 'again' | void, given) => {
    if (again) await given(this.joining.pause());
    await given(this.joining.isAllowed());
    const shower = this.record().device()!;
    return {
      busy: '配网中,请稍后...',
      send: async () => {
        const network = await given(this.client.getMeshInfo({ storeId: shower.storeId }));
        await given(this.joining.join(moduleAddress(shower), network));
        void this.mesh.stopConnectMeshBleDevice();
        return { code: 0 };
      },
      changed: () => this.events.$emit('showerDeviceListRefresh'),
      said: () => '配网成功',
      reload: () => this.record().reload(),
    };
  });

  ask() {
    this.asking.set(true);
  }

  protected begin() {
    this.asking.set(false);
    void this.start();
  }
}
