import {
  ChangeDetectorRef,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  linkedSignal,
  OnInit,
  signal,
} from '@angular/core';
import { ComplaintStatus, type ComplaintQuery, type ComplaintStatistics } from '@api/complaint.records';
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
import { PagedList } from '@ui/flow/paged-list';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { chevronDown } from 'ionicons/icons';
import { feedbackCategory } from '../../categories';
import { threeMonthsAgo } from '../../feedback-query';
import { ComplainItemComponent } from '../complain-item.component';
import { ComplaintFilter } from '../complaint-filter';
import { ComplainChartComponent } from './complain-chart.component';

addIcons({ chevronDown });

const PAGE_SIZE = 10;

type Query = Omit<ComplaintQuery, 'skip' | 'limit'>;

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
    .icon {
      transition: rotate var(--fast);
      &.is-up {
        rotate: 180deg;
      }
    }
    .count {
      color: var(--warn);
    }
  `,
})
export class ComplainListPage implements OnInit {
  private readonly client = inject(UserComplainService);
  private readonly events = inject(EventsBusService);
  private readonly log = inject(LogService);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly changes = inject(ChangeDetectorRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** A category of devices whose complaints are wanted. */
  readonly category = input<string>();

  private readonly mobile = signal('');
  protected readonly filter = new ComplaintFilter({ isSalesPointMultiple: true, timeRangeTitle: '三个月内' });
  protected marked: FilterDefaultData = {};

  protected readonly complaints = new PagedList(
    (query: Query, page) => this.client.complainListReq({ ...this.upToNow(query), ...page }),
    complaints => complaints,
    { pageSize: PAGE_SIZE, keyOf: ({ id }) => id },
  );
  /** The category in the list. */
  private listed = 0;
  protected readonly counters = latest((query: Query) =>
    this.client.complainStatisticsReq({ ...this.upToNow(query), skip: 0, limit: PAGE_SIZE }),
  );
  protected readonly charts = latest((query: Query) =>
    this.client.complainStatisticsChartReq({ ...query, skip: 0, limit: PAGE_SIZE }),
  );
  /** The last ones stay until others have come. */
  protected readonly drawn = linkedSignal<ComplaintStatistics | undefined, ComplaintStatistics | undefined>({
    source: this.charts.value,
    computation: (shares, before) => shares ?? before?.value,
  });
  protected readonly chartExpand = signal(false);
  protected readonly pendingText = computed(() => {
    const pending = this.counters.value()?.pending ?? undefined;
    return pending === undefined ? '' : pending > 99 ? '99+' : String(pending);
  });
  protected readonly waiting = computed(() => {
    const counters = this.counters.value();
    return [
      { name: '1天≤未处理<3天', count: counters?.betweenOneDayAndThreeDay },
      { name: '3天≤未处理<7天', count: counters?.betweenThreeDayAndSevenDay },
      { name: '≥7天未处理', count: counters?.beyondSevenDay, isLate: true },
    ].map(({ count, ...cell }) => ({ ...cell, count: counters ? (count ?? 0) : '--' }));
  });

  constructor() {
    inject(DestroyRef).onDestroy(this.events.$on('refreshComplainList', () => this.load()));
  }

  /** The filter box reports this category at once, and with it the list begins. */
  ngOnInit() {
    const category = feedbackCategory(this.category());
    if (category) this.marked = { category: [category.code] };
  }

  /** He comes back to a page without charts. They go while he can't see it: what he tapped stays in its place. */
  async ionViewDidLeave() {
    if (!this.chartExpand()) return;
    const area = await this.host.querySelector('ion-content')!.getScrollElement();
    const { scrollTop, scrollHeight } = area;
    this.closeCharts();
    this.changes.detectChanges();
    area.scrollTop = scrollTop + area.scrollHeight - scrollHeight;
  }

  protected take(marks: FilterResult) {
    this.filter.take(marks);
    this.loadAll();
  }

  protected search(text: string) {
    this.mobile.set(text);
    this.loadAll();
  }

  /** The charts stand under the counters: they must be about the same complaints. */
  private loadAll() {
    this.load();
    if (this.chartExpand()) this.charts.load(this.query());
  }

  protected toggleCharts() {
    if (this.chartExpand()) return this.closeCharts();
    this.chartExpand.set(true);
    return this.charts.load(this.query());
  }

  /** The category chosen over the charts goes with them: nobody would see that it still filters the list. */
  private closeCharts() {
    this.chartExpand.set(false);
    this.filter.lookBack();
    if (this.filter.category() !== this.listed) this.load();
  }

  /** The list follows when it is loaded the next time. */
  protected drawCategory(code: number) {
    this.filter.category.set(code);
    this.charts.load(this.query());
  }

  protected load() {
    this.listed = this.filter.category();
    this.complaints.load(this.query());
    this.counters.load(this.query());
  }

  protected openHandled() {
    if (!this.permissions.checkPermission('feedbackList')) return void this.toast.showToast('暂无权限');
    this.log.franchiseeEvent('点击按钮', { name: '问题反馈-处理记录' });
    this.nav.navigateForward('/complain-list/dealed-complain-list');
  }

  /** Asked for again after midnight, it takes in those of the new day. */
  private upToNow(query: Query): Query {
    const { timeStart, timeEnd } = this.query();
    return { ...query, timeStart, timeEnd };
  }

  private query(): Query {
    return {
      ...this.filter.query(threeMonthsAgo()),
      status: ComplaintStatus.pending,
      mobile: this.mobile(),
    };
  }
}
