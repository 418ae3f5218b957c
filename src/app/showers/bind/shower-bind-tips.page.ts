/*
 * Lists the preparations for a bind and leads on to the choice of a kind. The lines are passed as
 * content into the shared notice, which gets the key that start-binding exports and whose go event
 * opens the next page.
 */
import { Component, inject } from '@angular/core';
import { BindNoticeComponent } from '@devices/bind/bind-notice.component';
import { IonContent, NavController } from '@ionic/angular';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { SKIPS_NOTICE } from '../start-binding';

/** What has to be ready before a shower is bound. */
@Component({
  selector: 'app-shower-bind-tips',
  imports: [BindNoticeComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="快速绑定" />
    <ion-content>
      <main class="page">
        <app-bind-notice [skipKey]="skipKey" (go)="next()">
          @for (line of lines; track line) {
            <p class="row">{{ line }}</p>
          }
        </app-bind-notice>
      </main>
    </ion-content>
  `,
})
export class ShowerBindTipsPage {
  private readonly nav = inject(NavController);

  protected readonly skipKey = SKIPS_NOTICE;
  /**
   * Each line serves as its own key in the loop of the template, so no two may be alike.
   */
  protected readonly lines = [
    '第一步，设备安装调试完毕',
    '第二步，确保设备已通电',
    '若您的设备是WiFih或者蓝牙通讯，需要',
    '第三步，打开手机端蓝牙，开启App蓝牙权限',
  ];

  protected next() {
    this.nav.navigateForward('/shower-home/select-kind');
  }
}
