/*
 * Changes the sign-in number through the shared account form. After the change it has the user's
 * record fetched again, announces 'userInfoRefresh' to the rest of the app, shows a message and
 * leaves.
 */
import { Component, inject } from '@angular/core';
import { LoginregisterService } from '@api/loginregister.service';
import { EventsBusService } from '@core/events-bus.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent } from '@ionic/angular';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AccountConstants } from '../account-form/account-fields';
import { AccountForm } from '../account-form/account-form';
import { AccountFormComponent } from '../account-form/account-form.component';

/** Changes the mobile number with which the account signs in. */
@Component({
  selector: 'app-setphone',
  imports: [AccountFormComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="更换手机号" />
    <ion-content>
      <main class="page">
        <app-account-form [form]="form" buttonText="更换手机号" inCard />
      </main>
    </ion-content>
  `,
})
export class SetphonePage {
  private readonly accounts = inject(LoginregisterService);
  private readonly userInfo = inject(UserInfoService);
  private readonly events = inject(EventsBusService);
  private readonly leave = leavePage();

  protected readonly form = new AccountForm(AccountConstants.setphoneFields, {
    send: form => this.accounts.changeMobile(form),
    // The event goes out one second after userInfoData() was called, which is not awaited here.
    // The timer does not belong to the page and fires even when the page has been left by then.
    changed: () => {
      this.userInfo.userInfoData();
      setTimeout(() => this.events.$emit('userInfoRefresh'), 1000);
    },
    said: () => '修改手机号成功！',
    done: () => this.leave(1000),
  });
}
