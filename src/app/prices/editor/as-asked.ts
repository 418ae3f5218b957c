import { PriceType } from '@api/price.constants';
import type { PriceGroup, PriceKind, SavePricesRequest, ShowerPriceInput } from '@api/price.records';
import type { Id } from '@api/values';

type Request = SavePricesRequest<unknown>;

/** Whether a special group is the one asked for, whatever its prices: by its name and its stores while it has no id. */
export function isMeant(group: PriceGroup<unknown>, { groupId, storeIds, tag }: Request) {
  const isIt = groupId ? group.groupId === groupId : Number(group.priceType) === PriceType.special;
  return isIt && group.tag === tag && idsOf(group.storeInfo?.map(({ id }) => id)) === idsOf(storeIds);
}

/** Whether a price group stands as it was asked for. What the platform does not give back proves nothing, and is left out. */
export function isAsAsked(kind: PriceKind, group: PriceGroup<unknown>, asked: Request, isSpecial: boolean) {
  if (!(isSpecial ? isMeant(group, asked) : Number(group.priceType) === PriceType.default)) return false;
  const { groupId, tag } = group;
  return isSame(kind === 'shower' ? { priceInfo: [readShower(asked)] } : { ...asked, groupId, tag }, group);
}

/** Showers give their price in another form than they take it. */
function readShower({ priceInfo, showerMode, waterPriceUnit }: Request) {
  const [{ workModel, price }] = priceInfo as ShowerPriceInput[];
  const money = showerMode ? { stepPrice: price } : { price, waterPriceUnit };
  return { useType: workModel, showerMode, ...money };
}

const idsOf = (ids: Id[] = []) => ids.map(String).sort().join();

/** What not every price has: the platform is silent where there is none. */
const OPTIONAL = { disableTime: undefined, workTime: undefined, tips: undefined };

/** A number and its text say the same, and so do nothing and an empty text. */
function isSame(asked: unknown, now: unknown): boolean {
  if (Array.isArray(asked)) {
    return (
      Array.isArray(now) && now.length === asked.length && asked.every((one, at) => isSame(one, now[at]))
    );
  }
  if (asked && typeof asked === 'object') {
    const there = (now ?? {}) as Record<string, unknown>;
    return Object.entries({ ...OPTIONAL, ...asked }).every(
      ([key, value]) => !(key in there || key in OPTIONAL) || isSame(value, there[key]),
    );
  }
  return String(asked ?? '') === String(now ?? '') || Number(asked ?? '') === Number(now ?? '');
}
