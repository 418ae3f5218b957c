import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

/** Still without content; no screen leads here. */
@Component({
  selector: 'app-activity-statistics',
  imports: [IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="营销统计" [showRightBtn]="true" rightBtnText="帮助中心" />
    <ion-content />
  `,
})
export class ActivityStatisticsPage {}
