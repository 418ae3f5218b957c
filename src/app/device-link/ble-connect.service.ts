import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { ModalController } from '@ionic/angular';
import { filter, takeUntil } from 'rxjs';
import type { BleConnectOptions, BleConnectResult } from './ble-operation';
import { BleConnectComponent } from './connect-dialog/ble-connect.component';

/** The one door to Bluetooth: a device page asks for an operation and gets one result. */
@Injectable({ providedIn: 'root' })
export class BleConnectService {
  private readonly modals = inject(ModalController);
  private readonly router = inject(Router);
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
      // The page that asked has gone, as when the session ends: sign-in must not lie under the dialog.
      const leaving = this.router.events.pipe(
        filter(event => event instanceof NavigationEnd),
        takeUntil(closing),
      );
      leaving.subscribe(() => dialog.dismiss());
      await dialog.present();
      return (await closing).data;
    } catch {
      return undefined;
    } finally {
      this.isConnecting = false;
    }
  }
}
