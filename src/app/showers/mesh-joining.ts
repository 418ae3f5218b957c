import { inject, signal } from '@angular/core';
import type { MeshInfo } from '@api/shower.records';
import { AppInfoService } from '@core/app-info.service';
import { ToastService } from '@core/toast.service';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import type { PhoneCheck } from '@device-link/mesh/mesh-wifi-error.component';
import { WifiMeshService } from '@device-link/mesh/wifi-mesh.service';

/** What the phone must allow. The device's own power comes first, as number 1. */
const CHECKS: PhoneCheck[] = [
  { id: '2.', desc: '打开蓝牙', name: 'bluetoothleOpen' },
  { id: '', desc: '打开App蓝牙权限 ', name: 'bluetoothle' },
  { id: '3.', desc: '打开定位 ', name: 'locationService' },
  { id: '', desc: '打开App定位权限 ', name: 'location' },
];
/** Older iPhones have no Bluetooth permission that could be given. */
const FIRST_IOS_WITH_PERMISSION = 13;
const RETRY_AFTER_MS = 1000;

/** How a shower's Wi-Fi module joins the network of its store. What hinders it is told by `app-mesh-sheet`. */
export function meshJoining() {
  const wifi = inject(WifiMeshService);
  const mesh = inject(MeshNetworkService);
  const appInfo = inject(AppInfoService);
  const toast = inject(ToastService);
  const checks = signal(CHECKS);
  const failing = signal(false);

  /** Whether the phone allows all of it; false also when it does not say. */
  const isAllowed = async () => {
    const answers = await wifi.checkPermission().catch(() => undefined);
    if (!answers) return false;
    const granted: Record<string, boolean | undefined> = Object.assign({}, ...answers);
    const { platform, osVersion } = await appInfo.getVersionNumber();
    const isOld = platform !== 'android' && parseInt(osVersion) < FIRST_IOS_WITH_PERMISSION;
    const needed = CHECKS.filter(({ name }) => !(isOld && name === 'bluetoothle'));
    checks.set(needed.map(row => ({ ...row, permission: granted[row.name] })));
    failing.set(checks().some(({ permission }) => permission === false));
    return !failing();
  };

  return {
    isAllowed,
    checks: checks.asReadonly(),
    failing,
    /** True once the module is in. */
    join: async (macAddress: string, network: MeshInfo) => {
      const { errorCode } = await mesh.join(macAddress, network);
      failing.set(errorCode !== '0');
      return errorCode === '0';
    },
    /** Comes before the next try. */
    pause: async () => {
      failing.set(false);
      toast.showToast('重试中...');
      await new Promise(resolve => setTimeout(resolve, RETRY_AFTER_MS));
      return true;
    },
  };
}

export type MeshJoining = ReturnType<typeof meshJoining>;
