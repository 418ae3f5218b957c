import type { BatchResult, Figure } from '@api/device-kind.records';
import type { Fen } from '@api/values';
import { inYuan } from '@core/common-utils';

/** A figure as it is shown: its value over its text. */
export interface ShownFigure {
  tag?: string;
  text: string;
  value: string | number;
  /** The operator may not see it. */
  hidden?: boolean;
}

/** The unit of a figure, by its tag or by its place among the others; none leaves the figure as it came. */
export type UnitOf = (figure: Pick<Figure, 'tag'>, index: number) => string | undefined;

/** The figures of fixed times, such as this month, that the home and the statistics of a kind of device begin with. */
export interface OverviewRules {
  /** What stands there with "--" until the platform has answered. */
  expected: { tag: string; text: string }[];
  unitOf: UnitOf;
  /** Which figures this operator may not see, here and in the statistics. */
  hides?: (tag: string) => boolean;
}

/** What most kinds of devices begin with. */
export const INCOME_FIGURES = [
  { tag: 'incomeToday', text: '今日收入' },
  { tag: 'incomeYesterday', text: '昨日收入' },
  { tag: 'incomeThisMonth', text: '本月收入' },
  { tag: 'incomeLastMonth', text: '上月收入' },
  { tag: 'userAddNewThisMonth', text: '本月新增顾客' },
  { tag: 'orderThisMonth', text: '本月订单数' },
  { tag: 'deviceThisMonth', text: '本月运行设备' },
];

/** Stands in place of every number that is not known yet. */
export const UNKNOWN = '--';

/** The units by tag; any other figure is money. */
export const countsOrMoney =
  (counts: Record<string, string> = {}): UnitOf =>
  ({ tag }) =>
    ({ userAddNewThisMonth: '位', orderThisMonth: '单', deviceThisMonth: '台', ...counts })[tag] ?? '元';

export const unitsInOrder =
  (...units: string[]): UnitOf =>
  (_, index) =>
    units[index];

/** The platform counts money in fen and water in millilitres; people read yuan and litres, with two decimals. */
export function inUnit(value: number | undefined, unit?: string) {
  if (unit?.startsWith('元')) return inYuan(value);
  if (unit === '升') return ((value ?? 0) / 1000).toFixed(2);
  return value ?? 0;
}

export function overviewFigures(tags: Figure[] | undefined, { expected, unitOf, hides }: OverviewRules) {
  const figures: ShownFigure[] = tags
    ? tags.map((figure, index) => {
        const unit = unitOf(figure, index);
        return { ...figure, text: withUnit(figure.text, unit), value: inUnit(figure.value, unit) };
      })
    : expected.map(figure => ({ ...figure, value: UNKNOWN }));
  return figures.map(figure => ({ ...figure, hidden: !!figure.tag && !!hides?.(figure.tag) }));
}

export const withUnit = (text: string, unit?: string) => (unit ? `${text}(${unit})` : text);

/** An amount in yuan, with the decimals that it needs and no more. Where nothing was earned the platform may say null. */
export function shortYuan(amount?: Fen | null) {
  return amount === undefined ? UNKNOWN : String((amount ?? 0) / 100);
}

/** On how many devices a batch has succeeded. */
export const batchOutcome = (result?: BatchResult) =>
  `成功${result?.success ?? UNKNOWN}台，失败${result?.failed ?? UNKNOWN}台`;
