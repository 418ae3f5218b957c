/*
 * Lets an owner register through the shared account form, and offers a second way for registering
 * on somebody else's behalf. The field list and the steps given to AccountForm make up the
 * registration, which ends on the status page. The second way asks for a password in an alert and
 * goes on to the entrusted registration.
 */
import { Component, inject } from '@angular/core';
import { LoginregisterService } from '@api/loginregister.service';
import { ToastService } from '@core/toast.service';
import { AlertController, IonContent, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { showOnce } from '@ui/popups/show-once';
import { AccountConstants } from '../account-form/account-fields';
import { AccountForm } from '../account-form/account-form';
import { AccountFormComponent } from '../account-form/account-form.component';
import { AgreementRowComponent } from '../account-form/agreement-row.component';

/** Registers a new owner. */
@Component({
  selector: 'app-register',
  imports: [AccountFormComponent, AgreementRowComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="注册" />
    <ion-content>
      <main class="page sign">
        <app-account-form [form]="form" buttonText="确定">
          <app-agreement-row [(agreed)]="form.agreed" />
        </app-account-form>
        <button type="button" class="link is-wide" (click)="askForEntrusted()">委托注册（非本人）</button>
      </main>
    </ion-content>
  `,
})
export class RegisterPage {
  private readonly accounts = inject(LoginregisterService);
  private readonly nav = inject(NavController);
  private readonly alerts = inject(AlertController);
  private readonly toast = inject(ToastService);

  /**
   * The agreement starts unticked and is bound both ways to the row in the template, so
   * `form.agreed` is the one place that holds it.
   */
  protected readonly form = new AccountForm(AccountConstants.registerFields, {
    agreed: false,
    send: form => this.accounts.register(form),
    done: () => this.nav.navigateForward('/registerstatus'),
  });

  /** Registering for somebody else is open to those who were given its password. */
  protected askForEntrusted() {
    // The handler returns nothing, and an Ionic alert stays open only if its handler returns
    // false. It therefore closes after a wrong password too, and the link has to be tapped again
    // for another try.
    void showOnce(this.alerts, {
      header: '温馨提示',
      message: '请输入密码',
      inputs: [{ name: 'password', type: 'text' }],
      buttons: [
        { text: '取消', role: 'cancel' },
        { text: '确定', handler: ({ password }) => this.openEntrusted(password) },
      ],
    });
  }

  private openEntrusted(password: string) {
    if (password === settings.entrustPassword) this.nav.navigateForward('/entrust');
    else this.toast.showToast('请输入正确的密码！');
  }
}
