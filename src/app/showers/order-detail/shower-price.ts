import type { ShowerPriceStep } from '@api/price.records';
import type { ShowerOrder } from '@api/shower.records';
import { UNKNOWN } from '@devices/figures';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

type Priced = Pick<ShowerOrder, 'priceType'>;

const BY_FLOW = 1;
const BY_OCCUPIED_TIME = 2;
const BY_STEPS = 1;

export const hasSteps = ({ priceMode }: Pick<ShowerOrder, 'priceMode'>) => priceMode === BY_STEPS;

/** What a shower was charged by. */
export function billingOf({ priceType }: Priced) {
  if (priceType === BY_FLOW) return '流量计费';
  return priceType === BY_OCCUPIED_TIME ? '占用时长' : '开阀时长';
}

/** The price of a litre, of ten, or of a minute. One that nobody knows is not free. */
export function unitPrice(
  { priceType }: Priced,
  { price, waterPriceUnit }: Pick<ShowerOrder, 'price' | 'waterPriceUnit'>,
) {
  if (typeof price !== 'number') return UNKNOWN;
  const unit = priceType !== BY_FLOW ? '分钟' : waterPriceUnit === 1 ? '10L' : 'L';
  return `${new YuanPipe().transform(price)}元/${unit}`;
}

/** The steps of a price as people read them, from the first to the open one. A damaged record has none. */
export function priceSteps(order: Pick<ShowerOrder, 'priceType' | 'stepPrice'>) {
  const steps = readSteps(order.stepPrice);
  const unit = order.priceType === BY_FLOW ? '升' : '分钟';
  return steps.flatMap((step, index) => {
    const { start, end } = step;
    const price = unitPrice(order, step);
    const lines: string[] = [];
    if (index === 0) lines.push(`前${end}${unit}内，${price}`);
    else if (index < steps.length - 1) lines.push(`${start}${unit}-${end}${unit}内，${price}`);
    if (index === steps.length - 1) lines.push(`超过${start}${unit}, ${price}`);
    return lines;
  });
}

function readSteps(text = ''): ShowerPriceStep[] {
  try {
    const steps: unknown = JSON.parse(text);
    return Array.isArray(steps) ? steps : [];
  } catch {
    return [];
  }
}
