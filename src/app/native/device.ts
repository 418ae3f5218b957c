import { Capacitor } from '@capacitor/core';
import { getAppVersion } from './app';
import { nativePlugin, settled } from './plugin';

/** The phone's system. A browser plays the phone it runs on: an iPhone there, an Android phone elsewhere. */
export const platform: 'ios' | 'android' =
  Capacitor.getPlatform() === 'ios' ||
  (Capacitor.getPlatform() === 'web' && /iPhone|iPad|iPod/.test(navigator.userAgent))
    ? 'ios'
    : 'android';

export interface DeviceInfo {
  platform: 'ios' | 'android';
  model: string;
  osVersion: string;
  /** Version of the installed app, not of its screens. */
  appVersion: string;
  manufacturer: string;
  uuid: string;
}

export interface NetworkStatus {
  /** "wifi", "cellular", "none" or "unknown". */
  connectionType: string;
  connected: boolean;
}

export interface DevicePlugin {
  getInfo(): Promise<{ model: string; osVersion: string; manufacturer: string }>;
  getId(): Promise<{ identifier: string }>;
}

export interface NetworkPlugin {
  getStatus(): Promise<NetworkStatus>;
}

const device = nativePlugin<DevicePlugin>('Device', () => import('./stand-ins/shell').then(it => it.device));
const network = nativePlugin<NetworkPlugin>('Network', () =>
  import('./stand-ins/shell').then(it => it.network),
);

/** What phone this is. Always answers; what the shell doesn't tell is an empty text. */
export async function getDeviceInfo(): Promise<DeviceInfo> {
  const [info, id, appVersion] = await Promise.all([
    settled(device.getInfo(), { model: '', osVersion: '', manufacturer: '' }),
    settled(device.getId(), { identifier: '' }),
    getAppVersion(),
  ]);
  const { model, osVersion, manufacturer } = info;
  return { platform, model, osVersion, manufacturer, appVersion, uuid: id.identifier };
}

/** How the phone is connected right now. Always answers; an unknown connection counts as connected. */
export function getNetworkStatus(): Promise<NetworkStatus> {
  return settled(network.getStatus(), { connectionType: 'unknown', connected: true });
}

/** Whether the operator wants the phone to save data. An iPhone doesn't tell. */
export function savesData(): boolean {
  return !!(navigator as Navigator & { connection?: { saveData?: boolean } }).connection?.saveData;
}
