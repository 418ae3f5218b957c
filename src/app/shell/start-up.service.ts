import { inject, Injectable } from '@angular/core';
import { NavigationEnd, NavigationError, Router } from '@angular/router';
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
import { onAppStateChange, onBackButton, stepBack } from '@native/app';
import { analytics } from '@native/analytics';
import { onEdgeSwipe } from '@native/gesture';
import { startMonitoring } from '@native/monitoring';
import { setStatusBarOverlay, setStatusBarStyle } from '@native/status-bar';
import { settings } from '@settings';
import { filter, firstValueFrom, map } from 'rxjs';
import { devRoutes } from './dev.routes';
import { DoubleBackCloseService } from './double-back-close.service';
import { pathOf } from './on-page-change';
import { DIALOGS, keepPagesReadable } from './dialogs';
import { keepOffSecondTaps } from './second-taps';
import { UpdateHotService } from './update-hot.service';

/** Screens on which the app may start and stay. */
const START_PATHS = [
  '/index/home',
  '/login',
  '/index/message',
  '/index/my',
  '/index/function-center',
  ...devRoutes.map(({ path }) => `/${path}`),
];
const HOME_AFTER_MS = 500;
/** The toolkit closes what stands on top with 100. */
const BELOW_TOOLKIT = 99;

/** What happens once, in order, between the app's opening and its first screen. */
@Injectable({ providedIn: 'root' })
export class StartUpService {
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly platform = inject(Platform);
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
    const firstPath = this.firstPath();
    void this.afterFirstScreen();
    keepPagesReadable();
    keepOffSecondTaps();
    // None of this waits for an answer: on a bad line he is at work by then.
    void this.platform.ready().then(async () => {
      this.openHome(await firstPath);
      onBackButton(BELOW_TOOLKIT, next => (closeDialog() ? undefined : next()));
      onEdgeSwipe(() => stepBack(() => canGoBack() && this.nav.pop()));
      if (this.platform.is('android')) this.doubleBack.on(canGoBack);
      this.setStatusBar();
      this.router.events.pipe(filter(event => event instanceof NavigationEnd)).subscribe(() => {
        this.setStatusBar();
        if (pathOf(this.router.url) === '/login') closeOverlays();
      });
    });

    await this.permissions.intPermissionList();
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

  /** What no screen needs is asked for when the first one stands. */
  private async afterFirstScreen() {
    await firstValueFrom(this.paths().pipe(filter(path => path !== '/splash')));
    await idle();
    this.config.getRateLimitConfig().catch(() => undefined);
    void this.logConfig.getConfigV2();
    const byEar = await import('./by-ear-and-keys').catch(() => undefined);
    byEar?.leadFocusAlong();
    byEar?.tapByKeys();
  }

  private async firstPath() {
    return this.router.navigated ? this.router.url : firstValueFrom(this.paths());
  }

  /** Where each way has led; after a page whose code can't be fetched, he is where he was. */
  private paths() {
    return this.router.events.pipe(
      filter(event => event instanceof NavigationEnd || event instanceof NavigationError),
      map(() => this.router.url),
    );
  }

  /** Leads to the home tab, unless the operator has already gone somewhere himself. */
  private openHome(firstPath: string) {
    if (START_PATHS.includes(pathOf(firstPath))) return;
    setTimeout(() => {
      if (this.router.url === firstPath) this.nav.navigateRoot('/index/home');
    }, HOME_AFTER_MS);
  }

  private setStatusBar() {
    const dark = this.platform.is('android') || pathOf(this.router.url) === '/index/home';
    void setStatusBarStyle(dark ? 'DARK' : 'LIGHT');
  }

  private reportAppState(isActive: boolean) {
    this.log.franchiseeEvent('app前后台切换', { name: isActive ? 'app切至前台' : 'app切至后台' });
    if (!isActive && this.traceLog.getTraceArray().length) this.traceLog.postToServe(true);
  }
}

/**
 * Closes the newest dialog; false when there is none. The toolkit counts toasts and loading indicators too, and with one
 * of them on top the way back would take the page from under a question.
 */
function closeDialog() {
  const dialog = [...document.querySelectorAll<HTMLIonModalElement>(DIALOGS)].at(-1);
  if (dialog?.backdropDismiss) void dialog.dismiss(undefined, 'backdrop');
  return !!dialog;
}

/** What was asked of an operator whose session has ended must not lie over sign-in. */
function closeOverlays() {
  for (const dialog of document.querySelectorAll<HTMLIonModalElement>(DIALOGS)) void dialog.dismiss();
}
