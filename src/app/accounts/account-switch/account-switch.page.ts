/*
 * Shows the accounts stored on this phone and lets the operator switch to one, add one or delete
 * one. The list is a signal filled from UserInfoService when the page is built, and filled again
 * after a deletion, since it does not follow the store by itself. A tapped account goes on through
 * EnterHomeService when its token still fits, and through the login page otherwise.
 */
import { Component, inject, signal } from '@angular/core';
import { StorageService } from '@core/storage.service';
import { isExpired, readToken } from '@core/token';
import { StoredAccount, UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertService } from '@ui/popups/alert.service';
import { EnterHomeService } from '../enter-home.service';

/**
 * The message in add spells out the same number, so the two have to change together.
 */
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
  private readonly alert = inject(AlertService);
  private readonly nav = inject(NavController);

  protected readonly accounts = signal<StoredAccount[]>([]);

  constructor() {
    // Operators who signed in before the phone kept a list are entered now.
    const operator = this.userInfo.getUserInfo();
    // Runs only when the list is empty and an operator is known. It has to come before the list is
    // read below, or the new entry would not be shown.
    if (!this.userInfo.getAccounts().length && operator) this.userInfo.setAccount({ alias: operator.alias });
    this.accounts.set(this.userInfo.getAccounts());
  }

  protected readonly select = command(async (account: StoredAccount, given) => {
    // The token is tested first, so even the current account goes to the login page once its token
    // has expired. Only then does it matter whether the account is already in use.
    if (!isUsable(account)) this.signIn();
    else if (!account.isCurrent) await given(this.enterHome.switchTo(account.token));
    else if (this.accounts().length > 1) this.tell('您选择的是当前登录的账号！');
    else this.tell('当前只有一个账号，请点击下方的【添加账号】新增后切换！');
    return undefined;
  });

  protected add() {
    // With 19 accounts stored the login page still opens; with 20 the message appears instead.
    if (this.accounts().length >= MOST_ACCOUNTS) this.tell('账号数量最大支持20个！');
    else this.signIn();
  }

  protected readonly askToDelete = command(async ({ userId, mobile }: StoredAccount, given) => {
    // The removal stands after this awaited question, so nothing is deleted before it has been
    // answered.
    await given({ header: '⚠️警告', message: `请确认删除${mobile}这个账号！`, confirm: '确认删除' });
    this.userInfo.forgetAccount(userId);
    // These caches are kept per account, with the id at the end of the key: for user 7,
    // homeIncomeCache_7 and homeNotifications_7.
    for (const key of ['homeIncomeCache_', 'homeNotifications_']) this.storage.removeItem(key + userId);
    this.accounts.set(this.userInfo.getAccounts());
    return undefined;
  });

  private signIn() {
    void this.nav.navigateForward('/login', { queryParams: { showBackBtn: true } });
  }

  private tell(message: string) {
    void this.alert.commonAlert('温馨提醒', message, true, '我知道了');
  }
}

/** Whether the phone still holds a token with which this very account can go on. */
function isUsable({ token, userId }: StoredAccount) {
  // Number on both sides lets an id of "7" match 7. A token without a readable id gives NaN, which
  // equals nothing, so such an account has to sign in again.
  return Number(readToken(token)?.id) === Number(userId) && !isExpired(token);
}
