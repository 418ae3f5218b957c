import { inject, Injectable } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { type OperatorRecord, type StoredAccount, UserInfoService } from '@core/user-info.service';
import { NavController } from '@ionic/angular';

/** The way from a new token to the home screen. It goes on when the page that started it is gone. */
@Injectable({ providedIn: 'root' })
export class EnterHomeService {
  private readonly userInfo = inject(UserInfoService);
  private readonly events = inject(EventsBusService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  /** After a sign-in. Home opens also when the operator's record can't be had; he has no rights until it comes. */
  async signedIn(token: string | undefined) {
    if (!token) {
      // Not waited for: he may try again while it shows.
      this.toast.showToast('登录失败，请重试');
      return;
    }
    this.userInfo.useToken(token);
    this.toast.showToast('登录成功！');
    await pause(10);
    // Ends with the call, as every common indicator does.
    this.toast.showLoading();
    const isKnown = await this.userInfo.asyncUserInfoData();
    this.events.$emit('updateTip');
    this.events.$emit('refreshHomeData');
    await this.nav.navigateRoot('/index/home');
    await pause(1000);
    if (!isKnown) await this.userInfo.asyncUserInfoData();
    this.events.$emit('accountSwitchEvent');
  }

  /** As another account of this phone. */
  async switchTo(account: StoredAccount, record: OperatorRecord) {
    await this.userInfo.switchTo(account, record);
    this.events.$emit('accountSwitchEvent');
    await this.nav.navigateRoot('/index/home');
  }
}

function pause(ms: number) {
  return new Promise(resolve => setTimeout(resolve, ms));
}
