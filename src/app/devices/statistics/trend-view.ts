import { computed, linkedSignal, type Signal } from '@angular/core';
import type { Figure, Trend, TrendPeriod } from '@api/device-kind.records';
import type { FigureCard } from '@ui/charts/tab-chart.component';
import { inUnit, unitsInOrder, type UnitOf, UNKNOWN } from '../figures';

/** The total of a series over the period; a tap on it shows the series in the chart. */
export interface SeriesCard extends FigureCard {
  tag: string;
}

export interface TrendRules {
  /** The names of the units of the series, and of the further figures. */
  seriesUnit: UnitOf;
  gridUnit: UnitOf;
  /** Stands at the chart's axis for a series without a unit. */
  axisUnit?: string;
  /** The field of a day or month that the chart draws for a series. */
  seriesField: (card: SeriesCard) => keyof TrendPeriod;
  /** The series that this operator may not see. */
  hides?: (tag: string) => boolean;
}

/** What the platform counts in fen or millilitres, by its tag or field, wherever it stands; the rest is shown as it comes. */
const MEASURED: Record<string, string | undefined> = {
  income: '元',
  payment: '元',
  orderPayment: '元',
  detergentIncome: '元',
  disinfectantIncome: '元',
  manualRefundPayment: '元',
  manualRefundCoupon: '元',
  billRefund: '元',
  incomeAvg: '元/次',
  waterAmount: '升',
};

/** The fields of the series, in the platform's order of them. */
const SERIES = ['income', 'runDevices', 'runTimes'];

/** What the trends of washers, boxes and power controllers have in common. */
export const machineTrend: TrendRules = {
  seriesUnit: unitsInOrder('元', '台', '单', '位'),
  gridUnit: unitsInOrder('元', '单', '元', '单'),
  seriesField: ({ id }) => SERIES[id] ?? 'users',
};

/**
 * One trend as `app-series-chart` draws it, with the further figures below. While the answer to a new question is on its
 * way, the cards and figures stay with "--".
 */
export class TrendView {
  /** The days or months; undefined until the answer has come. */
  readonly periods = computed(() => {
    const trend = this.answer();
    return trend && (trend.list ?? []);
  });
  readonly cards = linkedSignal<Trend | undefined, SeriesCard[]>({
    source: () => this.answer(),
    computation: (trend, previous) => (trend ? this.cardsOf(trend) : unknown(previous?.value)),
  });
  readonly labels = computed(() => (this.periods() ?? []).map(({ key }) => key));
  readonly series = computed(() =>
    this.cards().map(card => {
      const field = this.rules.seriesField(card);
      return (this.periods() ?? []).map(period => inUnit(Number(period[field] ?? 0), MEASURED[field]));
    }),
  );
  readonly grid = linkedSignal<Trend | undefined, FigureCard[]>({
    source: () => this.answer(),
    computation: (trend, previous) =>
      trend ? toCards(trend.grids, this.rules.gridUnit) : unknown(previous?.value),
  });

  constructor(
    private readonly answer: Signal<Trend | undefined>,
    private readonly rules: TrendRules,
  ) {}

  private cardsOf({ tags }: Trend) {
    const { seriesUnit, axisUnit, hides } = this.rules;
    return toCards(tags, seriesUnit)
      .filter(({ tag }) => !hides?.(tag))
      .map(card => ({ ...card, axisUnit: card.unit ?? axisUnit }));
  }
}

/** Each card keeps the place of its figure as its id, also when others are left out. */
function toCards(figures: Figure[] | null | undefined, unitOf: UnitOf): SeriesCard[] {
  return (figures ?? []).map((figure, id) => {
    const unit = MEASURED[figure.tag] ?? unitOf(figure, id);
    return {
      id,
      tag: figure.tag,
      name: figure.text,
      value: inUnit(figure.value, MEASURED[figure.tag]),
      unit,
    };
  });
}

const unknown = <Card extends FigureCard>(cards: Card[] = []) =>
  cards.map(card => ({ ...card, value: UNKNOWN }));
