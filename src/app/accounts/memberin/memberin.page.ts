/*
 * Signs in staff with their own mobile and password and the mobile of the owner. The answer to the
 * request is handed to EnterHomeService, which stores the token and opens the home screen.
 */
import { Component, inject } from '@angular/core';
import { LoginregisterService } from '@api/loginregister.service';
import { IonContent } from '@ionic/angular';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AccountConstants } from '../account-form/account-fields';
import { AccountForm } from '../account-form/account-form';
import { AccountFormComponent } from '../account-form/account-form.component';
import { EnterHomeService } from '../enter-home.service';

/** Where staff sign in, naming the owner they work for. */
@Component({
  selector: 'app-memberin',
  imports: [AccountFormComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="子账户登录" />
    <ion-content>
      <main class="page sign">
        <app-account-form [form]="form" buttonText="登录" />
      </main>
    </ion-content>
  `,
})
export class MemberinPage {
  private readonly accounts = inject(LoginregisterService);
  private readonly enterHome = inject(EnterHomeService);

  /**
   * No success text is given here, because EnterHomeService shows its own toast.
   */
  protected readonly form = new AccountForm(AccountConstants.memberinFields, {
    send: form => this.accounts.managerLogin(form),
    // An answer without a token is passed on as undefined; EnterHomeService then reports a failed
    // sign-in and does not open home.
    done: signedIn => this.enterHome.signedIn(signedIn?.token),
  });
}
