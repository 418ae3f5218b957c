/*
 * Lets operators rename their account and sign out. The alias is edited in a draft of its own and
 * reaches the shown `alias` only once it has been saved. Signing out asks first, then forgets the
 * account and its token, clears what the phone keeps for this operator, and puts the login page at
 * the root.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { UserInfoApiService } from '@api/user-info-api.service';
import { StorageService } from '@core/storage.service';
import { TraceLogService } from '@core/trace-log.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';

/** What the phone keeps for one operator beside the account: each key ends in the operator's id. */
const OWN_KEYS = [
  'lastBindStore_',
  'lastBindShowerBle_',
  'controlBoxLastBindStore_',
  'homeIncomeCache_',
  'homeNotifications_',
];

/** Where operators change their account, and sign out. */
@Component({
  selector: 'app-setting',
  imports: [
    CheckPermissionDirective,
    FixConfirmFooterComponent,
    IonContent,
    IconComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    PopupCustomComponent,
    RouterLink,
  ],
  templateUrl: './setting.page.html',
  styles: `
    .field {
      margin-block-end: var(--s24);
    }
  `,
})
export class SettingPage {
  private readonly userInfo = inject(UserInfoService);
  private readonly userInfoApi = inject(UserInfoApiService);
  private readonly storage = inject(StorageService);
  private readonly traceLog = inject(TraceLogService);
  private readonly nav = inject(NavController);

  protected readonly user = computed(() => this.userInfo.getUserInfo());
  /** A changed one stands here at once, whenever the record follows. */
  protected readonly alias = linkedSignal(() => this.user()?.alias);
  /**
   * The draft in the field, kept apart from `alias` so that giving up an edit changes nothing on
   * the page.
   */
  protected readonly aliasInput = signal('');
  protected readonly editing = signal(false);

  protected readonly saveAlias = command(() => {
    // Read once, so that the text sent and the text shown afterwards are the same even if the
    // field changes meanwhile.
    const alias = this.aliasInput();
    return {
      busy: 'loading...',
      send: () => this.userInfoApi.updateSettingAlias({ alias }),
      // The new alias is set by hand first; when the user record changes later, `alias` is worked
      // out from that again.
      changed: () => {
        this.alias.set(alias);
        this.userInfo.userInfoData();
      },
      said: () => '备注名修改成功',
      done: () => this.editing.set(false),
    };
  });

  /**
   * Fills the draft anew at each opening, so that an abandoned one does not come back. An operator
   * without an alias starts with an empty field.
   */
  protected editAlias() {
    this.aliasInput.set(this.alias() ?? '');
    this.editing.set(true);
    this.traceLog.event({ name: '设置-备注名', page: '设置' });
  }

  protected readonly askToLogOut = command(async (_, given) => {
    this.traceLog.event({ name: '设置-退出登录', page: '设置' });
    // Signing out waits for the answer. The command has nothing to send afterwards, hence the
    // undefined.
    await given({ header: '提示', message: '是否退出登录！', confirm: '确定' });
    this.logOut();
    return undefined;
  });

  private logOut() {
    // Taken before the account is forgotten and the token dropped, since the keys below still need
    // it.
    const id = this.user()?.id;
    if (id) this.userInfo.forgetAccount(id);
    this.userInfo.dropToken();
    // For id 42 this removes "lastBindStore_42" and its like; what the phone keeps for other
    // operators stays.
    for (const key of OWN_KEYS) this.storage.removeItem(`${key}${id}`);
    // As the new root, so that no screen of this operator stays open underneath.
    this.nav.navigateRoot('/login');
  }
}
