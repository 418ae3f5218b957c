import { inject, Injectable } from '@angular/core';
import { LoadingController, ToastController } from '@ionic/angular';
import { LoadingIndicator } from './loading-indicator';
import type { ReplyEnvelope } from './request.service';

/** So long a message stands before the failure of another call may take its place. */
const READING_MS = 1500;

/** Short messages, and the loading indicator that the request layer ends with each reply. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private readonly toasts = inject(ToastController);
  private readonly indicator = new LoadingIndicator(inject(LoadingController));
  private shown?: HTMLIonToastElement;
  private successes = 0;
  /** Calls whose failure may be taken back, and what has failed in this very moment. */
  private doubtful = 0;
  private fresh: Parameters<ToastService['showFailure']>[] = [];
  private said = { message: '', at: 0, isFailure: false };

  /** The newest message takes the place of the one before: two on each other can't be read. */
  async showToast(message: string, duration = 2000) {
    this.said = { message, at: Date.now(), isFailure: false };
    const toast = await this.toasts.create({ message, duration: duration || 2000, position: 'middle' });
    this.shown?.dismiss();
    this.shown = toast;
    await toast.present();
  }

  /** Tells that something was done. A failure from before, which still waits to be told, would now read as its outcome. */
  showSuccess(message: string) {
    this.successes++;
    return this.showToast(message);
  }

  /**
   * Tells of a failed call once the message before has been read: that may be the success of a refund, after which only
   * the list could not be loaded anew. Calls that fail together are told once; one that only shows once more that the
   * line is bad (`isNews` false) takes the place of no other failure.
   */
  async showFailure(message: string, isNews = true): Promise<void> {
    const { successes } = this;
    if (this.doubtful && (await this.isTaken([message, isNews]))) return;
    const left = () => this.said.at + READING_MS - Date.now();
    while (left() > 0) {
      if (message === this.said.message || (this.said.isFailure && !isNews)) return;
      await new Promise(resolve => setTimeout(resolve, left()));
      if (successes !== this.successes) return;
    }
    const shown = this.showToast(message);
    this.said.isFailure = true;
    return shown;
  }

  /**
   * For a call that may have done its work though it fails. As soon as it has ended, `take` keeps its failure back until
   * that is known: then it is told after all, or `instead` of it this, or nothing. What else fails meanwhile is told.
   */
  holdFailures() {
    let own: typeof this.fresh = [];
    this.doubtful++;
    return {
      take: () => {
        this.doubtful--;
        own = this.fresh.splice(0);
      },
      tell: (instead?: string) => {
        if (instead) return void this.showFailure(instead);
        for (const [message, isNews] of own) void this.showFailure(message, isNews);
      },
    };
  }

  /** Whether the one who made the call takes its failure back: he hears of it in the same moment. */
  private async isTaken(failure: (typeof this.fresh)[number]) {
    this.fresh.push(failure);
    await new Promise(resolve => setTimeout(resolve));
    const place = this.fresh.indexOf(failure);
    if (place >= 0) this.fresh.splice(place, 1);
    return place < 0;
  }

  /** Replaces the indicator on screen; settles when the new one is gone. */
  showLoading(message?: string) {
    return this.indicator.show(message);
  }

  /** Ends the indicator, also one that is still on its way to the screen. */
  hideLoading() {
    this.indicator.hide();
  }

  /** Runs the one handler or the other; says nothing itself. Only `code` 0 is a success. */
  errorMessageToast(reply: ReplyEnvelope | undefined, success: () => void, failure?: () => void) {
    if (reply?.code === 0) success();
    else failure?.();
  }
}
