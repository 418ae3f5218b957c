/*
 * Shows one snap-up coupon card: its link, its terms, and who created or voided it. The card is
 * loaded once by id when the page starts, and every section waits for its value. Voiding goes
 * through cancel, which takes its ids from the loaded card and offers a reload, so the page can
 * show the new state. The voiding operator is named only if cancelOperate has a couponCardId;
 * otherwise that text stays empty.
 */
import { Component, inject, input, numberAttribute, OnInit } from '@angular/core';
import { couponCategory, UseEntityList } from '@api/marketing.constants';
import { MarketingService } from '@api/marketing.service';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ActivityDetailComponent } from '../activity/activity-detail.component';
import { ActivityOriginComponent } from '../activity/activity-origin.component';
import { ActivityStatusPipe } from '../activity/activity-status.pipe';
import { ActivityTimesComponent } from '../activity/activity-times.component';
import { voidActivity } from '../activity/void-activity';
import { couponCard } from '../coupons/coupon-card';
import { snapUpLink } from '../operation-qrcode/share-content';

/** Coupons that customers snap up: the link and the code that lead there, and on what terms. */
@Component({
  selector: 'app-snapup-coupon-detail',
  imports: [
    ActivityDetailComponent,
    ActivityOriginComponent,
    ActivityStatusPipe,
    ActivityTimesComponent,
    InfoRowComponent,
    TimeFormatPipe,
  ],
  template: `
    <app-activity-detail kind="snapupCoupon" code="4" [record]="card" (voided)="cancel()">
      @if (card.value(); as info) {
        <section class="card">
          <header class="section-title"><h2>基本信息</h2></header>
          <app-info-row label="活动状态" [value]="info.status | activityStatus" />
          <app-info-row copy label="活动链接" [value]="linkOf(info)" />
          <app-info-row label="活动名称" [value]="info.title" />
          <app-info-row label="优惠券类型" [value]="typeOf(info)?.name" />
          <app-info-row label="优惠金额" [value]="info.value + '元'" />
          <app-info-row label="每人可领数量" [value]="info.quantity" />
          <app-info-row label="领券人数" [value]="info.totalAmount" />
        </section>
        <section class="card">
          <header class="section-title"><h2>优惠券领取条件</h2></header>
          <app-info-row label="领取时间">
            <app-activity-times
              [from]="info.activityStartTime | timeFormat: 'ms'"
              [to]="info.activityEndTime | timeFormat: 'ms'"
            />
          </app-info-row>
          <app-info-row
            label="目标用户"
            [value]="info.targetUserType === 1 ? '仅限新用户' : '不仅限新用户'"
          />
        </section>
        <section class="card">
          <header class="section-title"><h2>优惠券使用条件</h2></header>
          <app-info-row label="使用范围" [value]="info.servicesubject?.name" />
          <app-info-row label="使用入口" [value]="entryOf(info.useEntity)" />
          <app-info-row label="优惠券有效期至" [value]="info.couponEndTime | timeFormat: 'ms'" />
        </section>
        <section class="card">
          <header class="section-title"><h2>操作记录</h2></header>
          <app-activity-origin
            [of]="{
              by: info.manager ? info.manager.name + ' ' + info.manager.mobile : '',
              at: (info.createTime | timeFormat: 'ms'),
              voidedBy: info.cancelOperate?.couponCardId
                ? info.cancelOperate?.operateName + ' ' + info.cancelOperate?.operateMobile
                : '',
              voidedAt: (info.cancelOperate?.operateTime | timeFormat: 'ms'),
            }"
          />
        </section>
      }
    </app-activity-detail>
  `,
})
export class SnapupCouponDetailPage implements OnInit {
  private readonly client = inject(MarketingService);

  /**
   * An id from the URL is text; numberAttribute makes it a number, or NaN if it is none. NaN and
   * the default 0 are both falsy, so neither starts a request.
   */
  readonly id = input(0, { transform: numberAttribute });

  protected readonly card = couponCard();
  /**
   * Templates reach only members of the class, so the imported functions are held as fields.
   */
  protected readonly linkOf = snapUpLink;
  protected readonly typeOf = couponCategory;
  /**
   * Given as a function so that the card is read when voiding is asked for; at construction
   * nothing has been loaded yet.
   */
  protected readonly cancel = voidActivity(() => {
    const card = this.card.value();
    // Gives undefined while there is no card, so there is no request to send without an id.
    return (
      card && {
        // The ids come from the loaded card rather than from the URL, so what is voided is the
        // card on display.
        send: () =>
          this.client.cancelCouponCard({
            couponCardId: card.id,
            serviceSubjectId: card.serviceSubjectId ?? '',
          }),
        // Status and voiding details are part of the card itself, so they change on the page only
        // after it is fetched again.
        reload: () => this.card.reload(),
      }
    );
  });

  /**
   * Inputs are bound by now, which they are not in the constructor. This runs once, so a later
   * change of the id would not load another card.
   */
  ngOnInit() {
    if (this.id()) this.card.load({ couponCardId: this.id() });
  }

  /**
   * Gives undefined for a missing or unknown id, which leaves the row without a value.
   */
  protected entryOf(id?: number) {
    return UseEntityList.find(entry => entry.id === id)?.name;
  }
}
