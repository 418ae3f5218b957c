/*
 * Lists the activities of one kind, by status and filters, page by page. The kind comes from the
 * type input; filter box and tabs only set signals, and one effect turns these into a load as soon
 * as all are known. Each answer also refreshes the count of pending activities for the tabs. An
 * event on the bus reloads the list, for as long as the page lives. Taps on cards, statistics and
 * the create button all leave through the same navigation method.
 */
import {
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { ActivityStatus } from '@api/marketing.constants';
import type { ActivityListQuery, ListedActivity } from '@api/marketing.records';
import { MarketingService } from '@api/marketing.service';
import { EventsBusService } from '@core/events-bus.service';
import { StorageService } from '@core/storage.service';
import { IonFooter, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { endOfDay, startOfDay } from '@ui/dates/day-bounds';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { IconComponent } from '@ui/icons/icon.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { tap } from 'rxjs';
import { ActivityHeaderComponent } from '../activity/activity-header.component';
import { activityKind, type ActivityKind, type Way } from '../activity-kinds';
import { ActivityItemComponent } from './activity-item.component';
import { type ActivityTab, StatusTabActivityComponent } from './status-tab-activity.component';

/**
 * The order of the tabs on the page; the first is also the status a list starts with, unless its
 * kind allows one status alone.
 */
const tabs: ActivityTab[] = [
  { name: '进行中', status: ActivityStatus.running },
  { name: '待开始', status: ActivityStatus.pending },
  { name: '已结束', status: ActivityStatus.finished },
];

const filters: FilterBoxConfig = {
  showSubject: true,
  showTimeRange: true,
  timeRangeTitle: '发放时间',
  showCouponOperator: true,
  operatorName: '创建人',
};

type Query = Filters<ActivityListQuery>;

/** The activities of one kind. From here an operator creates another, opens one, or sees what it brought. */
@Component({
  selector: 'app-activity-list',
  imports: [
    ActivityHeaderComponent,
    ActivityItemComponent,
    FilterBoxComponent,
    IconComponent,
    IonFooter,
    NorvubuttonComponent,
    PagedListComponent,
    StatusTabActivityComponent,
  ],
  template: `
    <app-activity-header #header [kind]="type()">
      @if (kind(); as kind) {
        <div class="band">
          @if (!kind.onlyStatus) {
            <app-status-tab-activity
              [tabList]="tabs"
              [selectIndex]="status()"
              [listLength]="pending()"
              (changeTabFn)="show($event.status)"
            />
          }
          <app-filter-box [config]="filters" (optionsChange)="filter($event)" />
        </div>
      }
    </app-activity-header>

    @if (kind(); as kind) {
      <app-paged-list [list]="activities" emptyText="～我是有底线的～">
        @for (activity of activities.drawn(); track keyOf(activity)) {
          <app-activity-item
            [item]="activity"
            [type]="kind.key"
            [selectIndex]="status()"
            (statistics)="go(kind.statistics?.(activity))"
            (click)="go(kind.detail(activity))"
          />
        }
      </app-paged-list>
      <ion-footer class="ion-no-border">
        <div class="bar">
          @if (isNew()) {
            <p class="first-use">
              不会创建，先看这里
              <button type="button" aria-label="关闭" (click)="closeTip(kind)">
                <app-icon class="icon is-minor" name="closeOutline" />
              </button>
            </p>
          }
          <button type="button" class="link" (click)="header.help()">新手教程</button>
          <app-norvubutton buttonText="创建活动" (clickFn)="go({ path: [kind.form] })" />
        </div>
      </ion-footer>
    }
  `,
  styles: `
    .bar {
      position: relative;
      grid-template-columns: auto minmax(0, 1fr);
      align-items: center;
      gap: var(--s16);
      padding-inline: var(--s16);
    }
    .first-use {
      position: absolute;
      inset: auto auto calc(100% + var(--s8)) var(--s12);
      display: flex;
      align-items: center;
      padding-inline-start: var(--s12);
      border-radius: var(--round-s);
      background: var(--veil);
      color: var(--on-dark);
      font-size: var(--note);
      &::after {
        content: '';
        position: absolute;
        inset: 100% auto auto var(--s24);
        border: var(--s8) solid transparent;
        border-block-start-color: var(--veil);
        border-block-end: 0;
      }
      & > button {
        display: grid;
        place-items: center;
        inline-size: var(--touch);
        block-size: var(--touch);
      }
    }
  `,
})
export class ActivityListPage {
  private readonly client = inject(MarketingService);
  private readonly nav = inject(NavController);
  private readonly storage = inject(StorageService);

  /** The key of a kind. */
  readonly type = input('');

  protected readonly tabs = tabs;
  protected readonly filters = filters;
  protected readonly keyOf = keyOf;
  /**
   * May be undefined for a type that is not known; the template then draws neither list nor
   * footer, and nothing is loaded.
   */
  protected readonly kind = computed(() => activityKind(this.type()));
  /**
   * The tabs set it, and a change of kind puts it back to the kind's only status or else to
   * running.
   */
  protected readonly status = linkedSignal(() => this.kind()?.onlyStatus ?? ActivityStatus.running);
  protected readonly pending = signal(0);
  /**
   * Storage is no signal, so it is read again only when the type changes. Closing the tip must
   * therefore set this by hand.
   */
  protected readonly isNew = linkedSignal(() => !this.storage.getItem(tipKey(this.type())));
  /** Nothing until the filter box has told what it begins with. */
  private readonly marks = signal<Omit<Query, 'status' | 'category'> | undefined>(undefined);

  /**
   * The count is taken from the answer on its way to the list, and only if the code is 0; a failed
   * answer leaves the old count standing. An answer without the number sets it to 0.
   */
  protected readonly activities = new PagedList(
    (query: Query, page) =>
      this.client
        .getMarketingActivityList({ ...query, ...page })
        .pipe(tap(({ code, data }) => code === 0 && this.pending.set(data?.toStartNum ?? 0))),
    ({ list }): ListedActivity[] => list,
    { keyOf },
  );

  constructor() {
    effect(() => {
      // All three are read before the test, so each is tracked even while another is still
      // missing.
      const [marks, status, category] = [this.marks(), this.status(), this.kind()?.category];
      // Untracked, so that signals which the load itself reads do not make this effect run again.
      if (marks && category) untracked(() => this.activities.load({ ...marks, status, category }));
    });
    // $on gives back the function that ends the subscription. Without handing it to onDestroy, the
    // bus would go on reloading a list whose page is gone.
    const stop = inject(EventsBusService).$on('activityListRefresh', () => this.activities.reload());
    inject(DestroyRef).onDestroy(stop);
  }

  /**
   * Sets a new object each time, so confirming the same filters again still loads the list anew.
   */
  protected filter(marks: FilterResult) {
    const [from, to] = marks.TimeRange;
    // The chosen days are widened to whole ones, from the start of the first to the end of the
    // last. Whatever is not chosen goes out as 0, and of several codes only the first counts.
    this.marks.set({
      startTime: from ? startOfDay(from) : 0,
      endTime: to ? endOfDay(to) : 0,
      creator: codesOf(marks, 'CouponOperator')[0] ?? 0,
      serviceSubjectId: codesOf(marks, 'Subject')[0] ?? 0,
    });
  }

  /**
   * Setting a signal to the value it already has notifies nobody, so a tap on the current tab has
   * to reload by itself. Another status is left to the effect.
   */
  protected show(status: number) {
    if (status === this.status()) this.activities.reload();
    else this.status.set(status);
  }

  protected go(way?: Way) {
    // Kinds without statistics give no way, and then the page stays.
    if (!way) return;
    const { path, queryParams } = way;
    // The leading slash makes the route absolute. A path of ['list'] leads to
    // /marketing-home/list.
    this.nav.navigateForward(['/marketing-home', ...path], { queryParams });
  }

  protected closeTip({ key }: ActivityKind) {
    // Storage keeps the tip closed for later visits, and the signal hides it now; both are needed.
    this.storage.setItem(tipKey(key), 'close');
    this.isNew.set(false);
  }
}

/** The promotions of each kind of device are counted by themselves. */
const keyOf = ({ category, id }: ListedActivity) => `${category} ${id}`;
/**
 * One entry for each kind: 'freeTicket' gives 'freeTicketClose', so closing the tip of one kind
 * leaves the others showing theirs.
 */
const tipKey = (type: string) => `${type}Close`;
