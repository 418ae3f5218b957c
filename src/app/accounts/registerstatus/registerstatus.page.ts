/*
 * Tells that a registration has succeeded and leads on to signing in; it loads and checks nothing
 * itself, as the register page opens it for its `done` step.
 */
import { Component, inject } from '@angular/core';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

/** Confirms a registration. */
@Component({
  selector: 'app-registerstatus',
  imports: [IonContent, IconComponent, NavHeaderComponent, NorvubuttonComponent],
  template: `
    <app-nav-header title="注册" />
    <ion-content>
      <main class="page sign">
        <h2 class="success"><app-icon name="checkmarkCircle" />注册成功</h2>
        <app-norvubutton buttonText="去登录" (clickFn)="nav.navigateForward('/login')" />
      </main>
    </ion-content>
  `,
})
export class RegisterstatusPage {
  /**
   * Protected instead of private, because the template calls it directly.
   */
  protected readonly nav = inject(NavController);
}
