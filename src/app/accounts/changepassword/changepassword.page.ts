/*
 * Joins the change-password fields to the request that saves them. AccountForm checks the texts
 * and calls send only when nothing is wrong; the template merely shows that form in a card.
 */
import { Component, inject } from '@angular/core';
import { LoginregisterService } from '@api/loginregister.service';
import { IonContent } from '@ionic/angular';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AccountConstants } from '../account-form/account-fields';
import { AccountForm } from '../account-form/account-form';
import { AccountFormComponent } from '../account-form/account-form.component';

/** Changes the password of the account that is signed in. */
@Component({
  selector: 'app-changepassword',
  imports: [AccountFormComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="修改密码" />
    <ion-content>
      <main class="page">
        <app-account-form [form]="form" buttonText="保存" inCard />
      </main>
    </ion-content>
  `,
})
export class ChangepasswordPage {
  private readonly accounts = inject(LoginregisterService);
  private readonly leave = leavePage();

  /**
   * Built in a field initializer because AccountForm calls inject. The new password and its
   * repetition are compared before sending: "abc123" against "abc124" ends in a message, and no
   * request goes out.
   */
  protected readonly form = new AccountForm(AccountConstants.changepasswordFields, {
    send: form => this.accounts.changePassword(form),
    said: () => '密码修改成功！',
    done: () => this.leave(1000),
  });
}
