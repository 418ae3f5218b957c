/*
 * Lists the pending complaints, with counters and, when unfolded, charts. The filter box, the
 * search and the chips over the charts each change one piece of state, and query() puts the pieces
 * together afresh for every request, so state has to be set before anything is loaded. When a
 * complaint has been answered, an event takes its row out and fetches rows and counters again.
 */
import { Component, computed, DestroyRef, inject, input, signal } from '@angular/core';
import { ComplaintStatus, type ComplaintQuery } from '@api/complaint.records';
import { UserComplainService } from '@api/user-complain.service';
import { EventsBusService } from '@core/events-bus.service';
import { LogService } from '@core/log.service';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import type { FilterDefaultData, FilterResult } from '@ui/filter-box/filter-box.records';
import { latest } from '@ui/flow/latest';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { complaintKind, feedbackQuery, threeMonthsAgo } from '../../feedback-query';
import { ComplainItemComponent } from '../complain-item.component';
import { complaintFilter } from '../complaint-filter';
import { ComplainChartComponent } from './complain-chart.component';

type Query = Filters<ComplaintQuery>;

/** What customers reported and nobody has answered yet: counted, drawn, and listed. */
@Component({
  selector: 'app-complain-list',
  imports: [
    ComplainChartComponent,
    ComplainItemComponent,
    DataBuriedPointDirective,
    FilterBoxComponent,
    IconComponent,
    LoadStateComponent,
    NavHeaderComponent,
    PagedListComponent,
    RetryLinkComponent,
  ],
  templateUrl: './complain-list.page.html',
  styles: `
    .figures > .late > * {
      color: var(--warn);
    }
    .figures {
      text-align: center;
    }
    .two {
      --columns: 2;
    }
    .count {
      color: var(--warn);
    }
  `,
})
export class ComplainListPage {
  private readonly client = inject(UserComplainService);
  private readonly events = inject(EventsBusService);
  private readonly log = inject(LogService);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  /** A category of devices whose complaints are wanted. */
  readonly category = input<string>();

  protected readonly filter = complaintFilter({ isSalesPointMultiple: true, timeRangeTitle: '三个月内' });
  /** The filter box reports this at once, and with it the list begins. */
  protected readonly marked = computed<FilterDefaultData>(() => ({ category: [Number(this.category())] }));
  /**
   * Setting these two fetches nothing. query() reads them at the moment of a load.
   */
  private marks: Partial<FilterResult> = {};
  private mobile = '';
  /** The category of the filter, until another one is chosen over the charts. */
  protected readonly orderType = signal(0);

  /**
   * The page is spread last, so its values win over any of the same name in the query.
   */
  protected readonly complaints = new PagedList(
    (query: Query, page) => this.client.complainListReq({ ...query, ...page }),
    complaints => complaints,
    { keyOf: ({ id }) => id },
  );
  /** The complaint that was tapped last, and may be answered now. */
  protected opened?: number;
  /**
   * This asks once and for no further page, so the paging that the list varies is fixed here.
   */
  protected readonly counters = latest((query: Query) =>
    this.client.complainStatisticsReq({ ...query, skip: 0, limit: 10 }),
  );
  protected readonly charts = latest((query: Query) =>
    this.client.complainStatisticsChartReq({ ...query, skip: 0, limit: 10 }),
  );
  protected readonly chartExpand = signal(false);
  /**
   * Blank until the counters are known; Number('') is 0, so the blank passes the comparison. 99 is
   * shown as it is, 100 becomes '99+'.
   */
  protected readonly pendingText = computed(() => {
    const pending = this.counters.value()?.pending ?? '';
    return Number(pending) > 99 ? '99+' : pending;
  });
  /**
   * The three cells are there from the start. Before the counters arrive each shows '--';
   * afterwards an absent count is 0, so counters with only beyondSevenDay at 3 read 0, 0 and 3.
   * The test is on counters, because count is undefined in both cases.
   */
  protected readonly waiting = computed(() => {
    const counters = this.counters.value();
    return [
      { name: '1天≤未处理<3天', count: counters?.betweenOneDayAndThreeDay },
      { name: '3天≤未处理<7天', count: counters?.betweenThreeDayAndSevenDay },
      { name: '≥7天未处理', count: counters?.beyondSevenDay, isLate: true },
    ].map(({ count, ...cell }) => ({ ...cell, count: counters ? (count ?? 0) : '--' }));
  });

  constructor() {
    // DealComplainPage emits this from its submit command. The row is found by opened, which must
    // still hold the id that was tapped; if no id matches, the rows stay until the load replaces
    // them.
    const stop = this.events.$on('refreshComplainList', () => {
      // The answered one goes at once: later it would pull the rows below it from under a thumb.
      this.complaints.update(complaint => (complaint.id === this.opened ? undefined : complaint));
      this.load();
    });
    // Without this the bus would go on calling the handler of a page that is gone.
    inject(DestroyRef).onDestroy(stop);
  }

  /** Not before the list is on the screen again: hidden, it would lose its place. */
  ionViewDidEnter() {
    // The refresh event loads no charts. Folded here, they have to be opened again, and that loads
    // them anew.
    this.chartExpand.set(false);
  }

  /**
   * The marks are stored first because the loads below read them through query(). A new choice in
   * the filter also replaces a category picked over the charts. Folded charts cost no request, as
   * unfolding loads them anyway.
   */
  protected take(marks: FilterResult) {
    this.marks = marks;
    this.filter.loadTypes(marks);
    this.orderType.set(complaintKind(marks).orderType);
    this.load();
    if (this.chartExpand()) this.charts.load(this.query());
  }

  protected search(text: string) {
    this.mobile = text;
    this.load();
  }

  /**
   * The flag is read after it was flipped, so the request goes out on unfolding and not on
   * folding.
   */
  protected toggleCharts() {
    this.chartExpand.update(expanded => !expanded);
    if (this.chartExpand()) this.charts.load(this.query());
  }

  /** The list follows when it is loaded the next time. */
  protected drawCategory(code: number) {
    this.orderType.set(code);
    this.charts.load(this.query());
  }

  private load() {
    this.loadRows();
    this.counters.load(this.query());
  }

  /**
   * Kept apart from load() so that the rows can be fetched without the counters.
   */
  protected loadRows() {
    this.complaints.load(this.query());
  }

  /**
   * The permission comes before the log, so a refused tap is not recorded as a visit.
   */
  protected openHandled() {
    if (!this.permissions.checkPermission('feedbackList')) return void this.toast.showToast('暂无权限');
    this.log.franchiseeEvent('点击按钮', { name: '问题反馈-处理记录' });
    this.nav.navigateForward('/complain-list/dealed-complain-list');
  }

  /**
   * The order matters: complaintKind() brings the orderType of the filter, and the line after it
   * puts the signal in its place, which a chip may have changed since. The status stands after
   * both spreads, so no mark can widen the list beyond pending complaints.
   */
  private query(): Query {
    return {
      ...feedbackQuery(this.marks, threeMonthsAgo()),
      ...complaintKind(this.marks),
      orderType: this.orderType(),
      status: ComplaintStatus.pending,
      mobile: this.mobile,
    };
  }
}
