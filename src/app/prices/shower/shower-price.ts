import type { ShowerPriceInput, ShowerPriceItem, ShowerPriceStep } from '@api/price.records';
import type { Fen, Flag } from '@api/values';
import { inYuan, isBlank, readAmount, toFen } from '@core/common-utils';
import { isNumber } from '../amounts';
import { isInverted, newTiers, readSteps, type Tier } from '../tiers/tiers';

/** What a shower can be billed by. */
export const ShowerBasis = { volume: 1, occupied: 2, open: 3 } as const;

export const isStepped = (item?: ShowerPriceItem) => Number(item?.showerMode) > 0;

/** The one price in yuan, as it is typed. */
export const priceOf = (item?: ShowerPriceItem) => (isStepped(item) ? '' : inYuan(item?.price, ''));

export function tiersOf(item?: ShowerPriceItem): Tier[] {
  const steps = isStepped(item) ? readSteps<ShowerPriceStep>(item?.stepPrice) : [];
  if (steps.length < 2) return newTiers(1);
  const short = (price?: Fen) => (isBlank(price) ? '' : String(Math.round(Number(price)) / 100));
  return steps.map(({ start, end, price }) => ({
    start: String(start),
    end: String(end),
    prices: [short(price)],
  }));
}

/** The volume that the price of a group buys. */
export function unitOf(item?: ShowerPriceItem): Flag {
  const priced = isStepped(item) ? readSteps<ShowerPriceStep>(item?.stepPrice)[0] : item;
  return priced?.waterPriceUnit ? 1 : 0;
}

/** What has to be corrected in prices by steps. */
export function wrongTiers(tiers: Tier[]) {
  if (!tiers.flatMap(({ start, end }) => [start, end]).every(isNumber)) return '请完整填写档位';
  if (tiers.some(isInverted)) return '填写数字不得小于起始时间或升数！';
  return tiers.every(({ prices }) => prices.every(isNumber)) ? '' : '请完整填写价格';
}

/** What has to be there before a further tier. */
export function wrongAbove(tiers: Tier[]) {
  const above = tiers[tiers.length - 2];
  const isFirst = tiers.length === 2;
  if (!(isFirst ? above.end : above.start) || !above.prices.every(isNumber)) {
    return '请填写上一档起止范围，再添加新档位';
  }
  return !isFirst && !(readAmount(above.end) >= readAmount(above.start))
    ? '填写数字不得小于起始时间或升数！'
    : '';
}

/** One price, in fen with two decimals. */
export const standardPrice = (workModel: number, yuan: string): ShowerPriceInput => ({
  price: (readAmount(yuan) * 100).toFixed(2),
  workModel,
});

/** Prices by steps, in whole fen. */
export function steppedPrice(workModel: number, tiers: Tier[], unit: Flag): ShowerPriceInput {
  const steps = tiers.map(({ start, end, prices }): ShowerPriceStep => ({
    start: Number(start),
    end: Number(end),
    price: toFen(prices[0]),
    waterPriceUnit: workModel === ShowerBasis.volume ? unit : 0,
  }));
  return { price: JSON.stringify(steps), workModel };
}
