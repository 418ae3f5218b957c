import { inject, Injectable } from '@angular/core';
import { BleApiService, type NordicBind } from '@api/ble-api.service';
import { bluetooth, type BluetoothDevice } from '@native/bluetooth';
import { done, settled } from '@native/plugin';
import {
  NORDIC_BIND_UUIDS as BIND,
  NORDIC_COMMAND_UUIDS as COMMANDS,
  NORDIC_CONTROL_UUIDS as CONTROL,
} from '../ble-constants';
import type { BleConnectOptions } from '../ble-operation';
import type { BleRun } from '../ble-run';
import { BleService } from '../ble.service';
import { bufferToMacAddress } from '../frames';
import { GattService } from '../gatt-service';

const REPORT_REFUSED = '上报接口报错';
const COMMAND_REFUSED = '获取指令接口报错';
const UNBIND_REFUSED = '获取解绑指令失败';

/** What a washer is told so that it knows its owner. */
interface Ownership {
  franchiseeId: string;
  psk2: string;
}

/** A washer that was found by the scan of a bind. */
export type FoundWasher = BluetoothDevice & { cmdInfo: Ownership };

/** Binds and deletes washers with a Nordic module. They say nothing by themselves: their values are read and written. */
@Injectable({ providedIn: 'root' })
export class WasherNordicBindBleService {
  private readonly api = inject(BleApiService);
  private readonly ble = inject(BleService);

  /** Looks around and asks the platform about each washer in turn. Gives the right one, still connected. */
  async find(options: BleConnectOptions, run: BleRun): Promise<FoundWasher> {
    for (const candidate of await this.ble.discover(options.localName, run)) {
      const cmdInfo = await this.check(candidate, options, run);
      if (cmdInfo) return { ...candidate, cmdInfo };
    }
    throw { errorCode: '404', errorMessage: '未搜索到设备' };
  }

  async connect(options: BleConnectOptions, device: BluetoothDevice, run: BleRun) {
    const washer = new GattService(run, device.deviceId, BIND.UUID);
    const isBind = options.optionType === 'bind';
    if (isBind) {
      const { franchiseeId, psk2 } = (device as FoundWasher).cmdInfo;
      await washer.command(BIND.WRITE_FRANCHISEE_NUMBER, franchiseeId);
      await washer.command(BIND.WRITE_PSK2, psk2);
    } else {
      await washer.open();
      const macAddress = bufferToMacAddress(device.advertisData);
      const reply = await run.ask(this.api.washerBleNordicUnbind({ macAddress }), UNBIND_REFUSED);
      if (!reply?.sign) throw { errorCode: -1, message: UNBIND_REFUSED };
      await washer.command(BIND.UNBIND_DEVICE, reply.sign);
    }
    await run.delay(2000);
    const checkValue = await washer.read(BIND.READ_WRITE_SUCCESS);
    const check = { virtualId: options.deviceId, checkValue, operationType: isBind ? 1 : 2 } as const;
    await run.ask(this.api.washerBleNordicVerify(check), REPORT_REFUSED);
  }

  /** What the washer has to be told if it is the one to bind. Any other is let go, or it could not be found again. */
  private async check(candidate: BluetoothDevice, options: BleConnectOptions, run: BleRun) {
    const { deviceId } = candidate;
    const letGo = () => settled(bluetooth.closeBLEConnection({ deviceId }), undefined);
    let ownership: Ownership | undefined;
    try {
      await run.step(() => done(bluetooth.createBLEConnection({ deviceId })));
      const washer = new GattService(run, deviceId, BIND.UUID);
      await washer.open();
      const sna = await washer.read(BIND.READ_SNA);
      const snb = await washer.read(BIND.READ_SNB);
      const macAddress = bufferToMacAddress(candidate.advertisData);
      const place = options.params as Omit<NordicBind, 'sna' | 'snb' | 'macAddress'>;
      const reply = await run.ask(
        this.api.washerBleNordicBind({ sna, snb, macAddress, ...place }),
        REPORT_REFUSED,
      );
      const { franchiseeId, psk2 } = reply ?? {};
      if (franchiseeId && psk2) ownership = { franchiseeId, psk2 };
      return ownership;
    } finally {
      // The run itself ends with the call for direct connections, and this is none.
      if (ownership) run.atEnd(letGo);
      else await letGo();
    }
  }
}

/** Sends one command to a washer with a Nordic module. */
@Injectable({ providedIn: 'root' })
export class WasherNordicControlBleService {
  private readonly api = inject(BleApiService);

  async connect({ params }: BleConnectOptions, device: BluetoothDevice, run: BleRun) {
    const { cmd } = params as { cmd: string };
    const characteristic = COMMANDS[cmd];
    if (!characteristic) throw { errorCode: -1 };

    const macAddress = bufferToMacAddress(device.advertisData);
    const washer = new GattService(run, device.deviceId, CONTROL.UUID);
    const known = await washer.open();
    const readIfKnown = async (id: string) => (known.includes(id) ? washer.read(id) : '');
    const report = async () => {
      const deviceStatus = await readIfKnown(CONTROL.STATUS);
      const deviceInfo = await readIfKnown(CONTROL.WASH_COUNT);
      const bleVersion = await readIfKnown(CONTROL.BLE_VERSION);
      const random = await readIfKnown(CONTROL.RANDOM);
      const state = { random, deviceStatus, deviceInfo, bleVersion, macAddress };
      await run.ask(this.api.washerBleNordicReport(state), REPORT_REFUSED);
    };

    await run.delay(2000);
    await report();
    const value = await run.ask(
      this.api.washerBleNordicControl({ cmdType: cmd, macAddress }),
      COMMAND_REFUSED,
    );
    if (!value) throw { errorCode: -1, message: COMMAND_REFUSED };
    await washer.command(characteristic, value);
    await run.delay(1000);
    await report();
  }
}
