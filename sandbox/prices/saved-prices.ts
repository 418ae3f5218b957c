/*
 * Checks the prices of a save request and turns them into the form in which they are kept. asKept
 * makes the checks common to all kinds, then branches by kind; the first fault ends the request
 * through refuse, before Prices has changed anything.
 */
import type {
  PriceInputs,
  PriceItems,
  PriceKind,
  SavePricesRequest,
  ShowerPriceInput,
  ShowerPriceItem,
  WaterPriceItem,
} from '../../src/app/api/price.records';
import { refuse } from '../refuse';

/**
 * Fields are unknown because they come from parsed text; checkSteps tests them.
 */
interface Step {
  start: unknown;
  end: unknown;
  price: unknown;
}

const OPEN_END = 9999999;

/** Prices as they are read again: showers and drinking water give them in another form than they take them. */
export function asKept(
  kind: PriceKind,
  request: SavePricesRequest<PriceInputs[PriceKind] | PriceItems[PriceKind]>,
) {
  // The three fields taken out are not kept as sent: water puts its model back as text, and a
  // shower has its mode inside the item. storeIds, groupId and the rest pass through.
  const { isNewVersion, waterModel, showerMode, ...group } = request;
  if (isNewVersion !== 1) refuse('请升级到最新版本', 1400);
  if (!request.priceInfo.length) refuse('价格不能为空', 1400);
  if ((request.tag ?? '').length > 10) refuse('价格名称不能超过10个字符', 1400);

  if (kind === 'shower') {
    // A shower has a single price, so only the first item is read.
    const [input] = request.priceInfo as ShowerPriceInput[];
    return { ...group, priceInfo: [keptShower(input, showerMode, request.waterPriceUnit)] };
  }
  if (kind === 'water') {
    const items = request.priceInfo as WaterPriceItem[];
    for (const { price } of items) {
      if (waterModel === 2) checkSteps(price, 99);
      else checkYuan(price);
    }
    const model = String(waterModel);
    return { ...group, waterModel: model, priceInfo: items.map(item => ({ ...item, waterModel: model })) };
  }
  const items = request.priceInfo as { price: unknown; isOpen?: unknown }[];
  // A closed item is not checked, so it may keep an empty price.
  for (const { price, isOpen } of items) if (Number(isOpen)) checkYuan(price);
  return { ...group, priceInfo: request.priceInfo as PriceItems[PriceKind][] };
}

function keptShower(
  { price, workModel }: ShowerPriceInput,
  showerMode?: 0 | 1,
  waterPriceUnit?: 0 | 1,
): ShowerPriceItem {
  const kept = { useType: String(workModel), showerMode: String(showerMode) };
  if (![1, 2, 3].includes(workModel)) refuse('计费模式有误', 1400);
  // For steps, the plain price is that of the first step.
  if (showerMode === 1) return { ...kept, price: checkSteps(price, Infinity), stepPrice: price };
  // Exactly two decimals are required: '0.50' is kept as 0.5, '0.5' is refused.
  if (!/^\d+\.\d\d$/.test(price)) refuse('价格有误', 1400);
  return { ...kept, price: Number(price), waterPriceUnit };
}

function checkYuan(price: unknown) {
  const isText = typeof price === 'number' || (typeof price === 'string' && /^\d+(\.\d{1,2})?$/.test(price));
  if (!isText || Number(price) > 99) refuse('价格应在0元至99元之间', 1400);
}

/** Steps follow each other from 0 to the open end. Gives the first price. */
function checkSteps(text: unknown, highest: number) {
  let steps: Step[] = [];
  try {
    steps = JSON.parse(String(text));
  } catch {
    refuse('阶梯价格有误', 1400);
  }
  // Each step must start exactly where the one before ends. Steps 0 to 10, 10 to 20 and 20 to the
  // open end pass; a second one starting at 11 does not.
  const isWhole = steps.every(
    ({ start, end, price }, index) =>
      start === (index ? steps[index - 1].end : 0) &&
      typeof end === 'number' &&
      end >= Number(start) &&
      typeof price === 'number' &&
      price >= 0 &&
      price <= highest,
  );
  // The length is tested first, so an empty list is refused before its last step is read.
  if (steps.length < 2 || !isWhole || steps.at(-1)!.end !== OPEN_END) refuse('阶梯价格区间不连续', 1400);
  return Number(steps[0].price);
}
