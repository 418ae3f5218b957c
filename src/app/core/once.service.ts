import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { AlertController } from '@ionic/angular';
import { defer, firstValueFrom } from 'rxjs';
import type { Reply, ReplyEnvelope } from './request.service';

/** The platform may still do what the phone has given up waiting for. */
const UNSURE_MS = 10 * 60_000;

/** Keeps what pays or makes something from going out twice unasked. Calls with the same key are the same call. */
@Injectable({ providedIn: 'root' })
export class OnceService {
  private readonly alerts = inject(AlertController);
  private readonly underWay = new Map<string, Promise<ReplyEnvelope<unknown>>>();
  /** When calls ended that nobody knows the outcome of. */
  private readonly unanswered = new Map<string, number>();

  /** Whoever makes a call that is still under way gets the answer of the first. */
  send<T>(key: string, call: Reply<T>): Reply<T> {
    return defer(() => {
      const first = this.underWay.get(key) ?? this.sendFirst(key, call);
      this.underWay.set(key, first);
      return first as Promise<ReplyEnvelope<T>>;
    });
  }

  private async sendFirst(key: string, call: Reply): Promise<ReplyEnvelope> {
    try {
      const isUnsure = Date.now() - (this.unanswered.get(key) ?? 0) < UNSURE_MS;
      if (isUnsure && !(await this.isMeant())) return { code: -1 };
      this.unanswered.delete(key);
      return await firstValueFrom(call);
    } catch (error) {
      if (!isRefusal(error)) this.unanswered.set(key, Date.now());
      throw error;
    } finally {
      this.underWay.delete(key);
    }
  }

  private async isMeant() {
    const alert = await this.alerts.create({
      message: '刚才的操作没有收到结果，可能已经成功。请先确认结果，再决定是否再次提交。',
      buttons: [
        { text: '取消', role: 'cancel' },
        { text: '再次提交', role: 'confirm' },
      ],
      backdropDismiss: false,
      // The words of the page's own indicator stand there already.
      cssClass: 'over-loading',
    });
    await alert.present();
    return (await alert.onDidDismiss()).role === 'confirm';
  }
}

const isRefusal = (error: unknown) =>
  error instanceof HttpErrorResponse && error.status >= 400 && error.status < 500;
