import { PriceType } from '@api/price.constants';
import type { PriceGroup, PriceKind, SavePricesRequest, ShowerPriceInput } from '@api/price.records';
import type { Id } from '@api/values';

type Fields = Record<string, unknown>;

/** Whether a price group stands as it was asked for. What the platform does not give back proves nothing, and is left out. */
export function isAsAsked(
  kind: PriceKind,
  group: PriceGroup<unknown>,
  { groupId, storeIds, tag, ...request }: SavePricesRequest<unknown>,
  isSpecial: boolean,
) {
  const asked = kind === 'shower' ? { priceInfo: [readShower(request)] } : request;
  if (!isSpecial) return Number(group.priceType) === PriceType.default && isSame(asked, group);
  const isMeant = groupId ? group.groupId === groupId : Number(group.priceType) === PriceType.special;
  const stores = idsOf(group.storeInfo?.map(({ id }) => id));
  return isMeant && group.tag === tag && stores === idsOf(storeIds) && isSame(asked, group);
}

/** Showers give their price in another form than they take it. */
function readShower({ priceInfo, showerMode, waterPriceUnit }: Omit<SavePricesRequest<unknown>, 'tag'>) {
  const [{ workModel, price }] = priceInfo as ShowerPriceInput[];
  const money = showerMode ? { stepPrice: price } : { price, waterPriceUnit };
  return { useType: workModel, showerMode, ...money };
}

const idsOf = (ids: Id[] = []) => ids.map(String).sort().join();

/** A number and its text say the same, and so do nothing and an empty text. */
function isSame(asked: unknown, now: unknown): boolean {
  if (Array.isArray(asked)) {
    return (
      Array.isArray(now) && now.length === asked.length && asked.every((one, at) => isSame(one, now[at]))
    );
  }
  if (asked && typeof asked === 'object') {
    const there = (now ?? {}) as Fields;
    return Object.entries(asked).every(([key, value]) => !(key in there) || isSame(value, there[key]));
  }
  return String(asked ?? '') === String(now ?? '') || Number(asked ?? '') === Number(now ?? '');
}
