import { Component, inject, signal } from '@angular/core';
import { StorageService } from '@core/storage.service';
import { isExpired, readToken } from '@core/token';
import { StoredAccount, UserInfoService } from '@core/user-info.service';
import { AlertController, IonContent, NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { confirmed } from '@ui/flow/command';
import { ownLoading } from '@ui/flow/own-loading';
import { watchPresence } from '@ui/flow/presence';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertService } from '@ui/popups/alert.service';
import { addCircleOutline, checkmarkCircle, trashOutline } from 'ionicons/icons';
import { EnterHomeService } from '../enter-home.service';

addIcons({ addCircleOutline, checkmarkCircle, trashOutline });

const MOST_ACCOUNTS = 20;

/** The accounts that have signed in on this phone: a tap goes on as another one, without its password. */
@Component({
  selector: 'app-account-switch',
  imports: [DataBuriedPointDirective, IonContent, IconComponent, NavHeaderComponent],
  templateUrl: './account-switch.page.html',
  styleUrl: './account-switch.page.css',
})
export class AccountSwitchPage {
  private readonly userInfo = inject(UserInfoService);
  private readonly storage = inject(StorageService);
  private readonly enterHome = inject(EnterHomeService);
  private readonly loading = ownLoading();
  private readonly presence = watchPresence();
  private readonly alert = inject(AlertService);
  private readonly alerts = inject(AlertController);
  private readonly nav = inject(NavController);

  protected readonly accounts = signal<StoredAccount[]>([]);
  private switching = false;

  constructor() {
    // Operators who signed in before the phone kept a list are entered now.
    const operator = this.userInfo.getUserInfo();
    if (!this.userInfo.getAccounts().length && operator) this.userInfo.setAccount({ alias: operator.alias });
    this.accounts.set(this.userInfo.getAccounts());
  }

  protected async select(account: StoredAccount) {
    if (this.switching) return;
    if (!isUsable(account)) return this.signIn();
    if (account.isCurrent) {
      return this.tell(
        this.accounts().length > 1
          ? '您选择的是当前登录的账号！'
          : '当前只有一个账号，请点击下方的【添加账号】新增后切换！',
      );
    }
    this.switching = true;
    // It stays until he is the other one: nothing is to be tapped as somebody that he soon is not.
    this.loading.show();
    const outcome = await this.enterHome.switchTo(account, this.presence());
    this.loading.hide();
    this.switching = false;
    if (outcome === 'refused') this.signIn();
  }

  protected add() {
    if (this.accounts().length >= MOST_ACCOUNTS) this.tell('账号数量最大支持20个！');
    else this.signIn();
  }

  protected async askToDelete({ userId, mobile }: StoredAccount) {
    const question = { header: '⚠️警告', message: `请确认删除${mobile}这个账号！`, confirm: '确认删除' };
    if (!(await confirmed(this.alerts, question))) return;
    this.userInfo.forgetAccount(userId);
    this.storage.removeItem(`homeIncomeCache_${userId}`);
    this.accounts.set(this.userInfo.getAccounts());
  }

  private signIn() {
    this.nav.navigateForward('/login', { queryParams: { showBackBtn: true } });
  }

  private tell(message: string) {
    this.alert.commonAlert('温馨提醒', message, true, '我知道了');
  }
}

/** Whether the phone still holds a token with which this very account can go on. */
function isUsable({ token, userId }: StoredAccount) {
  return Number(readToken(token)?.id) === Number(userId) && !isExpired(token);
}
