import { inject, Injectable } from '@angular/core';
import { ModalController } from '@ionic/angular';
import type { BleConnectOptions, BleConnectResult } from './ble-operation';
import { BleConnectComponent } from './connect-dialog/ble-connect.component';

/** The one door to Bluetooth: a device page asks for an operation and gets one result. */
@Injectable({ providedIn: 'root' })
export class BleConnectService {
  private readonly modals = inject(ModalController);
  private isConnecting = false;

  /**
   * Runs one operation behind the connect dialog, which tells the operator of every failure and offers to try again.
   * Only `errorCode` 0 is a success. Gives nothing while another operation runs.
   */
  async asyncConnect(options: BleConnectOptions): Promise<BleConnectResult | undefined> {
    if (this.isConnecting) return undefined;
    this.isConnecting = true;
    try {
      const dialog = await this.modals.create({
        component: BleConnectComponent,
        componentProps: { options },
        cssClass: 'ble-connect-class',
        backdropDismiss: false,
      });
      const closing = dialog.onWillDismiss<BleConnectResult>();
      await dialog.present();
      return (await closing).data;
    } catch {
      return undefined;
    } finally {
      this.isConnecting = false;
    }
  }
}
