import { Component, computed, inject, input, numberAttribute, OnInit } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { latest } from '@ui/flow/latest';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ActivityDetailComponent } from '../activity/activity-detail.component';
import { ActivityOriginComponent } from '../activity/activity-origin.component';
import { ActivityStatusPipe } from '../activity/activity-status.pipe';
import { ActivityTimesComponent } from '../activity/activity-times.component';
import { originOf } from '../activity/origin-of';
import { voidActivity } from '../activity/void-activity';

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
    <app-activity-detail kind="newUser" code="2" [record]="activity" (voided)="cancel()">
      @if (activity.value(); as info) {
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
          <app-info-row label="每人补贴金额" [value]="(gift() | yuan) + '元'" />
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
          <app-activity-origin [of]="origin()" />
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
export class UserSubsidyDetailsPage implements OnInit {
  private readonly client = inject(MarketingService);
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);

  readonly id = input(0, { transform: numberAttribute });

  protected readonly activity = latest((query: { id: number }) => this.client.billMarketDetails(query));
  protected readonly origin = computed(() => originOf(this.activity.value()));
  protected readonly gift = computed(() => {
    const content = this.activity.value()?.content;
    return content && 'giftAmount' in content ? content.giftAmount : 0;
  });
  protected readonly cancel = voidActivity(() => {
    const activity = this.activity.value();
    return (
      activity && {
        send: () => this.client.cancelMarket({ id: activity.id }),
        reload: () => this.activity.reload(),
      }
    );
  });

  ngOnInit() {
    if (this.id()) this.activity.load({ id: this.id() });
  }

  protected showUsers() {
    const { id, numStatistic } = this.activity.value()!;
    if (!numStatistic) return void this.toast.showToast('暂无新用户');
    this.nav.navigateForward('/marketing-home/user-subsidy-list', { queryParams: { id } });
  }
}
