import { inject, Injectable } from '@angular/core';
import { bluetooth, type BluetoothDevice } from '@native/bluetooth';
import { platform } from '@native/device';
import type { PermissionAnswer, PermissionKey } from '@native/permission';
import { settled } from '@native/plugin';
import { BleRun } from '../ble-run';
import { BleService } from '../ble.service';
import { NativePermissionService } from '../native-permission.service';

/** The order in which the checklists of the mesh screens show them. */
const NEEDED: PermissionKey[] = ['bluetoothleOpen', 'bluetoothle', 'locationService', 'location'];

/** A Wi-Fi module within reach; its address has lower-case digits. */
export type MeshModule = BluetoothDevice & { macAddress: string };

/** What comes before and after a Wi-Fi module joins its network. */
@Injectable({ providedIn: 'root' })
export class WifiMeshService {
  private readonly permissions = inject(NativePermissionService);
  private readonly ble = inject(BleService);

  /** One record for each of `bluetoothleOpen`, `bluetoothle`, `locationService` and `location`: `{ location: true }`. */
  async checkPermission(): Promise<NonNullable<PermissionAnswer['data']>> {
    const answer = await this.permissions.check(NEEDED);
    if (answer.errorCode !== '0' || !answer.data) throw answer;
    return answer.data;
  }

  /** Looks for five seconds for the modules with this serial number; gives an empty list when there is none. */
  async getWifiMacAddress(meshSN: string): Promise<MeshModule[]> {
    try {
      const modules = await this.ble.discover('QIRON', new BleRun());
      return modules
        .filter(module => serialOf(module).toUpperCase() === meshSN.toUpperCase())
        .map(module => ({ ...module, macAddress: addressOf(module) }));
    } finally {
      await settled(bluetooth.closeBluetoothAdapter(), undefined);
    }
  }
}

/** Android gives the serial number by itself; elsewhere it ends the advertisement. */
function serialOf({ rawData, advertisHexStr }: BluetoothDevice) {
  return (platform === 'android' ? rawData : advertisHexStr?.slice(-8)) ?? '';
}

function addressOf({ advertisHexStr }: BluetoothDevice) {
  return (advertisHexStr ?? '').slice(12, 24).toLowerCase();
}
