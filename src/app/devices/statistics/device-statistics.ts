import { computed, effect, linkedSignal, signal } from '@angular/core';
import type {
  DeviceStatisticsQuery,
  Figure,
  OverviewQuery,
  RankedDevice,
  RankedStore,
  StatisticsQuery,
  StoreStatisticsQuery,
  Trend,
} from '@api/device-kind.records';
import { type Reply, withData } from '@core/request.service';
import type { SubjectEntry } from '@ui/choosers/fix-multiple-subject.component';
import { latest } from '@ui/flow/latest';
import { onNewDay } from '@ui/flow/on-new-day';
import { PagedList } from '@ui/flow/paged-list';
import { type OverviewRules, overviewFigures } from '../figures';
import type { TapName } from '../tap-names';
import { noneOf, storesOf } from './filters';
import { Period } from './period';
import { TrendView, type TrendRules } from './trend-view';

/** The calls behind the statistics of a kind of device; its client has them. */
export interface StatisticsSource {
  getStatisticsOverview(query: OverviewQuery): Reply<{ tags: Figure[] }>;
  getStatisticsTrend(query: StatisticsQuery): Reply<Trend>;
  getStatisticsStores(query: StoreStatisticsQuery): Reply<{ stores: RankedStore[] }>;
  getStatisticsDevices(query: DeviceStatisticsQuery): Reply<{ devices: RankedDevice[] | null }>;
}

interface StatisticsOptions extends Omit<TrendRules, 'hides'> {
  deviceType?: StatisticsQuery['deviceType'];
  overview: OverviewRules;
  /** Filters of one kind of device alone. */
  more?: () => Pick<StatisticsQuery, 'payList' | 'subCategories'>;
  /** Other subjects lead back to the current month. */
  periodReturns?: true;
  /** Stores stand under the names of their service subjects, not above them. */
  subjectFirst?: true;
  reported: TapName;
}

export const ByTime = 0;
export const ByDevice = 1;

/** The most devices of a store that are shown. */
const MOST_DEVICES = 500;

/**
 * What devices earned: an overview of fixed times, and the trend of a period with its stores and devices. Every filter
 * is a signal; when one changes, the trend is asked for anew and the old answer goes. `app-device-statistics` draws it.
 */
export class DeviceStatistics {
  readonly subjects = signal<SubjectEntry[]>([]);
  readonly storeOptions = computed(() => storesOf(this.subjects()));
  readonly stores = noneOf(this.storeOptions);
  readonly period: Period;

  private readonly subjectIds = computed(() => this.subjects().map(({ id }) => id));
  private readonly query = computed(() => {
    const period = this.period.query();
    const { deviceType, more } = this.options;
    const storeIds = this.stores().map(({ id }) => id);
    return period && { deviceType, serviceSubjectIds: this.subjectIds(), storeIds, ...period, ...more?.() };
  });

  readonly overview = latest((query: OverviewQuery) => this.source.getStatisticsOverview(query));
  readonly figures = computed(() =>
    overviewFigures(this.overview.value()?.tags, this.options.overview).filter(({ hidden }) => !hidden),
  );

  /** Each trend stands beside its filters: those on the screen may have changed just now. */
  readonly trend = latest((query: StatisticsQuery) =>
    this.source.getStatisticsTrend(query).pipe(withData(data => data && { query, data })),
  );
  /** The trend of the filters as they stand. */
  private readonly answer = computed(() => {
    const last = this.trend.value();
    return last?.query === this.query() ? last?.data : undefined;
  });
  readonly view: TrendView;

  /** The details go back to the times whenever the trend changes, and with each choice of days or months. */
  readonly details = linkedSignal({
    source: () => ({ query: this.query(), choices: this.period.choices() }),
    computation: () => ByTime as number,
  });
  readonly ranking = new PagedList(
    (query: StatisticsQuery, page) => this.source.getStatisticsStores({ ...query, ...page }),
    ({ stores }) => stores,
    { keyOf: ({ id }) => id },
  );

  constructor(
    private readonly source: StatisticsSource,
    private readonly options: StatisticsOptions,
  ) {
    const { deviceType, overview, periodReturns } = options;
    this.period = new Period(this.subjects, periodReturns);
    this.view = new TrendView(this.answer, { ...options, hides: overview.hides });
    effect(() => void this.overview.load({ serviceSubjectIds: this.subjectIds(), deviceType }));
    onNewDay(() => this.overview.renew());
    effect(() => {
      const query = this.query();
      if (query) void this.trend.load(query);
    });
  }

  readonly reported = (tap: string) => this.options.reported(tap);

  get subjectFirst() {
    return !!this.options.subjectFirst;
  }

  /** Whether this operator may see how many devices ran, and which. */
  readonly showsDevices = () => !this.options.overview.hides?.('runDevices');

  show(details: number) {
    this.details.set(details);
    const query = this.query();
    if (details === ByDevice && query) this.ranking.load(query);
  }

  /** What the devices of a store earned, under the filters as they stand. */
  devicesOf(storeId: RankedStore['id']) {
    return this.source.getStatisticsDevices({ ...this.query()!, limit: MOST_DEVICES, skip: 0, storeId });
  }
}
