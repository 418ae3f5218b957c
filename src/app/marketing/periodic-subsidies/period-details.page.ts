/*
 * Shows a periodic subsidy in cards, once its record has arrived. The id input feeds
 * ticketActivity, which supplies the record, its origin and the ending of the activity; the
 * template only translates codes into words. In those codes a subsidyWay of 1 is daily and
 * anything else monthly, and a carryOverWay of 1 carries over and anything else does not, matching
 * what PeriodicSubsidyPage sends on creation. A subsidyPerson of 2 shows the number of customers
 * and opens their list, 1 means everyone, and other values leave the row blank.
 */
import { Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ActivityDetailComponent } from '../activity/activity-detail.component';
import { ActivityOriginComponent } from '../activity/activity-origin.component';
import { ActivityTimesComponent } from '../activity/activity-times.component';
import { ticketActivity } from '../activity/ticket-activity';

/** One periodic subsidy: who gets how much, how often, and what has come of it. */
@Component({
  selector: 'app-period-details',
  imports: [
    ActivityDetailComponent,
    ActivityOriginComponent,
    ActivityTimesComponent,
    InfoRowComponent,
    TimeFormatPipe,
    YuanPipe,
  ],
  template: `
    <app-activity-detail kind="periodAllowance" code="3" [record]="activity.record" (voided)="activity.end()">
      @if (activity.record.value(); as info) {
        <section class="card">
          <app-info-row label="状态">
            <b class="accent">{{ info.statusName }}</b>
          </app-info-row>
          <app-info-row label="活动范围" [value]="info.serviceSubjectName" />
          <app-info-row label="活动有效期">
            <app-activity-times
              between=" 至"
              [from]="info.startTime | timeFormat"
              [to]="info.endTime | timeFormat"
            />
          </app-info-row>
        </section>
        <section class="card">
          @if (info.subsidyPerson === 2) {
            <app-info-row
              opens
              label="补贴对象"
              [value]="'部分用户' + info.subsidyCount + '人'"
              (click)="goUserlist()"
            />
          } @else {
            <app-info-row label="补贴对象" [value]="info.subsidyPerson === 1 ? '全员' : ''" />
          }
          <app-info-row label="补贴周期" [value]="info.subsidyWay === 1 ? '每天' : '每月'" />
          <app-info-row label="单人补贴金额(元)" [value]="info.subsidyAmount | yuan" />
          <app-info-row label="是否周期结转" [value]="info.carryOverWay === 1 ? '自动结转' : '不做结转'" />
          <app-info-row label="活动总结" />
          <p class="summary-box">{{ info.marketingNote || '暂无' }}</p>
        </section>
        <section class="card">
          <app-info-row label="备注" [value]="info.remarks" />
          <app-activity-origin [of]="activity.origin()" />
        </section>
      }
    </app-activity-detail>
  `,
  styles: `
    .summary-box {
      margin-block-end: var(--s12);
      padding: var(--s12);
      border: 1px solid var(--line);
      border-radius: var(--round-s);
    }
  `,
})
export class PeriodDetailsPage {
  private readonly nav = inject(NavController);

  readonly id = input('');

  /**
   * The signal itself is passed, not its value: inputs are not yet bound while fields are
   * initialised, so this.id() would give '' here. The field has to stay below id, since fields are
   * initialised in order.
   */
  protected readonly activity = ticketActivity(this.id, '周期补贴');

  protected goUserlist() {
    // The id travels as a query parameter, under the name of the list page's own id input.
    this.nav.navigateForward('/marketing-home/periodic-subsidy-userlist', { queryParams: { id: this.id() } });
  }
}
