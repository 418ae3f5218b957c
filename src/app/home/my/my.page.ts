/*
 * Shows the operator's own page and decides where each of its rows leads. Name, certification and
 * visible rows are derived from the signed-in operator, so they follow when that record is renewed
 * on entering. The bank card is asked for on entering too, so that a later tap on its row can
 * often go on without waiting.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { UserInfoApiService } from '@api/user-info-api.service';
import { AppInfoService } from '@core/app-info.service';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { PermissionService } from '@core/permission.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { CERTIFIED, certificationPage, certificationState } from './certification';
import { type MyMenuItem, myMenuItems } from './my-menu';

/** The operator's own page: name, money, papers, help. */
@Component({
  selector: 'app-my',
  imports: [DataBuriedPointDirective, IconfontPipe, IonContent, IconComponent, NavHeaderComponent],
  templateUrl: './my.page.html',
  styleUrl: './my.page.css',
})
export class MyPage {
  private readonly userInfoApi = inject(UserInfoApiService);
  private readonly userInfo = inject(UserInfoService);
  private readonly permissions = inject(PermissionService);
  private readonly appInfo = inject(AppInfoService);
  private readonly events = inject(EventsBusService);
  private readonly browser = inject(InAppBrowserService);
  private readonly nav = inject(NavController);

  protected readonly operator = computed(() => this.userInfo.getUserInfo());
  protected readonly certified = computed(() => this.operator()?.authStatus === CERTIFIED);
  protected readonly state = computed(() => certificationState(this.operator()?.authStatus));
  /**
   * Row 6 needs more than its permission: the operator's record must also have showCooperation
   * set. The number refers to the id in myMenuItems and has to change along with it.
   */
  protected readonly rows = computed(() =>
    myMenuItems.filter(
      ({ id, permission }) =>
        this.permissions.checkPermission(permission) && (id !== 6 || this.operator()?.showCooperation),
    ),
  );
  protected readonly version = settings.bundleVersion;
  protected readonly nativeVersion = signal('');

  private readonly bankCard = latest((_: void) => this.userInfoApi.getCardBankCard());

  /**
   * Runs at every entry, since Ionic may keep the page alive in between. A certification or card
   * changed on another page is thereby asked for again.
   */
  ionViewWillEnter() {
    this.userInfo.userInfoData();
    void this.bankCard.load();
    void this.showVersion();
    this.events.$emit('checkQualificationCert', { placement: 'my', callback: () => undefined });
  }

  ionViewWillLeave() {
    this.events.$emit('hideQualificationCertAlert');
  }

  private async showVersion() {
    const { appVersion } = await this.appInfo.getVersionNumber();
    this.nativeVersion.set(appVersion);
  }

  protected openSettings() {
    this.nav.navigateForward('/setting');
  }

  /**
   * The order matters: rows 2 and 3 have neither an address nor a route, so they must be caught
   * before the last branch, which would otherwise navigate to "/undefined".
   */
  protected open({ id, routeName, remoteUrl }: MyMenuItem) {
    if (remoteUrl) void this.browser.createBrowser(remoteUrl);
    else if (id === 2) this.openCertification();
    else if (id === 3) this.openBankCard();
    else this.nav.navigateForward(`/${routeName}`);
  }

  private openCertification() {
    const operator = this.operator();
    if (!operator) return;
    // In state 1 with kind 0 this gives the personal page with stepIndex 1. Outside states 1 and 2
    // there are no query parameters.
    const { route, queryParams } = certificationPage(operator);
    this.nav.navigateForward(route, { queryParams });
  }

  private readonly openBankCard = command(async (_, given) => {
    if (!this.operator()) return undefined;
    // A card can be reached only once certified. Anyone else is told so first and then led to the
    // certification, and the card is not looked up.
    if (!this.certified()) {
      await given({
        header: '温馨提示',
        message: '实名认证未通过,请先进行实名认证!',
        confirm: '去实名认证',
      });
      this.openCertification();
      return undefined;
    }
    // Uses the answer from entering the page if it has come, and otherwise asks again and waits
    // for it.
    const isKnown = this.bankCard.state() === 'ready';
    const card = isKnown ? this.bankCard.value() : await given(this.userInfoApi.getCardBankCard());
    // No data and an empty object both count as no card, which leads to the page for adding one.
    const isBound = Object.keys(card ?? {}).length > 0;
    void this.nav.navigateForward(isBound ? '/my/bank-result' : '/my/bankcard');
    return undefined;
  });
}
