/*
 * Joins the entrust fields, the partner notice and the request that registers an owner through an
 * agent. The tick in the agreement row and the form share one signal, form.agreed, so submit sees
 * at once whether the notice is accepted.
 */
import { Component, inject } from '@angular/core';
import { LoginregisterService } from '@api/loginregister.service';
import { IonContent, NavController } from '@ionic/angular';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AccountConstants } from '../account-form/account-fields';
import { AccountForm } from '../account-form/account-form';
import { AccountFormComponent } from '../account-form/account-form.component';
import { AgreementRowComponent } from '../account-form/agreement-row.component';

/** Registers an owner through somebody else, who gets the SMS code. */
@Component({
  selector: 'app-entrust',
  imports: [AccountFormComponent, AgreementRowComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="委托注册（非本人）" />
    <ion-content>
      <main class="page sign">
        <app-account-form [form]="form" buttonText="确定">
          <app-agreement-row [(agreed)]="form.agreed" />
        </app-account-form>
      </main>
    </ion-content>
  `,
})
export class EntrustPage {
  private readonly accounts = inject(LoginregisterService);
  private readonly nav = inject(NavController);

  /**
   * Starts unaccepted, so a complete form is still held back until the tick is set. The SMS code
   * goes to agentMobile instead of the default mobile field.
   */
  protected readonly form = new AccountForm(AccountConstants.entrustFields, {
    agreed: false,
    smsTo: 'agentMobile',
    send: form => this.accounts.agentRegister(form),
    said: () => '委托注册成功！',
    // Nobody is signed in by this registration, so the way leads to the login page.
    done: () => this.nav.navigateForward('/login'),
  });
}
