import { PriceType } from '@api/price.constants';
import type { PriceGroup, PriceKind, SavePricesRequest, ShowerPriceInput } from '@api/price.records';
import type { Id } from '@api/values';

type Request = SavePricesRequest<unknown>;
type Group = PriceGroup<unknown>;
type Billed = Pick<Group, 'priceInfo'> & Partial<Omit<Request, 'priceInfo'> | Omit<Group, 'priceInfo'>>;

/** Whether a special group is the one asked for, whatever its prices: by its name and its stores while it has no id. */
export function isMeant(group: Group, { groupId, storeIds, tag }: Request) {
  const isIt = groupId ? group.groupId === groupId : Number(group.priceType) === PriceType.special;
  return isIt && group.tag === tag && idsOf(group.storeInfo?.map(({ id }) => id)) === idsOf(storeIds);
}

/** Whether a price group stands as it was asked for. What the platform does not give back proves nothing, and is left out. */
export function isAsAsked(kind: PriceKind, group: Group, asked: Request, isSpecial: boolean) {
  if (!(isSpecial ? isMeant(group, asked) : Number(group.priceType) === PriceType.default)) return false;
  const { groupId, tag } = group;
  return isSame(kind === 'shower' ? { priceInfo: [readShower(asked)] } : { ...asked, groupId, tag }, group);
}

/**
 * What he asks for, with all that a colleague has changed since the page was opened and he has not. Nothing when both have
 * changed the same price: its minutes and its unit belong to it, and he has to see them first.
 */
export function withNewest<Asked extends Request>(kind: PriceKind, asked: Asked, before: Group, now: Group) {
  const prices = newestPrices(kind, asked, before, now);
  const [old, newest] = [before, now].map(({ storeInfo = [] }) => storeInfo.map(({ id }) => id));
  // Most default prices name no stores.
  const stores = asked.storeIds?.length ? whose(idsOf(asked.storeIds), idsOf(old), idsOf(newest)) : 'his';
  const storeIds = stores === 'newest' ? newest : asked.storeIds;
  // Another special price has taken all of its stores.
  const isEmptied = !!asked.groupId && !storeIds?.length;
  if (!prices || !stores || isEmptied) return undefined;
  return {
    ...asked,
    ...prices,
    storeIds,
    ...(whose(asked.tag, before.tag, now.tag) === 'newest' && { tag: now.tag }),
  };
}

function newestPrices(kind: PriceKind, asked: Request, before: Group, now: Group) {
  const his = pricesOf(kind === 'shower' ? { priceInfo: [readShower(asked)] } : asked);
  const [old, newest] = [pricesOf(before), pricesOf(now)];
  const all = whose(his, old, newest);
  if (all === 'his') return {};
  if (kind === 'shower') return undefined;
  if (all) return { ...billingOf(now), priceInfo: now.priceInfo };
  if (his.length !== old.length || old.length !== newest.length) return undefined;
  const each = his.map((price, at) => whose(price, old[at], newest[at]));
  if (!each.every(Boolean)) return undefined;
  return { priceInfo: asked.priceInfo.map((price, at) => (each[at] === 'his' ? price : now.priceInfo[at])) };
}

/** Whose word holds; nobody's when both have changed it. */
function whose(his: unknown, old: unknown, newest: unknown) {
  if (isSame(old, newest) || isSame(his, newest)) return 'his';
  return isSame(his, old) ? 'newest' : undefined;
}

/** Each price with what it is billed by. */
const pricesOf = (group: Billed) =>
  group.priceInfo.map(price => ({ ...billingOf(group), ...(price as object) }));

const billingOf = ({ waterModel, waterPriceUnit, displayConfig, isDefaultChoose, washMode }: Billed) => ({
  waterModel: waterModel === undefined ? undefined : Number(waterModel),
  waterPriceUnit,
  displayConfig,
  isDefaultChoose,
  washMode,
});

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
