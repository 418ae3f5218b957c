import { Component, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { LoginregisterService, SignedIn } from '@api/loginregister.service';
import { AppInfoService } from '@core/app-info.service';
import { SplashService } from '@core/splash.service';
import { StorageService } from '@core/storage.service';
import { IonContent } from '@ionic/angular';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AccountConstants } from '../account-form/account-fields';
import { AccountForm } from '../account-form/account-form';
import { AccountFormComponent } from '../account-form/account-form.component';
import { EnterHomeService } from '../enter-home.service';

/** Where an owner signs in, and the door to staff sign-in, registration and password recovery. */
@Component({
  selector: 'app-login',
  imports: [AccountFormComponent, IonContent, NavHeaderComponent, RouterLink],
  templateUrl: './login.page.html',
  styleUrl: './login.page.css',
})
export class LoginPage {
  private readonly accounts = inject(LoginregisterService);
  private readonly enterHome = inject(EnterHomeService);
  private readonly appInfo = inject(AppInfoService);
  private readonly storage = inject(StorageService);

  /** Comes with the address when there is a screen to go back to. */
  readonly showBackBtn = input<string>();

  protected readonly form = new AccountForm(AccountConstants.loginFields, {
    send: form => this.accounts.login(form),
    done: signedIn => this.enter(signedIn),
  });

  constructor() {
    // This can be the first screen of a run.
    inject(SplashService)
      .hideSplash()
      .catch(() => undefined);
  }

  private enter(signedIn?: SignedIn) {
    this.form.revealed.set(false);
    if (signedIn?.token) this.renewAppCode();
    return this.enterHome.signedIn(signedIn?.token);
  }

  /** The app may have been updated since its version was stored. */
  private async renewAppCode() {
    this.storage.removeItem('appCode');
    const { appVersion } = await this.appInfo.getVersionNumber();
    this.storage.setItem('appCode', appVersion);
  }
}
