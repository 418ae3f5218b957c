import { inject, Injectable } from '@angular/core';
import { AlertController } from '@ionic/angular';
import { showOnce } from './show-once';

/** The standard alert with one or two buttons. For a question before a request, `command` asks it itself. */
@Injectable({ providedIn: 'root' })
export class AlertService {
  private readonly alerts = inject(AlertController);

  /** Settles when the alert is gone; the answer comes through the two actions, a tap beside it through none. */
  async commonAlert(
    header: string,
    message: string,
    onlyConfirm = false,
    confirmText = '确定',
    cancelText = '取消',
    onConfirm?: () => void,
    onCancel?: () => void,
  ) {
    const cancel = { text: cancelText, cssClass: 'cancel', handler: () => void onCancel?.() };
    const confirm = { text: confirmText, cssClass: 'confirm', handler: () => void onConfirm?.() };
    const buttons = onlyConfirm ? [confirm] : [cancel, confirm];
    await showOnce(this.alerts, { cssClass: 'alert', header, message, buttons });
  }
}
