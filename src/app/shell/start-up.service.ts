import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { ConfigService } from '@core/config.service';
import { idle } from '@core/idle';
import { LogConfigService } from '@core/log-config.service';
import { LogService } from '@core/log.service';
import { PermissionService } from '@core/permission.service';
import { storedOperator } from '@core/stored-operator';
import { StorageService } from '@core/storage.service';
import { ToastService } from '@core/toast.service';
import { TraceLogService } from '@core/trace-log.service';
import { UserInfoService } from '@core/user-info.service';
import { NavController, Platform } from '@ionic/angular';
import { onAppStateChange, onBackButton } from '@native/app';
import { analytics } from '@native/analytics';
import { platform } from '@native/device';
import { onEdgeSwipe } from '@native/gesture';
import { startMonitoring } from '@native/monitoring';
import { setStatusBarOverlay, setStatusBarStyle } from '@native/status-bar';
import { settings } from '@settings';
import { filter } from 'rxjs';
import { devRoutes } from './dev.routes';
import { closeDialog, closeDialogs, keepPagesReadable } from './dialogs';
import { DoubleBackCloseService, ROOT_PATHS } from './double-back-close.service';
import { leadFocusAlong, pasteNumbers, selectNumbers, tapByKeys } from './focus-and-keyboard';
import { keepOffSecondTaps } from './second-taps';
import { UpdateHotService } from './update-hot.service';

/** Screens on which the app may start and stay. */
const START_PATHS = [...ROOT_PATHS, '/index/function-center', ...devRoutes.map(({ path }) => `/${path}`)];
const HOME_AFTER_MS = 500;
/** Ionic closes what stands on top with 100. */
const BELOW_IONIC = 99;

/** What happens once, in order, between the app's opening and its first screen. */
@Injectable({ providedIn: 'root' })
export class StartUpService {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly nav = inject(NavController);
  private readonly ionic = inject(Platform);
  private readonly config = inject(ConfigService);
  private readonly logConfig = inject(LogConfigService);
  private readonly permissions = inject(PermissionService);
  private readonly userInfo = inject(UserInfoService);
  private readonly log = inject(LogService);
  private readonly traceLog = inject(TraceLogService);
  private readonly toast = inject(ToastService);
  private readonly doubleBack = inject(DoubleBackCloseService);
  private readonly storage = inject(StorageService);
  private readonly installer = inject(UpdateHotService);

  /** `canGoBack` tells whether a page lies under the one shown. */
  async run(canGoBack: () => boolean) {
    const first = this.location.path() || '/splash';
    // Asked for at once, they would hold up the first screen, which needs neither.
    void idle().then(() => {
      this.config.getRateLimitConfig().catch(() => undefined);
      void this.logConfig.getConfigV2();
    });
    keepPagesReadable();
    keepOffSecondTaps();
    leadFocusAlong();
    tapByKeys();
    selectNumbers();
    pasteNumbers();
    // None of this waits for an answer: on a bad line the operator is at work by then.
    void this.ionic.ready().then(() => {
      setTimeout(() => this.openHome(first), HOME_AFTER_MS);
      onBackButton(BELOW_IONIC, next => (closeDialog() ? undefined : next()));
      onEdgeSwipe(() => canGoBack() && swipeBack());
      if (platform === 'android') this.doubleBack.on(canGoBack);
      this.setStatusBar();
      this.router.events.pipe(filter(event => event instanceof NavigationEnd)).subscribe(() => {
        this.setStatusBar();
        // What was asked of an operator whose session has ended must not lie over sign-in.
        if (this.path() === '/login') closeDialogs();
      });
    });

    await this.permissions.intPermissionList();
    this.userInfo.restore();
    await this.userInfo.asyncUserInfoData();
    void setStatusBarOverlay(false);
    this.installer.initJSResource().catch(() => undefined);
    onAppStateChange(({ isActive }) => this.reportAppState(isActive));
    this.initAnalytics().catch(() => undefined);
  }

  /** An operator who signs in later is monitored from the next start. */
  monitor() {
    const username = storedOperator(this.storage)?.username;
    if (username)
      startMonitoring({ pid: settings.monitoringProject, endpoint: settings.monitoringUrl, username });
  }

  private async initAnalytics() {
    const { errorCode } = await analytics.initUmengAnalytics();
    if (errorCode !== '0') this.toast.showToast('初始化失败，请重试');
  }

  /** Home takes the place of the first page, also of one that has not come, unless the operator has gone on. */
  private openHome(first: string) {
    const isStill = [first, '/'].includes(this.router.url);
    if (isStill && !START_PATHS.includes(first.split('?')[0])) void this.nav.navigateRoot('/index/home');
  }

  private path() {
    return this.router.url.split('?')[0];
  }

  private setStatusBar() {
    const dark = platform === 'android' || this.path() === '/index/home';
    void setStatusBarStyle(dark ? 'DARK' : 'LIGHT');
  }

  private reportAppState(isActive: boolean) {
    this.log.franchiseeEvent('app前后台切换', { name: isActive ? 'app切至前台' : 'app切至后台' });
    if (!isActive && this.traceLog.getTraceArray().length) this.traceLog.postToServe(true);
  }
}

/** Does what a press of the back button does, closing first what lies over the page, but is not recorded as one. */
function swipeBack() {
  // After the step back to the last page (0), before what records a press (-1).
  const end = onBackButton(-0.5, () => undefined);
  document.dispatchEvent(new Event('backbutton'));
  end();
}
