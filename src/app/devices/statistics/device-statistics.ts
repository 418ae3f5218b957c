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
  TrendPeriod,
} from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import type { FigureCard } from '@ui/charts/tab-chart.component';
import type { SubjectEntry } from '@ui/choosers/fix-multiple-subject.component';
import { latest } from '@ui/flow/latest';
import { PagedList } from '@ui/flow/paged-list';
import { inUnit, type OverviewRules, overviewFigures, type UnitOf, UNKNOWN } from '../figures';
import type { TapName } from '../tap-names';
import { noneOf, storesOf } from './filters';
import { ByDay, Period } from './period';

/** The calls behind the statistics of a kind of device; its client has them. */
export interface StatisticsSource {
  getStatisticsOverview(query: OverviewQuery): Reply<{ tags: Figure[] }>;
  getStatisticsTrend(query: StatisticsQuery): Reply<Trend>;
  getStatisticsStores(query: StoreStatisticsQuery): Reply<{ stores: RankedStore[] }>;
  getStatisticsDevices(query: DeviceStatisticsQuery): Reply<{ devices: RankedDevice[] | null }>;
}

/** The total of a series over the period; a tap on it shows the series in the chart. */
export interface SeriesCard extends FigureCard {
  tag: string;
}

interface StatisticsOptions {
  deviceType?: StatisticsQuery['deviceType'];
  overview: OverviewRules;
  /** The units of the series, and of the further figures. */
  seriesUnit: UnitOf;
  gridUnit: UnitOf;
  /** The field of a day or month that the chart draws for a series. */
  seriesField: (card: SeriesCard) => keyof TrendPeriod;
  /** Filters of one kind of device alone. */
  more?: () => Pick<StatisticsQuery, 'payList' | 'subCategories'>;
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
  readonly period = new Period(this.subjects);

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

  readonly trend = latest((query: StatisticsQuery) => this.source.getStatisticsTrend(query));
  /** The trend of the filters as they stand. */
  private readonly answer = computed(() => (this.query() ? this.trend.value() : undefined));
  readonly periods = computed(() => {
    const trend = this.answer();
    return trend && (trend.list ?? []);
  });
  readonly cards = linkedSignal<Trend | undefined, SeriesCard[]>({
    source: this.answer,
    computation: (trend, previous) => (trend ? this.cardsOf(trend) : unknown(previous?.value)),
  });
  /** The id of the card whose series the chart shows. */
  readonly shown = linkedSignal({ source: this.answer, computation: () => 0 });
  readonly grid = linkedSignal<Trend | undefined, FigureCard[]>({
    source: this.answer,
    computation: (trend, previous) =>
      trend ? toCards(trend.grids ?? [], this.options.gridUnit) : unknown(previous?.value),
  });
  readonly chart = computed(() => {
    const card = this.cards().find(({ id }) => id === this.shown());
    const periods = (card && this.periods()) ?? [];
    return {
      labels: periods.map(({ key }) => key),
      values: periods.map(one => inUnit(Number(one[this.options.seriesField(card!)] ?? 0), card!.unit)),
      unit: card?.unit ?? '',
      step: this.period.mode() === ByDay ? '日' : '月',
    };
  });

  /** The details go back to the times whenever the trend changes. */
  readonly details = linkedSignal({ source: this.query, computation: () => ByTime as number });
  readonly ranking = new PagedList(
    (query: StatisticsQuery, skip) => this.source.getStatisticsStores({ ...query, limit: 10, skip }),
    ({ stores }) => stores,
    { keyOf: ({ id }) => id },
  );

  constructor(
    private readonly source: StatisticsSource,
    private readonly options: StatisticsOptions,
  ) {
    const { deviceType } = options;
    effect(() => void this.overview.load({ serviceSubjectIds: this.subjectIds(), deviceType }));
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

  private cardsOf({ tags }: Trend) {
    return toCards(tags, this.options.seriesUnit).filter(({ tag }) => !this.options.overview.hides?.(tag));
  }
}

/** Each card keeps the place of its figure as its id, also when others are left out. */
function toCards(figures: Figure[] | null, unitOf: UnitOf): SeriesCard[] {
  return (figures ?? []).map((figure, id) => {
    const unit = unitOf(figure, id);
    return { id, tag: figure.tag, name: figure.text, value: inUnit(figure.value, unit), unit };
  });
}

const unknown = <Card extends FigureCard>(cards: Card[] = []) =>
  cards.map(card => ({ ...card, value: UNKNOWN }));
