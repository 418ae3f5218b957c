import type { WaterPriceStep } from '@api/price.records';
import type { WaterOrder } from '@api/water.records';
import { UNKNOWN } from '@devices/figures';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

const BY_STEPS = 2;
/** The end of a step that has none. */
const OPEN_END = 9999999;
const HEADINGS: Record<number, string> = { 14: '热水', 15: '常温水' };

export const hasSteps = ({ takeWaterMode }: Pick<WaterOrder, 'takeWaterMode'>) =>
  Number(takeWaterMode) === BY_STEPS;

/** The price of a litre, or of ten. Water that the device does not give has none, and is not free. */
export function unitPrice(
  price: number | null | undefined,
  { waterPriceUnit }: Pick<WaterOrder, 'waterPriceUnit'>,
) {
  if (typeof price !== 'number') return UNKNOWN;
  return `${new YuanPipe().transform(price)}(元/${waterPriceUnit === 0 ? '1L' : '10L'})`;
}

/** The steps of a price as people read them, under the kind of water; undefined for a damaged record. */
export function priceSteps(text: string | undefined): { heading: string; lines: string[] } | undefined {
  let steps: WaterPriceStep[] | null;
  try {
    steps = JSON.parse(text ?? '');
  } catch {
    return undefined;
  }
  if (!Array.isArray(steps) || !steps.length) return { heading: '', lines: [] };
  return {
    heading: HEADINGS[steps[0].workModel] ?? '生活热水',
    lines: steps.map(({ start, end, price, waterPriceUnit }) => {
      const range = Number(end) === OPEN_END ? `超过${start}毫升` : `${start}-${end}毫升`;
      return `${range}，${price}元/${Number(waterPriceUnit) === 0 ? '1L' : '10L'}`;
    }),
  };
}
