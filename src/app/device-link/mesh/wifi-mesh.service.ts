import { inject, Injectable } from '@angular/core';
import type { BindShowerRequest } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import type { Id } from '@api/values';
import type { Reply, ReplyEnvelope } from '@core/request.service';
import { bluetooth, type BluetoothDevice } from '@native/bluetooth';
import { platform } from '@native/device';
import type { PermissionAnswer, PermissionKey } from '@native/permission';
import { settled } from '@native/plugin';
import { firstValueFrom } from 'rxjs';
import { CONNECT_TIMEOUT } from '../ble-constants';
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
  private readonly showers = inject(ShowerService);
  private readonly permissions = inject(NativePermissionService);
  private readonly ble = inject(BleService);

  // Each gives the reply whatever its code, and fails when there is none.

  checkBindStatus(params: BindShowerRequest) {
    return envelopeOf(this.showers.bindCheck(params));
  }

  getMeshInfo(params: { storeId: Id }) {
    return envelopeOf(this.showers.getMeshInfo(params));
  }

  getMeshAddress(params: { sn: string }) {
    return envelopeOf(this.showers.getMeshAddress(params));
  }

  bindShowerDevices(params: BindShowerRequest) {
    return envelopeOf(this.showers.bindShowerDevices(params));
  }

  checkSdkType(params: { serviceSubjectId: Id; storeBizType: 4 | 6 }) {
    return envelopeOf(this.showers.checkSdkType(params));
  }

  /** One record for each of `bluetoothleOpen`, `bluetoothle`, `locationService` and `location`: `{ location: true }`. */
  async checkPermission(): Promise<NonNullable<PermissionAnswer['data']>> {
    const answer = await this.permissions.check(NEEDED);
    if (answer.errorCode !== '0' || !answer.data) throw answer;
    return answer.data;
  }

  /** Looks for five seconds for the modules with this serial number; gives an empty list when there is none. */
  async getWifiMacAddress(meshSN: string): Promise<MeshModule[]> {
    try {
      const run = new BleRun();
      run.limit(CONNECT_TIMEOUT);
      const modules = await run.result(this.ble.discover('QIRON', run));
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

async function envelopeOf<T>(reply: Reply<T>): Promise<ReplyEnvelope<T>> {
  const envelope = await firstValueFrom(reply);
  if (!envelope) throw new Error('The reply was empty');
  return envelope;
}
