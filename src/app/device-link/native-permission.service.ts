import { Injectable } from '@angular/core';
import { permission, type PermissionAnswer, type PermissionKey } from '@native/permission';

const ALL: PermissionKey[] = [
  'bluetoothle',
  'bluetoothleOpen',
  'camera',
  'location',
  'locationService',
  'storage',
];

/** What the phone allows the app. */
@Injectable({ providedIn: 'root' })
export class NativePermissionService {
  /** Tells of each key, in the order asked, whether it is granted. Never fails: no answer is `errorCode` "-1". */
  async check(permissions = ALL): Promise<PermissionAnswer> {
    const none = { errorCode: '-1' };
    return permission.checkSelfPermissions({ permissions }).then(
      answer => answer ?? none,
      () => none,
    );
  }
}
