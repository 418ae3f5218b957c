/*
 * Lists coupons page by page for a span of days and a set of filters, with two totals above them.
 * Both conditions are kept on the page, and load joins them into one query for the PagedList,
 * which asks for the pages and supplies rows and totals from the answers. A pull, a new filter,
 * the time field and the refresh event all end in load. Choosing a quick range only sets days, so
 * it needs one of these to fetch anything.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import type { CouponList, CouponListQuery } from '@api/marketing.records';
import { MarketingService } from '@api/marketing.service';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { UNKNOWN } from '@devices/figures';
import { NavController } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { DatetimeComponent } from '@ui/dates/datetime.component';
import { dateText, type TimeSpan } from '@ui/dates/day-bounds';
import { type QuickRange, SelectTimeComponent } from '@ui/dates/select-time.component';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { settings } from '@settings';
import { activityKinds } from '../../activity-kinds';
import { CouponListItemComponent } from './coupon-list-item.component';

const filters: FilterBoxConfig = { showSubject: true, showCouponOperator: true, showServiceType: true };
/**
 * The order matters, as the template names the default by its index: 3 is the entry with 30 days.
 */
const ranges: QuickRange[] = [
  { id: 0, name: '今天', day: 0 },
  { id: 1, name: '昨日', day: 1 },
  { id: 2, name: '近7日', day: 7 },
  { id: 3, name: '近30天', day: 30 },
  { id: 4, name: '近1年', day: 365 },
];

/**
 * Page and size are left out because the PagedList works them out for each request.
 */
type Query = Omit<CouponListQuery, 'page' | 'size'>;

/** The coupons that were given to single mobiles, and how many of them were used. */
@Component({
  selector: 'app-coupon-by-phone',
  imports: [
    CouponListItemComponent,
    DatetimeComponent,
    FilterBoxComponent,
    FixConfirmFooterComponent,
    NavHeaderComponent,
    PagedListComponent,
    SelectTimeComponent,
  ],
  template: `
    <app-nav-header
      title="优惠券"
      rightBtnText="功能介绍"
      [showRightBtn]="true"
      (handleRightBtn)="showHelp()"
    >
      <div class="band">
        <app-filter-box [config]="filters" [skipInitChange]="true" (optionsChange)="doFilter($event)" />
      </div>
    </app-nav-header>
    <app-paged-list [list]="coupons" emptyText="～我是有底线的～" (pulled)="load()">
      <section class="card">
        <app-select-time
          [timeList]="ranges"
          [defaultIndexProps]="3"
          [days]="days"
          (tabTime)="days.set($event)"
        />
        <app-datetime [(timeRange)]="days" (handleTimeClick)="load()" />
        <div class="figures" style="--columns: 2">
          <p>
            <b>{{ totals() ? (totals()?.totalCount ?? 0) : unknown }}</b><span>共发放(张)</span>
          </p>
          <p>
            <b>{{ totals() ? (totals()?.usedCount ?? 0) : unknown }}</b><span>已使用(张)</span>
          </p>
        </div>
      </section>
      @for (coupon of coupons.drawn(); track coupon.id) {
        <app-coupon-list-item role="button" tabindex="0" [info]="coupon" (click)="goDetail(coupon)" />
      }
    </app-paged-list>
    <app-fix-confirm-footer title="+发优惠券" (confirmFun)="sendCoupon()" />
  `,
})
export class CouponByPhonePage {
  private readonly client = inject(MarketingService);
  private readonly nav = inject(NavController);
  private readonly browser = inject(InAppBrowserService);

  protected readonly filters = filters;
  protected readonly ranges = ranges;
  protected readonly unknown = UNKNOWN;
  /**
   * Undefined until a time control supplies a span; load does nothing before that.
   */
  protected readonly days = signal<TimeSpan | undefined>(undefined);
  /**
   * A plain field is enough, since no template reads it: doFilter replaces it and then calls load
   * itself.
   */
  private filtered: Pick<Query, 'serviceSubjectIds' | 'managerIds' | 'serviceType'> = {
    serviceSubjectIds: [],
    managerIds: [],
    serviceType: [],
  };

  /**
   * The list counts in rows to skip, the service in pages from 1: skip 40 with limit 20 asks for
   * page 3.
   */
  protected readonly coupons = new PagedList(
    (query: Query, page) =>
      this.client.getCouponList({ ...query, page: page.skip / page.limit + 1, size: page.limit }),
    ({ couponItems }) => couponItems,
    { keyOf: ({ id }) => id },
  );
  /**
   * The totals come with the same answer as the rows. Without an answer the template shows the
   * unknown mark, and with one a missing count shows as 0.
   */
  protected readonly totals = this.coupons.answer;

  /**
   * A coupon made or sent elsewhere reaches this page only as an event. What $on returns is run on
   * destroy, so that the subscription ends with the page.
   */
  constructor() {
    const refresh = inject(EventsBusService).$on('boxCouponListRefresh', () => this.load());
    inject(DestroyRef).onDestroy(refresh);
  }

  /**
   * The names given to codesOf match the three filters switched on above. Service codes are turned
   * into numbers for the query.
   */
  protected doFilter(marks: FilterResult) {
    this.filtered = {
      serviceSubjectIds: codesOf(marks, 'Subject'),
      managerIds: codesOf(marks, 'CouponOperator'),
      serviceType: codesOf(marks, 'ServiceType').map(Number),
    };
    this.load();
  }

  /**
   * A coupon that was made but not sent opens in the grant page, which loads it by this id and
   * goes on with the second step.
   */
  protected goDetail({ id, completed }: CouponList['couponItems'][number]) {
    this.nav.navigateForward([completed ? '/coupondetail' : '/grantcoupon', id]);
  }

  protected sendCoupon() {
    // The router writes an array as a repeated parameter: typeList=washer&typeList=controlBox.
    const typeList = ['washer', 'controlBox'];
    this.nav.navigateForward('/service-type-selector', { queryParams: { typeList } });
  }

  protected showHelp() {
    this.browser.createBrowser(settings.helpHome + activityKinds.freeCoupon.article);
  }

  /**
   * Joins the current days and filters into a query for this kind of coupon; activityType 1 is
   * also what the grant page sends when it creates one.
   */
  protected load() {
    const days = this.days();
    if (!days) return;
    const [startTime, endTime] = [days.startTime, days.endTime].map(dateText);
    this.coupons.load({ activityType: 1, startTime, endTime, ...this.filtered });
  }
}
