import { inject, Injectable } from '@angular/core';
import { platform } from '@native/device';
import { type PluginAnswer, succeeded } from '@native/plugin';
import { type CodeKind, qrCode } from '@native/qr-code';
import { ToastService } from './toast.service';

const NO_ALBUM = {
  ios: '请允许”Norvu加盟商“访问您设备上的照片，路径为：设置->Norvu加盟商->照片',
  android: '请确认Norvu加盟商的存储权限是否打开，路径为：设置->应用管理/应用程序->Norvu加盟商->权限->存储',
};

/** The scanner takes a moment to cover the page. */
const OPENING_MS = 1000;

/** Reads and draws codes. What can't be had is undefined. */
@Injectable({ providedIn: 'root' })
export class ScanService {
  private readonly toast = inject(ToastService);
  private openingUntil = 0;

  /** Opens the scanner and gives the text of a bar code, QR code or Data Matrix code. A double tap opens it once. */
  async scanQRCode(onlyFromCamera = false): Promise<string | undefined> {
    if (Date.now() < this.openingUntil) return undefined;
    this.openingUntil = Date.now() + OPENING_MS;
    const scan = qrCode.scanQRCode({ onlyFromCamera, scanType: ['barCode', 'qrCode', 'dataMatrix'] });
    const answer = await this.successOf(scan, '扫码失败，请重试');
    this.openingUntil = 0;
    return answer?.result?.content;
  }

  /** Draws a code as a JPEG in base64, to be shown after "data:image/jpeg;base64,". */
  async createQRCode(value: string, scanType: CodeKind = 'qrCode'): Promise<string | undefined> {
    const picture = qrCode.createQRCode({ value, scanType });
    return (await this.successOf(picture, '生成失败，请重试'))?.result?.content;
  }

  /** Puts a picture (base64, as above) into the phone's album; true when it is there. */
  async saveToPhotosAlbum(content: string): Promise<boolean> {
    return !!(await this.successOf(qrCode.saveToPhotosAlbum({ content }), NO_ALBUM[platform]));
  }

  /** The answer, when it is a success. Where the phone has no such facility there is nothing that a retry could mend. */
  private async successOf<Answer extends PluginAnswer>(call: Promise<Answer>, failure: string) {
    try {
      const answer = await call;
      if (succeeded(answer)) return answer;
      this.toast.showToast(failure);
    } catch {
      // Nothing to tell.
    }
    return undefined;
  }
}
