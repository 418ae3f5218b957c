import { computed, ElementRef, inject, signal } from '@angular/core';
import type {
  DeviceCounts,
  DeviceFilters,
  Figure,
  OrderCount,
  OrderCountQuery,
  OverviewQuery,
} from '@api/device-kind.records';
import type { Id } from '@api/values';
import { idle } from '@core/idle';
import type { Reply } from '@core/request.service';
import { latest } from '@ui/flow/latest';
import { onNewDay } from '@ui/flow/on-new-day';
import { type OverviewRules, overviewFigures, UNKNOWN } from '../figures';
import type { TapName } from '../tap-names';

/** The calls behind the home of a device area; the client of a device kind has them. */
export interface AreaHomeSource {
  getStatisticsOverview(query: OverviewQuery): Reply<{ tags: Figure[] }>;
  getAllOrdersCount(query: OrderCountQuery): Reply<OrderCount[]>;
  deviceTabList(query: DeviceFilters): Reply<DeviceCounts>;
}

interface AreaHomeOptions {
  deviceType?: OverviewQuery['deviceType'];
  /** None when the home shows no figures. */
  overview?: OverviewRules;
  /** The names of the order counters until the platform has counted; the usual four when absent. */
  orders?: string[];
  /** The filters of the device counts, where the platform wants others than usual. */
  filters?: string[];
  reported: TapName;
}

const ORDERS = ['今日订单', '进行中订单', '今日退款单', '问题反馈'];

/** The usual filters of the device counts; the platform wants all of them, in this order. */
const FILTERS = ['keyword', 'status', 'serviceSubjectIds', 'storeIds', 'duration', 'machineTypeIds', 'tag'];

/**
 * What the home of a device area knows of the chosen service subjects: figures, devices by status, orders. It asks
 * anew each time that its page is about to be shown. `app-area-home` and the meters beside it draw it.
 */
export class AreaHome {
  private readonly subjectIds = signal<Id[]>([]);
  readonly overview = latest((query: OverviewQuery) => this.source.getStatisticsOverview(query));
  readonly orderCounts = latest(
    (query: OrderCountQuery): Reply<{ text: string; value?: number | string }[]> =>
      this.source.getAllOrdersCount(query),
  );
  readonly deviceCounts = latest((query: DeviceFilters) => this.source.deviceTabList(query));

  readonly figures = computed(() => {
    const rules = this.options.overview;
    return rules ? overviewFigures(this.overview.value()?.tags, rules) : [];
  });
  readonly orders = computed(() => {
    const expected = (this.options.orders ?? ORDERS).map(text => ({ text, value: UNKNOWN }));
    return this.orderCounts.value()?.map(({ text, value }) => ({ text, value: value ?? 0 })) ?? expected;
  });
  readonly devices = computed(() => this.deviceCounts.value()?.statusTab);
  /** Orders and functions wait for a moment that the phone has to spare: the figures above them come sooner. */
  readonly drawsRest = signal(false);

  constructor(
    private readonly source: AreaHomeSource,
    private readonly options: AreaHomeOptions,
  ) {
    void idle().then(() => this.drawsRest.set(true));
    // The first question leaves with the tap, long before the page may show itself.
    this.load();
    let isAsked = true;
    const { nativeElement: page } = inject<ElementRef<HTMLElement>>(ElementRef);
    page.addEventListener('ionViewWillEnter', () => {
      if (!isAsked) this.load();
      isAsked = false;
    });
    onNewDay(() => {
      void this.overview.renew();
      // The last counter leads to the complaints, and some homes don't know its name before the platform has counted.
      this.orderCounts.update(counters => counters.map(({ text }) => ({ text, value: UNKNOWN })));
      void this.orderCounts.reload();
      // The devices by status belong to no day.
      void this.deviceCounts.reload();
    });
  }

  /** On a bad line the panels fail together: one tap asks for all that are missing. */
  readonly reloadMissed = async () => {
    for (const panel of [this.overview, this.deviceCounts, this.orderCounts]) {
      if (panel.missed()) void panel.reload();
    }
  };

  readonly reported = (tap: string) => this.options.reported(tap);

  choose(subjects: { id: Id }[]) {
    this.subjectIds.set(subjects.map(({ id }) => id));
    this.load();
  }

  load() {
    const ids = this.subjectIds();
    const { deviceType, overview, filters = FILTERS } = this.options;
    if (overview) this.overview.load({ serviceSubjectIds: ids, deviceType });
    this.deviceCounts.load({
      parameters: filters.map(field => ({ field, values: field === 'serviceSubjectIds' ? ids : [] })),
    });
    void idle().then(() => this.orderCounts.load({ serviceSubjectId: ids }));
  }
}
