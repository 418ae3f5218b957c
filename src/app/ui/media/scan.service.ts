import { inject, Injectable } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { platform } from '@native/device';
import { type PluginAnswer, succeeded } from '@native/plugin';
import { type CodeKind, qrCode } from '@native/qr-code';

const ALBUM_REFUSED = {
  ios: '请允许”Norvu加盟商“访问您设备上的照片，路径为：设置->Norvu加盟商->照片',
  android: '请确认Norvu加盟商的存储权限是否打开，路径为：设置->应用管理/应用程序->Norvu加盟商->权限->存储',
};

/** Scans, draws and saves codes. A call that comes to nothing fails, after a word to the operator. */
@Injectable({ providedIn: 'root' })
export class ScanService {
  private readonly toast = inject(ToastService);

  /** The text of the scanned code. */
  async scanQRCode(onlyFromCamera = false): Promise<string> {
    const answer = await qrCode.scanQRCode({ onlyFromCamera, scanType: ['barCode', 'qrCode', 'dataMatrix'] });
    return this.resultOf(answer, '扫码失败，请重试').content;
  }

  /** A picture of the code: JPEG in base64, to be shown after "data:image/jpeg;base64,". */
  async createQRCode(value: string, scanType: CodeKind = 'qrCode'): Promise<string> {
    return this.resultOf(await qrCode.createQRCode({ value, scanType }), '生成失败，请重试').content;
  }

  /** Puts a picture as `createQRCode` gives it into the phone's album. */
  async saveToPhotosAlbum(content: string): Promise<PluginAnswer> {
    const answer = await qrCode.saveToPhotosAlbum({ content });
    if (succeeded(answer)) return answer;
    this.toast.showToast(ALBUM_REFUSED[platform]);
    throw new Error('The album takes no pictures');
  }

  private resultOf<Result>(answer: PluginAnswer<Result> | undefined, refusal: string): Result {
    if (succeeded(answer) && answer?.result) return answer.result;
    this.toast.showToast(refusal);
    throw new Error(answer?.errorMessage || refusal);
  }
}
