import { inject, Injectable } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { share, type ShareRecord } from '@native/share';

/** Hands links to WeChat. */
@Injectable({ providedIn: 'root' })
export class WechatShareService {
  private readonly toast = inject(ToastService);

  /** Gives WeChat's answer; undefined when nothing was shared, which the operator has been told. */
  async openSharePlatform(record: ShareRecord): Promise<unknown> {
    const answer = await share.openSharePlatform(record);
    if (answer?.errorCode === '0') return answer.result;
    this.toast.showToast(answer?.errorCode === '1001' ? '微信未安装' : '分享失败');
    return undefined;
  }
}
