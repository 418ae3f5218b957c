/*
 * Displays one activity with its status, scope, period, gift tiers, remarks and origin. Everything
 * shown comes from the single object that ticketActivity builds around the id, and the cards
 * appear only once its record has a value. When the surrounding detail component reports voided,
 * the same object's end() is called, so this page keeps no state of its own.
 */
import { Component, input } from '@angular/core';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ActivityDetailComponent } from '../activity/activity-detail.component';
import { ActivityOriginComponent } from '../activity/activity-origin.component';
import { ActivityStatusPipe } from '../activity/activity-status.pipe';
import { ActivityTimesComponent } from '../activity/activity-times.component';
import { ticketActivity } from '../activity/ticket-activity';

/** One activity that gives tickets on top of bought ones. */
@Component({
  selector: 'app-coupon-delivery-details',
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
    <app-activity-detail kind="rechargeGift" code="1" [record]="activity.record" (voided)="activity.end()">
      @if (activity.record.value(); as info) {
        <section class="card">
          <app-info-row label="活动状态">
            <b class="accent">{{ info.status | activityStatus }}</b>
          </app-info-row>
          <app-info-row label="活动范围" [value]="info.serviceSubjectName" />
          <app-info-row label="活动有效期">
            <app-activity-times [from]="info.startTime | timeFormat" [to]="info.endTime | timeFormat" />
          </app-info-row>
        </section>
        <section class="card">
          <header class="section-title"><h2>活动配置</h2></header>
          @for (tier of activity.gifts(); track $index) {
            <app-info-row
              [label]="'购票：' + (tier.price | yuan) + '元'"
              [value]="'赠送票：' + (tier.giftAmount | yuan) + '元'"
            />
          }
        </section>
        <section class="card">
          <app-info-row label="备注" [value]="info.remarks || '暂无备注'" />
          <app-activity-origin [of]="activity.origin()" />
        </section>
      }
    </app-activity-detail>
  `,
})
export class CouponDeliveryDetailsPage {
  readonly id = input('');

  /**
   * The signal itself is handed over, not its value: inputs are not bound yet while fields are
   * initialised, so reading it here would give only the default ''.
   */
  protected readonly activity = ticketActivity(this.id);
}
