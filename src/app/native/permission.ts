import { nativePlugin } from './plugin';

/**
 * What the app may need of the phone: `bluetoothle` and `location` are the app's right to use them,
 * `bluetoothleOpen` and `locationService` whether they are switched on at all.
 */
export type PermissionKey =
  'bluetoothle' | 'bluetoothleOpen' | 'camera' | 'location' | 'locationService' | 'storage';

export interface PermissionAnswer {
  errorCode: string;
  /** One record for each key, in the order asked: `{ location: true }`. */
  data?: Partial<Record<PermissionKey, boolean>>[];
}

export interface PermissionPlugin {
  checkSelfPermissions(options: { permissions: PermissionKey[] }): Promise<PermissionAnswer>;
  /** Opens the app's own page in the settings of the phone. */
  jumpToSystemSetting(options: { permission: 'appDetail' }): Promise<unknown>;
}

export const permission = nativePlugin<PermissionPlugin>('ZelmorPermissionPlugin', () =>
  import('./stand-ins/permission').then(it => it.permission),
);
