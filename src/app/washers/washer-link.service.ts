import { inject, Injectable } from '@angular/core';
import type { BleSign } from '@api/device-kind.records';
import { ModuleType } from '@api/device.constants';
import type { BindWasherRequest } from '@api/washer.records';
import { BleConnectService } from '@device-link/ble-connect.service';
import { ActionSheetController } from '@ionic/angular';

/** What Bluetooth needs to find a washer. */
interface WasherAddress {
  virtualId: string;
  macAddress?: string;
}

const { TYPE_2G, TYPE_BLE_NORDIC, TYPE_BLE_CYPRESS, TYPE_NB, TYPE_NB_BLE } = ModuleType;

/**
 * The way to a washer is told by a module type: with some, only the phone beside it reaches it, over Bluetooth.
 * What these calls give is a reply like any other, for `command`: `code` 0 is a success, and a failure has been reported.
 */
@Injectable({ providedIn: 'root' })
export class WasherLinkService {
  private readonly bluetooth = inject(BleConnectService);
  private readonly sheets = inject(ActionSheetController);

  /**
   * The way for a command: with both modules the operator chooses, or closes the sheet and none is taken. A washer that
   * names no module is reached over the network.
   */
  async chooseWay(moduleType?: number): Promise<number | undefined> {
    if (moduleType !== TYPE_NB_BLE) return moduleType ?? TYPE_2G;
    const sheet = await this.sheets.create({
      buttons: [
        { text: 'NB远程执行', data: TYPE_NB },
        { text: '蓝牙执行', data: TYPE_BLE_CYPRESS },
      ],
    });
    await sheet.present();
    return (await sheet.onDidDismiss<number>()).data;
  }

  /** Binds a new washer. It has no address yet: the platform's sign tells it from the others in the room. */
  bind({ moduleType, signValue, virtualId: deviceId }: BleSign, params: BindWasherRequest) {
    const about = { optionType: 'bind', deviceId } as const;
    return this.bluetooth.perform(
      moduleType === TYPE_BLE_NORDIC
        ? { ...about, bleType: 'washerNodicBind', params: { ...params, moduleType } }
        : { ...about, bleType: 'washer', signValue, params },
    );
  }

  control(cmd: string, way: number, { virtualId, macAddress = '' }: WasherAddress) {
    const bleType = way === TYPE_BLE_NORDIC ? 'washerNodicControl' : 'washer';
    return this.bluetooth.perform({
      bleType,
      optionType: 'control',
      macAddress,
      deviceId: virtualId,
      params: { cmd },
    });
  }

  delete(moduleType: number, { virtualId, macAddress = '' }: WasherAddress) {
    const about = { optionType: 'delete', macAddress } as const;
    return this.bluetooth.perform(
      moduleType === TYPE_BLE_NORDIC
        ? { ...about, bleType: 'washerNodicBind', deviceId: virtualId }
        : { ...about, bleType: 'washer' },
    );
  }
}
