import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { LogService } from '@core/log.service';
import { ToastService } from '@core/toast.service';
import { exitApp, onBackButton } from '@native/app';

/** Screens with nothing behind them. */
export const ROOT_PATHS = ['/index/home', '/login', '/index/message', '/index/my'];
const HINT_MS = 1400;
const SECOND_PRESS_MS = 1500;

/** On Android, two quick presses of the back button on a root screen leave the app. */
@Injectable({ providedIn: 'root' })
export class DoubleBackCloseService {
  private readonly router = inject(Router);
  private readonly toast = inject(ToastService);
  private readonly log = inject(LogService);
  private hintedAt = 0;

  on(canGoBack: () => boolean) {
    // Below Ionic's own handlers: one closes overlays, the other goes back a page and passes the press on all the same.
    onBackButton(-1, () => this.press(canGoBack()));
  }

  private press(goesBack: boolean) {
    this.log.franchiseeEvent('点击了虚拟键盘返回', { name: '点击了虚拟键盘返回' });
    if (goesBack || !ROOT_PATHS.includes(this.router.url.split('?')[0])) return;
    if (Date.now() - this.hintedAt < SECOND_PRESS_MS) {
      this.log.franchiseeEvent('点击虚拟键盘退出APP', { name: 'APP退出' });
      void exitApp();
      return;
    }
    this.toast.showToast('再按一次退出', HINT_MS);
    this.hintedAt = Date.now();
  }
}
