import { DestroyRef, inject, signal } from '@angular/core';
import type { Id } from '@api/values';
import { AppInfoService } from '@core/app-info.service';
import { ToastService } from '@core/toast.service';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import type { PhoneCheck } from '@device-link/mesh/mesh-wifi-error.component';
import { WifiMeshService } from '@device-link/mesh/wifi-mesh.service';
import { ownLoading } from '@ui/flow/own-loading';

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

/** One attempt, for the steps of a page. After `isOver` nothing more may happen. */
export interface Attempt {
  isOver: () => boolean;
  /** Says where it stands. */
  say: (stage: string) => void;
  /**
   * Lets a module into the network of a store; false when it is not in, and the operator knows. No address means that the
   * platform has refused to tell it.
   */
  join: (storeId: Id, findAddress: () => Promise<string | undefined>) => Promise<boolean>;
}

/**
 * How a shower's Wi-Fi module joins the network of its store. `start` looks whether the phone allows it, then asks
 * `begin` for the steps: nothing when there is something to correct first. What is missing, `app-mesh-sheet` tells, and
 * its "重试" starts everything again. A page that is left calls `stop`.
 */
export function meshJoining(begin: () => ((attempt: Attempt) => Promise<unknown>) | undefined) {
  const wifi = inject(WifiMeshService);
  const mesh = inject(MeshNetworkService);
  const appInfo = inject(AppInfoService);
  const toast = inject(ToastService);
  const loading = ownLoading();
  const checks = signal(CHECKS);
  const failing = signal(false);
  let current: object | undefined;
  let later: ReturnType<typeof setTimeout> | undefined;

  /** Whether the phone allows all of it; undefined when it does not say. */
  const isAllowed = async () => {
    const answers = await wifi.checkPermission().catch(() => undefined);
    if (!answers) return undefined;
    const granted: Record<string, boolean | undefined> = Object.assign({}, ...answers);
    const { platform, osVersion } = await appInfo.getVersionNumber();
    const isOld = platform !== 'android' && parseInt(osVersion) < FIRST_IOS_WITH_PERMISSION;
    checks.update(rows =>
      rows
        .filter(({ name }) => !(isOld && name === 'bluetoothle'))
        .map(row => ({ ...row, permission: granted[row.name] })),
    );
    return checks().every(({ permission }) => permission !== false);
  };

  const start = async () => {
    if (current) return;
    const mine = (current = {});
    const isOver = () => current !== mine;
    const say = (stage: string) => {
      if (!isOver()) void loading.show(`配网中,请稍后...${stage && ` ${stage}`}`);
    };

    const join: Attempt['join'] = async (storeId, findAddress) => {
      const settings = await wifi.getMeshInfo({ storeId }).catch(() => undefined);
      const macAddress = isOver() ? undefined : await findAddress();
      if (isOver() || macAddress === undefined || settings?.code !== 0) return false;
      if (!settings.data?.routerSSID) {
        toast.showToast('该营业点尚未选择路由器，请先到营业点中设置');
        return false;
      }
      say('设备正在加入网络');
      // Without an address, any module in the room could answer.
      const { errorCode } = macAddress ? await mesh.join(macAddress, settings.data) : { errorCode: '-1' };
      if (isOver()) return false;
      if (errorCode !== '0') failing.set(true);
      return errorCode === '0';
    };

    try {
      const allowed = await isAllowed();
      if (isOver()) return;
      if (allowed === false) failing.set(true);
      const steps = allowed ? begin() : undefined;
      if (!steps) return;
      say('');
      await steps({ isOver, say, join });
      if (!isOver()) void mesh.stopConnectMeshBleDevice();
    } finally {
      if (!isOver()) {
        current = undefined;
        loading.hide();
      }
    }
  };

  const retry = () => {
    failing.set(false);
    toast.showToast('重试中...');
    clearTimeout(later);
    later = setTimeout(() => void start(), RETRY_AFTER_MS);
  };

  const stop = () => {
    clearTimeout(later);
    current = undefined;
    loading.hide();
    void mesh.stopConnectMeshBleDevice();
  };
  inject(DestroyRef).onDestroy(() => clearTimeout(later));

  return { start, stop, retry, checks: checks.asReadonly(), failing };
}

export type MeshJoining = ReturnType<typeof meshJoining>;
