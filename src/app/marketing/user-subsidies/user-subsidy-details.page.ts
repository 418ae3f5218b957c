import { Component, inject, input } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ActivityDetailComponent } from '../activity/activity-detail.component';
import { ActivityOriginComponent } from '../activity/activity-origin.component';
import { ActivityStatusPipe } from '../activity/activity-status.pipe';
import { ActivityTimesComponent } from '../activity/activity-times.component';
import { ticketActivity } from '../activity/ticket-activity';

/** What new users were given, how many came, and the code that brings them. */
@Component({
  selector: 'app-user-subsidy-details',
  imports: [
    ActivityDetailComponent,
    ActivityOriginComponent,
    ActivityStatusPipe,
    ActivityTimesComponent,
    InfoRowComponent,
    TimeFormatPipe,
    YuanPipe,
  ],
  template: `
    <app-activity-detail kind="newUser" code="2" [record]="activity.record" (voided)="activity.end()">
      @if (activity.record.value(); as info) {
        <section class="card">
          <app-info-row label="活动状态">
            <b>{{ info.status | activityStatus }}</b>
          </app-info-row>
          <app-info-row label="活动范围" [value]="info.serviceSubjectName" />
          <app-info-row label="活动有效期">
            <app-activity-times [from]="info.startTime | timeFormat" [to]="info.endTime | timeFormat" />
          </app-info-row>
        </section>
        <section class="card">
          <app-info-row label="每人补贴金额" [value]="(activity.gifts()[0]?.giftAmount | yuan) + '元'" />
          <app-info-row label="共补贴金额" [value]="(info.giftAmountStatistic | yuan) + '元'" />
          <app-info-row
            opens
            [label]="'新用户(' + info.numStatistic + '位)'"
            link="去查看"
            (linkClick)="showUsers()"
          />
        </section>
        <section class="card">
          <app-info-row label="备注" [value]="info.remarks || '暂无备注'" />
          <app-activity-origin [of]="activity.origin()" />
        </section>
      }
    </app-activity-detail>
  `,
  styles: `
    b {
      color: var(--accent);
    }
  `,
})
export class UserSubsidyDetailsPage {
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);

  readonly id = input('');

  protected readonly activity = ticketActivity(this.id);

  protected showUsers() {
    const { id, numStatistic } = this.activity.record.value()!;
    if (!numStatistic) return void this.toast.showToast('暂无新用户');
    this.nav.navigateForward('/marketing-home/user-subsidy-list', { queryParams: { id } });
  }
}
