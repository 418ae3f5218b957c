import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { ModalController } from '@ionic/angular';
import { defer, filter, takeUntil } from 'rxjs';
import {
  type BleConnectOptions,
  type BleConnectResult,
  type BleOperation,
  bleOptions,
} from './ble-operation';
import { BleConnectComponent } from './connect-dialog/ble-connect.component';

/** The one door to Bluetooth: a device page asks for an operation and gets one result. */
@Injectable({ providedIn: 'root' })
export class BleConnectService {
  private readonly modals = inject(ModalController);
  private readonly router = inject(Router);
  private readonly toast = inject(ToastService);
  private isConnecting = false;

  /**
   * Does one thing with one device. What it gives is a reply like any other, for `command`: `code` 0 is a success, and a
   * failure has been reported. Where the platform owes an answer, this fails like any call without one.
   */
  perform(operation: BleOperation): Reply<never> {
    return defer(async () => {
      // Without an address, any device of the kind in the room could answer.
      if (operation.optionType !== 'bind' && !operation.macAddress) {
        this.toast.showToast('macAddress不存在');
        return { code: -1 };
      }
      const result = await this.asyncConnect(bleOptions(operation));
      if (result?.isUnanswered) throw new Error('Nobody knows whether it was done');
      return { code: Number(result?.errorCode ?? -1) };
    });
  }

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
