/*
 * Shows the terms of a coupon in one of two modes chosen by from. With "detail" the service and
 * both dates are plain rows taken from couponDetail; otherwise the dates are fields whose picks
 * leave through timeChange. The component stores no pick itself: the parent has to write it back
 * into couponDetail for the value input to follow. The store row is drawn in both modes and hands
 * each tap to the parent through selectStore.
 */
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

/**
 * Ties the type sent in timeChange to the CouponTerms field that holds the same day, so
 * "startTime" reads activityStartTime. The const assertion keeps the literal types that the field
 * lookup and the output rely on.
 */
const SIDES = [
  { type: 'startTime', name: '开始时间', day: 'activityStartTime' },
  { type: 'endTime', name: '结束时间', day: 'activityEndTime' },
] as const;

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
      @for (side of sides; track side.type) {
        <label class="row">
          <span>{{ side.name }}</span>
          <app-date-field
            to="2030-12-31"
            [label]="side.name"
            [value]="couponDetail()?.[side.day] ?? ''"
            (choseDate)="timeChange.emit({ type: side.type, value: $event })"
          >
            <app-icon class="icon is-minor" name="chevronForward" />
          </app-date-field>
        </label>
      }
    }
  `,
  styles: `
    .icon {
      color: var(--ink-3);
      vertical-align: -0.15em;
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

  protected readonly sides = SIDES;
  /**
   * In detail mode storeAmount is ignored: subjects [101, 102] count as 2, and a missing coupon
   * counts as 0.
   */
  protected readonly count = computed(() =>
    this.from() === 'detail' ? (this.couponDetail()?.serviceSubjects?.length ?? 0) : this.storeAmount(),
  );
}
