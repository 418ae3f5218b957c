/*
 * Runs the home tab: it starts the requests behind it, reacts to an account switch, and sends taps
 * on shortcuts, messages and scanned codes to where they lead. What is shown comes from HomeData,
 * which is provided here and so lives and dies with the page. The constructor asks for everything
 * but the income, which a pull to refresh fetches. Dialogs and notices outside the page are
 * reached through the events bus.
 */
import { Component, DestroyRef, inject, signal, viewChild } from '@angular/core';
import type { ScannedDevice } from '@api/device-kind.records';
import { HomeApiService, NOT_BOUND } from '@api/home-api.service';
import { AppInfoService } from '@core/app-info.service';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { LogService } from '@core/log.service';
import type { ReplyEnvelope } from '@core/request.service';
import { ScanService } from '@core/scan.service';
import { StorageService } from '@core/storage.service';
import { BAD_LINE, ToastService } from '@core/toast.service';
import { UserInfoService } from '@core/user-info.service';
import { DeviceOpenerService } from '@devices/device-opener.service';
import { IonContent, IonRefresher, IonRefresherContent, NavController } from '@ionic/angular';
import { AdBannerComponent } from '@ui/ad-banner/ad-banner.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import { MenuSheetComponent } from '@ui/menu/menu-sheet.component';
import { AlertService } from '@ui/popups/alert.service';
import { QuestionnaireComponent } from '../questionnaire/questionnaire.component';
import { HomeBanner } from './home-banner';
import { HomeCategoryComponent } from './home-category.component';
import { HomeData, type HomeMessage, type Shortcut } from './home-data';
import { HomeFeatureComponent } from './home-feature.component';
import { HomeTopComponent } from './home-top.component';

/**
 * The longest that the refresh spinner may turn, however slow the line is.
 */
const REFRESH_LIMIT_MS = 5000;
const NO_RIGHT = 403;

/** The first thing an operator sees each day: income, devices, what waits, and the ways on. */
@Component({
  selector: 'app-home',
  imports: [
    AdBannerComponent,
    DataBuriedPointDirective,
    HomeCategoryComponent,
    HomeFeatureComponent,
    HomeTopComponent,
    IconfontPipe,
    IonContent,
    IconComponent,
    IonRefresher,
    IonRefresherContent,
    LoadFailedComponent,
    MenuSheetComponent,
    QuestionnaireComponent,
  ],
  providers: [HomeBanner, HomeData],
  templateUrl: './home.page.html',
  styleUrl: './home.page.css',
})
export class HomePage {
  private readonly events = inject(EventsBusService);
  private readonly log = inject(LogService);
  private readonly storage = inject(StorageService);
  private readonly appInfo = inject(AppInfoService);
  private readonly userInfo = inject(UserInfoService);
  private readonly browser = inject(InAppBrowserService);
  private readonly nav = inject(NavController);
  private readonly api = inject(HomeApiService);
  private readonly scanner = inject(ScanService);
  private readonly opener = inject(DeviceOpenerService);
  private readonly toast = inject(ToastService);
  private readonly alert = inject(AlertService);

  /** Nobody could tell who is signed in. */
  protected readonly isUnknown = this.userInfo.isUnknown;
  protected readonly banner = inject(HomeBanner);
  protected readonly data = inject(HomeData);
  protected readonly showMessage = signal(true);
  private readonly content = viewChild.required(IonContent);
  private readonly menuSheet = viewChild.required(MenuSheetComponent);

  constructor() {
    void this.renewAppVersion();
    this.data.load();
    void this.loadAds();
    // HomeData starts afresh by itself once the operator's id changes, because its state hangs on
    // that id. What remains to do here is to ask again, put the slides back to the first one and
    // scroll up.
    const stop = this.events.$on('accountSwitchEvent', () => {
      this.data.load();
      void this.loadAds();
      this.events.$emit('initHomeSlideSwiper');
      void this.content().scrollToTop();
    });
    // $on hands back the function that ends the subscription. Without these calls the bus would go
    // on calling into a destroyed page.
    inject(DestroyRef).onDestroy(stop);
    inject(DestroyRef).onDestroy(this.events.$on('refreshComplainList', () => this.data.loadComplaints()));
  }

  /**
   * Ionic keeps a page alive beneath the ones opened over it, so this runs at every return, while
   * the constructor runs once.
   */
  ionViewWillEnter() {
    this.banner.refresh();
    this.log.franchiseeEvent('页面展出', { name: '首页' });
  }

  ionViewWillLeave() {
    this.menuSheet().close();
    this.events.$emit('hideQualificationCertAlert');
  }

  protected async refresh(refresher: IonRefresher) {
    // Closes the spinner even if a request hangs. It is also what closes it when the operator
    // can't be confirmed and the method returns early on the next line.
    setTimeout(() => refresher.complete(), REFRESH_LIMIT_MS);
    if (!(await this.userInfo.asyncUserInfoData())) return;
    this.data.load();
    // This is also true when another operator took over while the request was under way: the reply
    // is dropped then, and no failure is shown.
    const isLoaded = await this.data.loadIncome();
    void refresher.complete();
    if (isLoaded) void this.content().scrollToTop();
    else void this.toast.showToast('数据更新失败，请稍后重试');
  }

  /** After a sign-in whose operator could not be found out. */
  protected async askWhoItIs() {
    // Takes the same way as an account switch, so the listener in the constructor loads everything
    // for the operator now known.
    if (await this.userInfo.asyncUserInfoData()) this.events.$emit('accountSwitchEvent');
  }

  protected switchAccount() {
    this.nav.navigateForward('/account-switch');
  }

  /** Opens whatever the scanned code stands for; a device that nobody has bound can be bound. */
  protected readonly scan = command<void, ScannedDevice>(async (_, given) => {
    const qrCode = await given(this.scanner.scanQRCode());
    // The step for a refusal gets the platform's reply, or nothing when there was none; explain()
    // tells the two apart.
    return {
      send: () => this.api.scanDevice({ qrCode }),
      done: device => device && this.opener.open(device),
      failed: refusal => this.explain(refusal),
    };
  });

  private explain(refusal?: ReplyEnvelope) {
    // The shortcuts are already filtered by permission, so an operator without the right to bind
    // finds no entry here. A device that is not bound then ends in the last branch, with the
    // platform's own message or the general one.
    const bind = this.data.shortcuts().find(({ name }) => name === '绑定设备');
    if (!refusal) this.toast.showToast(BAD_LINE);
    else if (refusal.code === NO_RIGHT) this.toast.showToast('无权限查看该类型设备');
    else if (bind && NOT_BOUND.includes(refusal.code)) {
      // Goes through the same menu sheet as a tap on the shortcut itself, so both ways to binding
      // behave alike.
      const offer = () => this.menuSheet().tap(bind);
      this.alert.commonAlert('温馨提示', '设备未绑定，请先绑定', false, '去绑定', '取消', offer);
    } else this.toast.showToast(refusal.message || '操作失败，请重试');
  }

  protected openShortcut(entry: Shortcut) {
    // The sibling service lies outside the app and has no place in the menu sheet. Its address
    // arrives with a later reply, and until then a tap on this shortcut does nothing.
    if (entry.code !== 'halviFu') this.menuSheet().tap(entry);
    else if (entry.jumpUrl) void this.browser.createBrowser(entry.jumpUrl);
  }

  protected openMessage({ key }: HomeMessage) {
    // The bus events carry the whole notification and not just its key, so it is read again from
    // the current state. If it has gone in the meantime, nothing is sent.
    const { wpLiquid, simcard } = this.data.notifications();
    if (key === 'wpLiquid' && wpLiquid) this.events.$emit('showFullLiquidNotification', wpLiquid);
    if (key === 'simcard' && simcard) this.events.$emit('showFullSimTip', simcard);
    if (key === 'waterFilter') {
      const queryParams = { checkFilters: true };
      this.nav.navigateForward('/clearwater-home/devices-list/-1', { queryParams });
    }
  }

  /** The version of the installed app decides which update is offered. */
  private async renewAppVersion() {
    // The old version is removed before the new one is asked for, so nobody reads an outdated one
    // while waiting. The update hint goes out last because the version must be stored by then; if
    // the question fails, neither happens.
    this.storage.removeItem('appCode');
    const { appVersion } = await this.appInfo.getVersionNumber();
    this.storage.setItem('appCode', appVersion);
    this.events.$emit('updateTip');
  }

  /** First the banner, then the popup advertisement, then the notice on the operator's qualification. */
  private async loadAds() {
    await this.banner.load();
    // Handed along with the event, so the receiver of the advertisement request decides when the
    // qualification notice gets its turn. Nothing follows that notice, hence the empty inner
    // callback.
    const callback = () =>
      this.events.$emit('checkQualificationCert', { placement: 'home', callback: () => undefined });
    this.events.$emit('getPluginAdInfo', { callback });
  }
}
