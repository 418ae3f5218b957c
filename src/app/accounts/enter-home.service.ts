import { inject, Injectable } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { UserInfoService } from '@core/user-info.service';
import { NavController } from '@ionic/angular';

/** The way from a new token to the home screen. It goes on when the page that started it is gone. */
@Injectable({ providedIn: 'root' })
export class EnterHomeService {
  private readonly userInfo = inject(UserInfoService);
  private readonly events = inject(EventsBusService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  /** After a sign-in. Home opens also when the operator's record can't be had. */
  async signedIn(token: string | undefined) {
    if (!token) return this.toast.showToast('登录失败，请重试');
    this.userInfo.useToken(token);
    void this.toast.showToast('登录成功！');
    await pause(10);
    await this.userInfo.asyncUserInfoData();
    this.events.$emit('updateTip');
    this.events.$emit('refreshHomeData');
    await this.nav.navigateRoot('/index/home');
    await pause(1000);
    this.events.$emit('accountSwitchEvent');
  }

  /** As another account of this phone: by what the phone knows of it, until the platform has answered. */
  async switchTo(token: string) {
    this.userInfo.useToken(token);
    this.userInfo.restore();
    await this.userInfo.asyncUserInfoData();
    this.events.$emit('accountSwitchEvent');
    return this.nav.navigateRoot('/index/home');
  }
}

function pause(ms: number) {
  return new Promise(resolve => setTimeout(resolve, ms));
}
