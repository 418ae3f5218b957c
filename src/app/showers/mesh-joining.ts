import { DestroyRef, inject, signal } from '@angular/core';
import type { Id } from '@api/values';
import { AppInfoService } from '@core/app-info.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import type { PhoneCheck } from '@device-link/mesh/mesh-wifi-error.component';
import { WifiMeshService } from '@device-link/mesh/wifi-mesh.service';
import { onAppStateChange } from '@native/app';
import { command, type CommandSteps } from '@ui/flow/command';
import { firstValueFrom, of } from 'rxjs';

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

/** How one shower joins, and what follows. */
interface Joining<Data> extends Omit<CommandSteps<Data>, 'ask' | 'busy' | 'send'> {
  /** The store whose network it joins. */
  storeId: Id;
  /** Has to succeed before anything is done. */
  check?: Reply;
  /** The address of its module; none means that the platform has refused to tell it. */
  findAddress: () => Promise<string | undefined>;
  /** Goes out once the module is in. */
  then?: Reply<Data>;
}

/**
 * How a shower's Wi-Fi module joins the network of its store. `start` looks whether the phone allows it, then asks `plan`
 * for the shower: a text says what there is to correct first. What is missing, `app-mesh-sheet` tells, and its "重试"
 * starts everything again.
 */
export function meshJoining<Data>(plan: () => Joining<Data> | string | undefined) {
  const wifi = inject(WifiMeshService);
  const mesh = inject(MeshNetworkService);
  const appInfo = inject(AppInfoService);
  const toast = inject(ToastService);
  const screen = inject(DestroyRef);
  const left = new Promise<false>(resolve => screen.onDestroy(() => resolve(false)));
  const checks = signal(CHECKS);
  const failing = signal(false);

  /** Shows what the phone allows; false when it does not say. */
  const look = async () => {
    const answers = await wifi.checkPermission().catch(() => undefined);
    if (!answers) return false;
    const granted: Record<string, boolean | undefined> = Object.assign({}, ...answers);
    const { platform, osVersion } = await appInfo.getVersionNumber();
    const isOld = platform !== 'android' && parseInt(osVersion) < FIRST_IOS_WITH_PERMISSION;
    checks.update(rows =>
      rows
        .filter(({ name }) => !(isOld && name === 'bluetoothle'))
        .map(row => ({ ...row, permission: granted[row.name] })),
    );
    return true;
  };
  // Whoever comes back from the settings has changed something there.
  screen.onDestroy(onAppStateChange(({ isActive }) => isActive && failing() && void look()));

  /** Whether the phone allows all of it; false also when it does not say. */
  const isAllowed = async () => {
    if (!(await look())) return false;
    failing.set(checks().some(({ permission }) => permission === false));
    return !failing();
  };

  /** True once the module is in; otherwise the operator knows why it is not. */
  const join = async ({ storeId, check, findAddress }: Joining<Data>) => {
    if (check && !(await succeeds(check))) return false;
    const settings = await wifi.getMeshInfo({ storeId }).catch(() => undefined);
    const macAddress = screen.destroyed ? undefined : await findAddress();
    if (screen.destroyed || macAddress === undefined || settings?.code !== 0) return false;
    if (!settings.data?.routerSSID) {
      toast.showToast('该营业点尚未选择路由器，请先到营业点中设置');
      return false;
    }
    // Without an address, any module in the room could answer.
    const { errorCode } = macAddress ? await mesh.join(macAddress, settings.data) : { errorCode: '-1' };
    if (errorCode !== '0') failing.set(true);
    return errorCode === '0' && !screen.destroyed;
  };

  const start = command<'again' | void, Data>(async (again, given) => {
    if (again) await given(new Promise(resolve => setTimeout(() => resolve(true), RETRY_AFTER_MS)));
    await given(isAllowed());
    const joining = plan();
    if (!joining || typeof joining === 'string') return joining;
    const { then = of({ code: 0 }) } = joining;
    return {
      ...joining,
      busy: '配网中,请稍后...',
      send: async () => {
        if (!(await Promise.race([join(joining), left]))) return { code: -1 };
        return firstValueFrom(then).finally(release);
      },
    };
  });

  const retry = () => {
    failing.set(false);
    toast.showToast('重试中...');
    void start('again');
  };

  // Whoever leaves ends the attempt, and what comes of it later is no affair of the next one.
  const release = () => screen.destroyed || void mesh.stopConnectMeshBleDevice();
  screen.onDestroy(() => start.running() && void mesh.stopConnectMeshBleDevice());

  return { start, retry, checks: checks.asReadonly(), failing };
}

export type MeshJoining = Omit<ReturnType<typeof meshJoining>, 'start'>;

const succeeds = (reply: Reply) =>
  firstValueFrom(reply).then(
    ({ code }) => code === 0,
    () => false,
  );
