/*
 * Loads one coupon by id and shows it read-only through the shared blocks, each told so by
 * from="detail". Until coupon has a value the load state stands in for all blocks, so they can
 * take the record without a check for undefined. The terms block gets a converted copy, the others
 * the record or a part of it.
 */
import { Component, computed, inject, input, OnInit } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PickerService } from '@ui/pickers/picker.service';
import { CouponBaseInfoComponent } from '../blocks/coupon-base-info.component';
import { GrantAmountComponent } from '../blocks/grant-amount.component';
import { GrantUsersComponent } from '../blocks/grant-users.component';
import { UseConditionComponent } from '../blocks/use-condition.component';
import { serviceNames } from '../service-names';
import { OperatorComponent } from './operator.component';

/** A phone coupon that has been sent. */
@Component({
  selector: 'app-coupondetail',
  imports: [
    CouponBaseInfoComponent,
    GrantAmountComponent,
    GrantUsersComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    OperatorComponent,
    UseConditionComponent,
  ],
  template: `
    <app-nav-header title="发放优惠券" />
    <ion-content>
      <main class="page">
        @if (coupon.value(); as info) {
          <app-baseinfo from="detail" [showMore]="true" [couponDetail]="info" />
          <app-usecondition from="detail" [couponDetail]="terms()" (selectStore)="selectStore()" />
          <app-grantusers from="detail" [list]="info.userMobiles ?? []" />
          <app-grantamount from="detail" [couponDetail]="info" />
          <app-operator [couponDetail]="info" />
        } @else {
          <app-load-state [of]="coupon" />
        }
      </main>
    </ion-content>
  `,
})
export class CoupondetailPage implements OnInit {
  private readonly client = inject(MarketingService);
  private readonly pickers = inject(PickerService);

  /**
   * Read once, in ngOnInit; a later change of the input loads nothing by itself.
   */
  readonly id = input('');

  protected readonly coupon = latest((query: { id: string }) => this.client.couponDetail(query));
  /**
   * The record holds service types as numbers while the terms block prints text, so a copy is made
   * with that one field replaced. It stays undefined until the record is there.
   */
  protected readonly terms = computed(() => {
    const coupon = this.coupon.value();
    return coupon && { ...coupon, serviceType: serviceNames(coupon.serviceType) };
  });

  /**
   * Inputs are not yet bound while the constructor runs, so the load has to wait for this hook.
   */
  ngOnInit() {
    void this.coupon.load({ id: this.id() });
  }

  /**
   * Only lists the places of the loaded coupon; nothing comes back from the picker to be stored.
   */
  protected selectStore() {
    void this.pickers.showServiceSubjects(this.coupon.value()?.serviceSubjects ?? []);
  }
}
