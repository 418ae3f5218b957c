import type { WaterPriceItem, WaterPriceStep } from '@api/price.records';
import type { Flag } from '@api/values';
import { readAmount } from '@core/common-utils';
import { isNumber, isTooHigh } from '../amounts';
import { isInverted, newTiers, OPEN_END, readSteps, type Tier, withLastStart } from '../tiers/tiers';

/** Hot and warm purified water, and hot water for washing. */
const WATER_KINDS = [14, 15, 20];

export const newWaterItems = () =>
  WATER_KINDS.map((workModel): WaterPriceItem => ({ workModel, price: '', moneyMaxLength: 5, isOpen: 1 }));

/** "0" one price by volume, "1" one price by time, "2" by steps of volume. */
export const modelOf = (items: WaterPriceItem[]) => String(items[0]?.waterModel ?? '0');

export function tiersOf(items: WaterPriceItem[]): Tier[] {
  const steps = modelOf(items) === '2' ? items.map(({ price }) => readSteps<WaterPriceStep>(price)) : [];
  const [ranges = []] = steps;
  if (ranges.length < 2) return newTiers(items.length || WATER_KINDS.length);
  return ranges.map(({ start, end }, index) => ({
    start: String(start),
    end: String(end),
    prices: steps.map(one => String(one[index]?.price ?? '')),
  }));
}

/** What has to be corrected in one price for each kind of water. */
export function wrongItems(items: WaterPriceItem[]) {
  if (!items.every(({ price }) => isNumber(price))) return '请完整填写价格！';
  return items.some(({ price }) => isTooHigh(price)) ? '价格应小于99元' : '';
}

/** What has to be corrected in prices by steps. */
export function wrongTiers(tiers: Tier[]) {
  const bounds = tiers.flatMap(({ start, end }) => [start, end]);
  const prices = tiers.flatMap(tier => tier.prices);
  if (!bounds.every(isNumber)) return '请填写完整阶梯价格区间范围！';
  if (tiers.some(isInverted)) return '区间结束数字不得小于起始数字！';
  if (bounds.some(bound => readAmount(bound) > OPEN_END)) return '区间范围不得大于9999999';
  if (!prices.every(isNumber)) return '请填写完整阶梯价格！';
  if (prices.some(isTooHigh)) return '价格应小于99元';
  const hasGap = tiers.some(
    ({ start }, index) => index && readAmount(start) !== readAmount(tiers[index - 1].end),
  );
  return hasGap ? '请填写连续的阶梯价格区间范围！' : '';
}

/** What has to be there before a further tier. */
export function wrongAbove(tiers: Tier[]) {
  const above = tiers[tiers.length - 2];
  const bound = tiers.length > 2 ? above.start : above.end;
  if (!bound) return '请填写上一档起止范围，再添加新档位';
  if (!above.prices.every(isNumber)) return '请填写上一档价格！';
  return isInverted(above) ? '填写数字不得小于起始时间或升数！' : '';
}

/** One item for each kind of water, with its steps as JSON. */
export function steppedItems(
  kinds: Pick<WaterPriceItem, 'workModel' | 'isOpen'>[],
  tiers: Tier[],
  waterPriceUnit: Flag,
): WaterPriceItem[] {
  return kinds.map(({ workModel, isOpen }, sold) => {
    const steps = withLastStart(tiers).map(({ start, end, prices }): WaterPriceStep => ({
      start: Number(start),
      end: Number(end),
      price: Number(prices[sold]),
      workModel: Number(workModel),
      waterPriceUnit,
    }));
    return { isOpen, waterModel: 2, workModel, price: JSON.stringify(steps) };
  });
}
