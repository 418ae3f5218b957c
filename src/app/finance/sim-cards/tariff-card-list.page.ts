/*
 * Lists SIM cards by store under a strip of tabs with counts. Two signals hold the question: the
 * filters from the box and the type of the current tab. The counts depend on the filters alone and
 * the list on both, so new filters ask for both and another tab asks for the list only. An event
 * on the bus repeats both requests, and the rows that are loaded go on to the renewal dialog.
 */
import { Component, computed, DestroyRef, inject, OnInit, signal } from '@angular/core';
import type { SimCardCounts, SimCardFilters, SimCardQuery, SimCardRecord } from '@api/tariff-card.records';
import { TariffCardService } from '@api/tariff-card.service';
import { EventsBusService } from '@core/events-bus.service';
import { LogService } from '@core/log.service';
import { UNKNOWN } from '@devices/figures';
import { ModalController, NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { latest } from '@ui/flow/latest';
import { PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { showOnce } from '@ui/popups/show-once';
import { StoreFoldComponent } from '@ui/rows/store-fold.component';
import { SkeletonDeviceItemComponent } from '@ui/skeleton/skeleton-device-item.component';
import { StatusTabComponent } from '@ui/tabs/status-tab.component';
import { SimCardRowComponent } from './sim-card-row.component';
import { computeStatus, hasRunOut, runsOutSoon } from './sim-time';
import { TariffCardRenewComponent } from './tariff-card-renew.component';
import { TariffTabNavComponent } from './tariff-tab-nav.component';

/**
 * One tab with its count. The renewal dialog gets the same object and shows its name and number in
 * the head.
 */
export interface SimCardTab {
  /**
   * The field of the counts that this tab shows.
   */
  code: keyof SimCardCounts;
  /** What the platform knows this kind of cards by. */
  type: number;
  name: string;
  number: number | string;
  color?: string;
}

/**
 * The fixed part of each tab; tabs() adds the number. A new entry needs a type of its own, because
 * renew() finds the current tab by it, and the type is sent as cardType with the list query.
 */
const TABS: Omit<SimCardTab, 'number'>[] = [
  { code: 'countAll', type: -1, name: '全部' },
  { code: 'countNormal', type: 1, name: '正常', color: '#4EC31D' },
  { code: 'countLT60', type: 2, name: '余额<2个月', color: '#FFA450' },
  { code: 'countLT30', type: 3, name: '余额<1个月', color: '#FFA450' },
  { code: 'countExpire', type: 4, name: '已欠费', color: '#EC1E1E' },
];

/** The SIM cards of the devices by store, and how long each is paid for. From here they are renewed. */
@Component({
  selector: 'app-tariff-card-list',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    FilterBoxComponent,
    NavHeaderComponent,
    PagedListComponent,
    SimCardRowComponent,
    SkeletonDeviceItemComponent,
    StatusTabComponent,
    StoreFoldComponent,
    TariffTabNavComponent,
  ],
  templateUrl: './tariff-card-list.page.html',
  styles: `
    .soon {
      background: var(--warn-tint);
      color: var(--warn);
    }
    .hint {
      padding-block-start: var(--s12);
      text-align: center;
    }
    .float > img {
      inline-size: var(--rail);
    }
  `,
})
export class TariffCardListPage implements OnInit {
  private readonly client = inject(TariffCardService);
  private readonly log = inject(LogService);
  private readonly modals = inject(ModalController);
  private readonly nav = inject(NavController);

  /**
   * filter() reads the custom choice back by the code 'category', so the code here and the one
   * there have to agree.
   */
  protected readonly filters: FilterBoxConfig = {
    showSubject: true,
    isSubjectMultiple: true,
    showSalesPoint: true,
    isSalesPointMultiple: true,
    customOptions: [
      {
        code: 'category',
        name: '品类',
        type: 1,
        isMultiple: true,
        list: [
          { code: 1, name: '洗烘' },
          { code: 2, name: '电源控制器' },
          { code: 3, name: '饮用水' },
          { code: 6, name: '淋浴' },
          { code: 7, name: '投放器' },
        ],
      },
    ],
  };
  private readonly chosen = signal<SimCardFilters>({ categorys: [], storeIds: [], serviceSubjectIds: [] });
  /**
   * The type of 全部, the first tab, so list and strip agree before anything has been tapped.
   */
  private readonly type = signal(-1);

  private readonly counts = latest((filters: SimCardFilters) => this.client.getCadTabs(filters));
  protected readonly tabs = computed(() => {
    const counts = this.counts.value();
    // Without counts each tab shows UNKNOWN; once they are there, a missing one shows 0. That
    // keeps "not known" apart from "none".
    return TABS.map((tab): SimCardTab => ({ ...tab, number: counts ? counts[tab.code] || 0 : UNKNOWN }));
  });
  /** All cards come at once, so there is never a second page. */
  protected readonly stores = new PagedList(
    (query: SimCardQuery) => this.client.getCardList(query),
    stores => stores,
    { pageSize: Infinity },
  );

  protected readonly statusOf = (card: SimCardRecord) => computeStatus(card.untilDeadline);
  /**
   * The order of the tests matters, since a card that has run out passes runsOutSoon as well. -3
   * and 0 days give is-danger, 1 to 59 soon, 60 and more is-on.
   */
  protected readonly lookOf = (card: SimCardRecord) =>
    hasRunOut(card) ? 'is-danger' : runsOutSoon(card) ? 'soon' : 'is-on';

  constructor() {
    // Registered in the constructor, because inject() works only while the page is being built.
    const stop = inject(EventsBusService).$on('TariffCardListRefresh', () => {
      this.recount();
      this.stores.reload();
    });
    // Takes the listener off with the page; otherwise the bus would keep the handler and go on
    // making requests for a page that is gone.
    inject(DestroyRef).onDestroy(stop);
  }

  ngOnInit() {
    this.recount();
  }

  protected filter(marks: FilterResult) {
    // Set before the two calls below, which read chosen() at once and would otherwise send the old
    // filters. All three lists are replaced together, so a choice that was cleared does not
    // linger.
    this.chosen.set({
      categorys: codesOf(marks, 'category'),
      storeIds: codesOf(marks, 'SalesPoint'),
      serviceSubjectIds: codesOf(marks, 'Subject'),
    });
    this.recount();
    this.load();
  }

  /** The strip reports its first tab by itself, and that loads the list. */
  protected show({ type, name }: SimCardTab) {
    // Has to come before load(), which takes the type from this signal.
    this.type.set(type);
    this.load();
    this.log.franchiseeEvent('点击按钮', { name: `通信卡管理-${name}` });
  }

  /**
   * Sends no type, because one answer carries the counts of all tabs.
   */
  protected recount() {
    this.counts.load(this.chosen());
  }

  protected open({ id }: SimCardRecord) {
    this.nav.navigateForward(['/tariff-card-list/tariff-card-detail', id]);
  }

  protected renew() {
    // Searched in tabs(), not in TABS, so that the tab goes over with its current number.
    const tab = this.tabs().find(({ type }) => type === this.type());
    // The dialog works on the rows loaded here and asks for none itself, so it offers the cards of
    // the current tab and filters.
    const componentProps = { tab, list: this.stores.rows() };
    void showOnce(this.modals, { component: TariffCardRenewComponent, componentProps });
  }

  /**
   * On 正常 with no filters this sends cardType 1 and three empty lists.
   */
  private load() {
    this.stores.load({ ...this.chosen(), cardType: this.type() });
  }
}
