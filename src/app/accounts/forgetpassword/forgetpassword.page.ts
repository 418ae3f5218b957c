/*
 * Joins the recovery fields to the request that sets a new password. AccountForm checks the texts
 * and the repeated password before send runs, and the page is left once that has succeeded.
 */
import { Component, inject } from '@angular/core';
import { LoginregisterService } from '@api/loginregister.service';
import { IonContent } from '@ionic/angular';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AccountConstants } from '../account-form/account-fields';
import { AccountForm } from '../account-form/account-form';
import { AccountFormComponent } from '../account-form/account-form.component';

/** Sets a new password for an account that cannot sign in. */
@Component({
  selector: 'app-forgetpassword',
  imports: [AccountFormComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="找回密码" />
    <ion-content>
      <main class="page sign">
        <app-account-form [form]="form" buttonText="验证" />
      </main>
    </ion-content>
  `,
})
export class ForgetpasswordPage {
  private readonly accounts = inject(LoginregisterService);
  private readonly leave = leavePage();

  /**
   * No smsTo is given, so the code goes to the number typed in the mobile field. Its check covers
   * that field alone, so a code can be requested while the passwords are still empty.
   */
  protected readonly form = new AccountForm(AccountConstants.forgetpasswordFields, {
    send: form => this.accounts.findPassword(form),
    said: () => '密码修改成功！',
    done: () => this.leave(1000),
  });
}
