import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { formatTimestamp } from '@core/common-utils';
import { NavController } from '@ionic/angular';
import { latest } from '@ui/flow/latest';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ActivityDetailComponent } from '../activity/activity-detail.component';
import { ActivityOriginComponent } from '../activity/activity-origin.component';
import { ActivityTimesComponent } from '../activity/activity-times.component';
import { originOf } from '../activity/origin-of';
import { voidActivity } from '../activity/void-activity';

/** One periodic subsidy: who gets how much, how often, and what has come of it. */
@Component({
  selector: 'app-period-details',
  imports: [
    ActivityDetailComponent,
    ActivityOriginComponent,
    ActivityTimesComponent,
    InfoRowComponent,
    YuanPipe,
  ],
  template: `
    <app-activity-detail kind="periodAllowance" code="3" [record]="record" (voided)="cancelPeriodAllowance()">
      @if (record.value(); as activity) {
        <section class="card">
          <app-info-row label="状态">
            <b class="accent">{{ activity.statusName }}</b>
          </app-info-row>
          <app-info-row label="活动范围" [value]="activity.serviceSubjectName" />
          <app-info-row label="活动有效期">
            <app-activity-times
              between=" 至"
              [from]="timeOf(activity.startTime)"
              [to]="timeOf(activity.endTime)"
            />
          </app-info-row>
        </section>
        <section class="card">
          @if (activity.subsidyPerson === 2) {
            <app-info-row
              opens
              label="补贴对象"
              [value]="'部分用户' + activity.subsidyCount + '人'"
              (click)="goUserlist()"
            />
          } @else {
            <app-info-row label="补贴对象" [value]="activity.subsidyPerson === 1 ? '全员' : ''" />
          }
          <app-info-row label="补贴周期" [value]="activity.subsidyWay === 1 ? '每天' : '每月'" />
          <app-info-row label="单人补贴金额(元)" [value]="activity.subsidyAmount | yuan" />
          <app-info-row
            label="是否周期结转"
            [value]="activity.carryOverWay === 1 ? '自动结转' : '不做结转'"
          />
          <app-info-row label="活动总结" />
          <p class="summary-box">{{ activity.marketingNote || '暂无' }}</p>
        </section>
        <section class="card">
          <app-info-row label="备注" [value]="activity.remarks" />
          <app-activity-origin [of]="origin()" />
        </section>
      }
    </app-activity-detail>
  `,
  styles: `
    .accent {
      color: var(--accent);
    }
    .summary-box {
      margin-block-end: var(--s12);
      padding: var(--s12);
      border: 1px solid var(--line);
      border-radius: var(--round-s);
    }
  `,
})
export class PeriodDetailsPage {
  private readonly client = inject(MarketingService);
  private readonly nav = inject(NavController);

  readonly id = input('');

  protected readonly record = latest((id: number) => this.client.billMarketDetails({ id }));
  protected readonly timeOf = (at: number) => formatTimestamp(at);
  protected readonly origin = computed(() => originOf(this.record.value()));

  protected readonly cancelPeriodAllowance = voidActivity(() => {
    const id = this.record.value()?.id;
    return id
      ? {
          what: '周期补贴',
          send: () => this.client.cancelMarket({ id }),
          reload: () => this.record.reload(),
        }
      : undefined;
  });

  constructor() {
    effect(() => {
      const id = Number(this.id());
      if (id) untracked(() => this.record.load(id));
    });
  }

  protected goUserlist() {
    this.nav.navigateForward('/marketing-home/periodic-subsidy-userlist', { queryParams: { id: this.id() } });
  }
}
