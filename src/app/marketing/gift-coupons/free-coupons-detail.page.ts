/*
 * Loads one coupon activity by the id it is given and shows it read-only in three cards. Until
 * there is a value, the load state takes their place, fed by the same loader. The row of receivers
 * shows their count and opens a popup that numbers them from 1; both read the phones of the loaded
 * record.
 */
import { Component, input, OnInit, signal } from '@angular/core';
import { couponCategory } from '@api/marketing.constants';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { DateFormatPipe } from '@ui/pipes/time.pipes';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ActivityHeaderComponent } from '../activity/activity-header.component';
import { couponCard } from '../coupons/coupon-card';

/** Coupons that listed customers have got. */
@Component({
  selector: 'app-free-coupons-deatil',
  imports: [
    ActivityHeaderComponent,
    DateFormatPipe,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    PopupCustomComponent,
  ],
  template: `
    <app-activity-header kind="freeCoupon" />
    <ion-content>
      <main class="page">
        @if (card.value(); as info) {
          <section class="card">
            <app-info-row label="活动名称" [value]="info.title" />
            <app-info-row label="活动范围" [value]="info.servicesubject?.name" />
            <app-info-row label="优惠券类型" [value]="typeOf(info)?.name" />
          </section>
          <section class="card">
            <app-info-row label="优惠金额(元/张)" [value]="info.value" />
            <app-info-row label="每人数量(张)" [value]="info.quantity" />
            <app-info-row label="优惠券有效期至" [value]="info.activityEndTime | dateFormat: 'yyyy-MM-DD'" />
            @if (info.phones; as phones) {
              <app-info-row
                opens
                label="发放用户"
                [value]="'共计' + phones.length + '人'"
                (click)="isListed.set(true)"
              />
            } @else {
              <app-info-row label="发放用户" />
            }
          </section>
          <section class="card">
            <app-info-row label="备注" [value]="info.description" />
            <app-info-row
              label="创建人员"
              [value]="info.manager && info.manager.name + ' ' + info.manager.mobile"
            />
            <app-info-row label="创建时间" [value]="info.createTime | dateFormat: 'yyyy-MM-DD HH:mm'" />
          </section>
        } @else {
          <app-load-state [of]="card" />
        }
      </main>
    </ion-content>

    <app-popup-custom tipText="发放用户" [isShowPopup]="isListed()" (closePopupClick)="isListed.set(false)">
      @for (phone of card.value()?.phones; track $index) {
        <app-info-row [label]="'' + ($index + 1)" [value]="phone" />
      }
    </app-popup-custom>
  `,
})
export class FreeCouponsDetailPage implements OnInit {
  /**
   * Arrives as a text and is turned into a number for the request.
   */
  readonly id = input('');

  /**
   * Holds the loaded value and is also handed to the load state, so content and placeholder follow
   * one source.
   */
  protected readonly card = couponCard();
  /**
   * Only whether the popup is open. A record without phones gets a plain row that cannot open it,
   * while an empty list still counts as a list and shows 0.
   */
  protected readonly isListed = signal(false);
  /**
   * A template reaches only members of its class, so the imported function is made one.
   */
  protected readonly typeOf = couponCategory;

  /**
   * Inputs are set by now, which they are not in the constructor. The load runs once per page
   * instance; a later change of `id` alone does not repeat it.
   */
  ngOnInit() {
    this.card.load({ couponCardId: Number(this.id()) });
  }
}
