import { inject, Injectable } from '@angular/core';
import { bluetooth, type BluetoothDevice, onBluetoothDeviceFound } from '@native/bluetooth';
import { done, settled } from '@native/plugin';
import { BLE_PERMISSIONS, DIRECT_CONNECT_TIMEOUT } from './ble-constants';
import type { BleConnectOptions } from './ble-operation';
import type { BleRun } from './ble-run';
import { NativePermissionService } from './native-permission.service';

const DISCOVERY_MS = 5000;

/** Finds devices, connects them and lets them go. What fails, fails with what the plugin said. */
@Injectable({ providedIn: 'root' })
export class BleService {
  private readonly permissions = inject(NativePermissionService);

  /** Fails with 5001 to 5004 for the last thing in the list that the phone does not allow. */
  async checkPermission() {
    const { errorCode, data } = await this.permissions.check(BLE_PERMISSIONS);
    if (Number(errorCode) !== 0) throw { errorCode: -1 };
    const missing = BLE_PERMISSIONS.findLastIndex((key, index) => data?.[index]?.[key] !== true);
    if (missing >= 0) throw { errorCode: 5001 + missing };
  }

  /** Connects a device by its address, or by what it advertises when it has yet to be bound. */
  async createBLEDirectConnection(options: BleConnectOptions): Promise<BluetoothDevice> {
    const { macAddress, signValue, isReverse = false, localName } = options;
    const device = { macAddress, signValue, isReverse, localName, timeout: DIRECT_CONNECT_TIMEOUT };
    const { result } = await done(bluetooth.createBLEDirectConnection(device));
    if (!result) throw { errorCode: -1 };
    return result;
  }

  async disconnectBle(deviceId: string) {
    await done(bluetooth.offBLEDirectConnection({ deviceId })).catch(answer => {
      const wasNotConnected = Number(answer.errorCode) === 10000;
      if (!wasNotConnected) throw answer;
    });
  }

  /** Every device with this in its name that shows itself within five seconds, the first one heard first. */
  async discover(name: string, run: BleRun) {
    const isWanted = ({ localName }: BluetoothDevice) =>
      (localName ?? '').toUpperCase().includes(name.toUpperCase());
    await run.step(() => done(bluetooth.openBluetoothAdapter()));
    const found = new Map<string, BluetoothDevice>();
    const stopListening = onBluetoothDeviceFound(({ devices }) => {
      for (const device of devices.filter(isWanted)) {
        // The first report of a device may come without its advertisement.
        if (!found.get(device.deviceId)?.advertisData?.length) found.set(device.deviceId, device);
      }
    });
    try {
      const everything = { services: [], allowDuplicatesKey: true };
      await run.step(() => done(bluetooth.startBluetoothDevicesDiscovery(everything)));
      await run.delay(DISCOVERY_MS);
    } finally {
      stopListening();
      // Both at once: a late one would end the search of the next run.
      const ends = [bluetooth.offBluetoothDeviceFound(), bluetooth.stopBluetoothDevicesDiscovery()];
      await Promise.all(ends.map(end => settled<unknown>(end, undefined)));
    }
    return [...found.values()];
  }
}
