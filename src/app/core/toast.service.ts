import { inject, Injectable } from '@angular/core';
import { LoadingController, ToastController } from '@ionic/angular';
import { LoadingIndicator } from './loading-indicator';

/** What the operator hears of a line that broke before anything was asked of the platform. */
export const BAD_LINE = '网络异常，请稍后重试';

/** Short messages, and the loading indicator that the request layer ends with each reply. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private readonly toasts = inject(ToastController);
  private readonly indicator = new LoadingIndicator(inject(LoadingController));
  private shown?: HTMLIonToastElement;
  private last = '';
  private readUntil = 0;

  /**
   * The newest message takes the place of the one before: two on each other can't be read. Only that of a bad line waits
   * for its end, or a list that could not be loaded anew would cover "退款成功".
   */
  async showToast(message: string, duration = 2000) {
    // Nobody reads what is said while the app lies in the background.
    if (document.hidden)
      await new Promise(resolve => document.addEventListener('visibilitychange', resolve, { once: true }));
    if (message === BAD_LINE && Date.now() < this.readUntil) {
      // Calls that fail together are told once.
      if (this.last === BAD_LINE) return;
      await new Promise(resolve => setTimeout(resolve, this.readUntil - Date.now()));
      if (Date.now() < this.readUntil) return;
    }
    this.last = message;
    this.readUntil = Date.now() + (duration || 2000);
    const toast = await this.toasts.create({ message, duration: duration || 2000, position: 'middle' });
    this.shown?.dismiss();
    this.shown = toast;
    await toast.present();
  }

  /** Replaces the indicator on screen; settles when the new one is gone. */
  showLoading(message?: string) {
    return this.indicator.show(message);
  }

  /** Ends the indicator, also one that is still on its way to the screen. */
  hideLoading() {
    this.indicator.hide();
  }
}
