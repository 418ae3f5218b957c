import { Component, computed, input, output } from '@angular/core';
import type { Id } from '@api/values';
import { DateFieldComponent } from '@ui/dates/date-field.component';
import { IconComponent } from '@ui/icons/icon.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';

/** Where and for what a coupon holds, the services as one text. */
export interface CouponTerms {
  serviceSubjects: Id[];
  serviceType: string;
  /** "YYYY-MM-DD". */
  activityStartTime: string;
  activityEndTime: string;
}

/** Where, for what and how long a phone coupon holds. */
@Component({
  selector: 'app-usecondition',
  imports: [DateFieldComponent, IconComponent, InfoRowComponent, StoreRowComponent],
  host: { class: 'card' },
  template: `
    <header class="section-title"><h2>使用条件</h2></header>
    <app-store-row
      label="使用范围"
      [value]="'已选中' + count() + '个学校/酒店/公寓'"
      (choose)="selectStore.emit()"
    />
    @if (from() === 'detail') {
      <app-info-row label="适用服务" [value]="couponDetail()?.serviceType" />
      <app-info-row label="开始时间" [value]="couponDetail()?.activityStartTime" />
      <app-info-row label="结束时间" [value]="couponDetail()?.activityEndTime" />
    } @else {
      <app-info-row label="适用服务" [value]="serviceTypeName()" />
      <div class="row">
        <span>开始时间</span>
        <app-date-field
          label="开始时间"
          to="2030-12-31"
          [value]="couponDetail()?.activityStartTime ?? ''"
          (choseDate)="timeChange.emit({ type: 'startTime', value: $event })"
        >
          <app-icon class="icon is-minor" name="chevronForward" />
        </app-date-field>
      </div>
      <div class="row">
        <span>结束时间</span>
        <app-date-field
          label="结束时间"
          to="2030-12-31"
          [value]="couponDetail()?.activityEndTime ?? ''"
          (choseDate)="timeChange.emit({ type: 'endTime', value: $event })"
        >
          <app-icon class="icon is-minor" name="chevronForward" />
        </app-date-field>
      </div>
    }
  `,
})
export class UseConditionComponent {
  /** How many places were chosen so far. */
  readonly storeAmount = input(0);
  readonly serviceTypeName = input('');
  readonly couponDetail = input<CouponTerms>();
  /** "detail" only shows. */
  readonly from = input<string>();
  readonly selectStore = output<void>();
  readonly timeChange = output<{ type: 'startTime' | 'endTime'; value: string }>();

  protected readonly count = computed(() =>
    this.from() === 'detail' ? (this.couponDetail()?.serviceSubjects?.length ?? 0) : this.storeAmount(),
  );
}
