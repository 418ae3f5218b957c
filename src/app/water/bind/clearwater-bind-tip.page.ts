/*
 * Shows two steps to complete before binding and then leads on to the choice of device. The notice
 * component decides when to move on: its `go` event runs `next`, and `skipKey` tells it which
 * setting belongs to this notice.
 */
import { Component, inject } from '@angular/core';
import { BindNoticeComponent } from '@devices/bind/bind-notice.component';
import { IonContent, NavController } from '@ionic/angular';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

/** What has to be ready before a drinking-water device is bound. */
@Component({
  selector: 'app-clearwater-bind-tip',
  imports: [BindNoticeComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="快速绑定" />
    <ion-content>
      <main class="page">
        <app-bind-notice skipKey="clearWaterSkip" (go)="next()">
          <p class="row">第一步，设备安装调试完毕</p>
          <p class="row">第二步，确保设备已通电</p>
        </app-bind-notice>
      </main>
    </ion-content>
  `,
})
export class ClearwaterBindTipPage {
  private readonly nav = inject(NavController);

  protected next() {
    this.nav.navigateForward('/clearwater-home/bind-devices');
  }
}
