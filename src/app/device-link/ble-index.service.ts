import { inject, Injectable } from '@angular/core';
import { LogService } from '@core/log.service';
import type { BluetoothDevice } from '@native/bluetooth';
import { settled } from '@native/plugin';
import { CONNECT_TIMEOUT } from './ble-constants';
import type { BleConnectOptions, BleConnectResult } from './ble-operation';
import { BleRun } from './ble-run';
import { BleService } from './ble.service';
import { WasherNordicBindBleService, WasherNordicControlBleService } from './nordic/nordic-washers';
import {
  ControlBoxBleService,
  ControlBoxSyncBleService,
  ControlBoxVersionTestBleService,
  ShowerBleService,
  WasherBleService,
} from './relays/relays';

/** What is done with a device once it is connected. */
interface Operation {
  connect(options: BleConnectOptions, device: BluetoothDevice, run: BleRun): Promise<void>;
}

/** Runs one operation at a time: asks the phone, connects, lets the device's kind do its part, disconnects. */
@Injectable({ providedIn: 'root' })
export class BleIndexService {
  private readonly ble = inject(BleService);
  private readonly log = inject(LogService);
  private readonly washer = inject(WasherBleService);
  private readonly nordicBind = inject(WasherNordicBindBleService);
  private readonly nordicControl = inject(WasherNordicControlBleService);
  private readonly controlBox = inject(ControlBoxBleService);
  private readonly controlBoxSync = inject(ControlBoxSyncBleService);
  private readonly controlBoxVersion = inject(ControlBoxVersionTestBleService);
  private readonly shower = inject(ShowerBleService);

  /** Whether the latest run came as far as the device. */
  hasReached = false;
  private run = new BleRun();
  private connectedDevice?: BluetoothDevice;

  /** Gives `{ errorCode: 0 }`, or fails with what went wrong. Either way the phone is free again. */
  async bleConnect(options: BleConnectOptions): Promise<BleConnectResult> {
    this.run.end();
    const run = (this.run = new BleRun());
    this.hasReached = false;
    try {
      await run.result(this.operate(options, run));
    } catch (reason) {
      const failure = resultOf(reason);
      // The platform may refuse with the same numbers as the phone, which does so before anything is connected.
      if (this.connectedDevice || !isPermissionMissing(failure)) await this.bleDisConnect();
      throw failure;
    }
    await this.bleDisConnect();
    return { errorCode: 0 };
  }

  /** Ends what runs and lets go of the device. If that fails, what was done with the device remains done. */
  async bleDisConnect() {
    this.run.end();
    const deviceId = this.connectedDevice?.deviceId ?? '';
    this.connectedDevice = undefined;
    const letGo = () => this.ble.disconnectBle(deviceId);
    const problem = letGo()
      .catch(letGo)
      .then(() => undefined, resultOf);
    const failure = await settled(problem, { errorCode: -1 });
    if (failure && deviceId) this.log.log({ logMessage: '蓝牙断开失败', ...failure });
  }

  private async operate(options: BleConnectOptions, run: BleRun) {
    run.limit(CONNECT_TIMEOUT);
    await run.step(() => this.ble.checkPermission());
    run.limit(CONNECT_TIMEOUT);
    const device = await this.reach(options, run);
    this.connectedDevice = device;
    this.hasReached = true;
    await this.operationOf(options)?.connect(options, device, run);
  }

  private reach(options: BleConnectOptions, run: BleRun): Promise<BluetoothDevice> {
    const isBind = options.optionType === 'bind';
    if (isBind && options.bleType === 'washerNodicBind') return this.nordicBind.find(options, run);
    // By its name alone the plugin might reach the device next to it, and another customer's machine would stop.
    if (!(isBind ? options.signValue : options.macAddress)) throw { errorCode: 10013 };
    return run.step(() => this.connect(options, run));
  }

  private async connect(options: BleConnectOptions, run: BleRun) {
    const device = await this.ble.createBLEDirectConnection(options);
    const isUnwanted = run.isOver && this.connectedDevice?.deviceId !== device.deviceId;
    // Held by a run that is over, the device could not be found by the next one.
    if (isUnwanted) await this.ble.disconnectBle(device.deviceId);
    return device;
  }

  private operationOf({ bleType, optionType }: BleConnectOptions): Operation | undefined {
    switch (bleType) {
      case 'washer':
        return this.washer;
      case 'washerNodicBind':
        return this.nordicBind;
      case 'washerNodicControl':
        return this.nordicControl;
      case 'shower':
        return this.shower;
      case 'controlBox':
        if (optionType === 'sync') return this.controlBoxSync;
        return optionType === 'version' ? this.controlBoxVersion : this.controlBox;
    }
  }
}

/** Plugins also fail with errors of their own, which no table knows. */
function resultOf(reason: unknown): BleConnectResult {
  const { errorCode, message } = (reason ?? {}) as Partial<BleConnectResult>;
  return errorCode === undefined ? { errorCode: -1, message } : (reason as BleConnectResult);
}

/** The phone refuses before anything is connected. */
export function isPermissionMissing({ errorCode }: BleConnectResult) {
  return Number(errorCode) >= 5000 && Number(errorCode) <= 5100;
}
