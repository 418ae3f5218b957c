import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { formatTimestamp } from '@core/common-utils';
import { latest } from '@ui/flow/latest';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ActivityDetailComponent } from '../activity/activity-detail.component';
import { ActivityOriginComponent } from '../activity/activity-origin.component';
import { ActivityStatusPipe } from '../activity/activity-status.pipe';
import { ActivityTimesComponent } from '../activity/activity-times.component';
import { originOf } from '../activity/origin-of';
import { voidActivity } from '../activity/void-activity';

/** One activity that gives tickets on top of bought ones. */
@Component({
  selector: 'app-coupon-delivery-details',
  imports: [
    ActivityDetailComponent,
    ActivityOriginComponent,
    ActivityStatusPipe,
    ActivityTimesComponent,
    InfoRowComponent,
    YuanPipe,
  ],
  template: `
    <app-activity-detail kind="rechargeGift" code="1" [record]="record" (voided)="cancelMarket()">
      @if (record.value(); as activity) {
        <section class="card">
          <app-info-row label="活动状态">
            <b class="accent">{{ activity.status | activityStatus }}</b>
          </app-info-row>
          <app-info-row label="活动范围" [value]="activity.serviceSubjectName" />
          <app-info-row label="活动有效期">
            <app-activity-times [from]="timeOf(activity.startTime)" [to]="timeOf(activity.endTime)" />
          </app-info-row>
        </section>
        <section class="card">
          <header class="section-title"><h2>活动配置</h2></header>
          @for (tier of tiers(); track $index) {
            <app-info-row
              [label]="'购票：' + (tier.price | yuan) + '元'"
              [value]="'赠送票：' + (tier.giftAmount | yuan) + '元'"
            />
          }
        </section>
        <section class="card">
          <app-info-row label="备注" [value]="activity.remarks || '暂无备注'" />
          <app-activity-origin [of]="origin()" />
        </section>
      }
    </app-activity-detail>
  `,
  styles: `
    .accent {
      color: var(--accent);
    }
  `,
})
export class CouponDeliveryDetailsPage {
  private readonly client = inject(MarketingService);

  readonly id = input('');

  protected readonly record = latest((id: number) => this.client.billMarketDetails({ id }));
  protected readonly tiers = computed(() => {
    const content = this.record.value()?.content;
    return Array.isArray(content) ? content : [];
  });
  protected readonly timeOf = (at: number) => formatTimestamp(at);
  protected readonly origin = computed(() => originOf(this.record.value()));

  protected readonly cancelMarket = voidActivity(() => {
    const id = this.record.value()?.id;
    return id
      ? { send: () => this.client.cancelMarket({ id }), reload: () => this.record.reload() }
      : undefined;
  });

  constructor() {
    effect(() => {
      const id = Number(this.id());
      if (id) untracked(() => this.record.load(id));
    });
  }
}
