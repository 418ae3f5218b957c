import { Component, computed, inject, signal } from '@angular/core';
import type { BankCardRecord } from '@api/capital.records';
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
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertService } from '@ui/popups/alert.service';
import { callOutline, chevronForward } from 'ionicons/icons';
import { CERTIFIED, certificationPage, certificationState } from './certification';
import { type MyMenuItem, myMenuItems } from './my-menu';

addIcons({ callOutline, chevronForward });

/** The operator's own page: who he is, his money, his papers, help. */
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
  private readonly alert = inject(AlertService);
  private readonly nav = inject(NavController);

  protected readonly operator = computed(() => this.userInfo.getUserInfo());
  protected readonly certified = computed(() => this.operator()?.authStatus === CERTIFIED);
  protected readonly state = computed(() => certificationState(this.operator()?.authStatus));
  protected readonly rows = computed(() =>
    myMenuItems.filter(
      ({ id, permission }) =>
        this.permissions.checkPermission(permission) && (id !== 6 || this.operator()?.showCooperation),
    ),
  );
  protected readonly version = settings.bundleVersion;
  protected readonly nativeVersion = signal('');

  private readonly bankCard = latest(() => this.userInfoApi.getCardBankCard());
  private readonly askForBankCard = command<void, BankCardRecord>(() => ({
    busy: 'loading...',
    send: () => this.userInfoApi.getCardBankCard(),
    done: card => this.showBankCard(card),
  }));

  constructor() {}

  ionViewWillEnter() {
    this.load();
    void this.showVersion();
    this.events.$emit('checkQualificationCert', { placement: 'my', callback: () => undefined });
  }

  ionViewWillLeave() {
    this.events.$emit('hideQualificationCertAlert');
  }

  private load() {
    this.userInfo.userInfoData();
    if (this.permissions.checkPermission('franchisee')) this.bankCard.load({});
  }

  private async showVersion() {
    const { appVersion } = await this.appInfo.getVersionNumber();
    this.nativeVersion.set(appVersion);
  }

  protected openSettings() {
    this.nav.navigateForward('/setting');
  }

  protected open({ id, routeName, remoteUrl }: MyMenuItem) {
    if (remoteUrl) void this.browser.createBrowser(remoteUrl);
    else if (id === 2) this.openCertification();
    else if (id === 3) this.openBankCard();
    else this.nav.navigateForward(`/${routeName}`);
  }

  private openCertification() {
    const operator = this.operator();
    if (!operator) return;
    const { route, queryParams } = certificationPage(operator);
    this.nav.navigateForward(route, { queryParams });
  }

  private openBankCard() {
    if (!this.operator()) return;
    if (!this.certified()) {
      const goOn = () => this.openCertification();
      const message = '实名认证未通过,请先进行实名认证!';
      this.alert.commonAlert('温馨提示', message, false, '去实名认证', '取消', goOn);
    } else if (this.bankCard.state() === 'ready') this.showBankCard(this.bankCard.value());
    else this.askForBankCard();
  }

  private showBankCard(card?: BankCardRecord) {
    const isBound = Object.keys(card ?? {}).length > 0;
    this.nav.navigateForward(isBound ? '/my/bank-result' : '/my/bankcard');
  }
}
