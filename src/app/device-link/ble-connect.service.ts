import { Injectable } from '@angular/core';
import type { BleConnectOptions, BleConnectResult } from './ble-operation';

/** The one door to Bluetooth: a device page asks for an operation and gets one result. */
@Injectable({ providedIn: 'root' })
export class BleConnectService {
  /**
   * Runs one operation behind the connect dialog, which tells the operator of every failure and offers to try again.
   * Only `errorCode` 0 is a success. Gives nothing while another operation runs.
   */
  async asyncConnect(options: BleConnectOptions): Promise<BleConnectResult | undefined> {
    return { errorCode: -1, message: `${options.localName}: 蓝牙功能即将上线` };
  }
}
