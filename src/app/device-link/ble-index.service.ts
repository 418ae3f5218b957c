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

  private run = new BleRun();
  private connectedDevice?: BluetoothDevice;

  /** Gives `{ errorCode: 0 }`, or fails with what went wrong. Either way the phone is free again. */
  async bleConnect(options: BleConnectOptions): Promise<BleConnectResult> {
    this.run.end();
    const run = (this.run = new BleRun());
    try {
      await run.result(this.operate(options, run));
    } catch (failure) {
      if (!isPermissionMissing(failure as BleConnectResult)) await this.bleDisConnect();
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
    const log = (failure: object) => void this.log.log({ logMessage: '蓝牙断开失败', ...failure });
    await settled(letGo().catch(letGo).catch(log), undefined);
  }

  private async operate(options: BleConnectOptions, run: BleRun) {
    await run.step(() => this.ble.checkPermission());
    run.limit(CONNECT_TIMEOUT);
    const isNordicBind = options.bleType === 'washerNodicBind' && options.optionType === 'bind';
    const device = isNordicBind
      ? await this.nordicBind.find(options, run)
      : await run.step(() => this.ble.createBLEDirectConnection(options));
    this.connectedDevice = device;
    await this.operationOf(options)?.connect(options, device, run);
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

/** The phone refuses before anything is connected. */
const isPermissionMissing = ({ errorCode }: BleConnectResult) =>
  Number(errorCode) >= 5000 && Number(errorCode) <= 5100;
