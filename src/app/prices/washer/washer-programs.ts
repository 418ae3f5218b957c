import type { WasherPriceItem } from '@api/price.records';
import { sentPrice } from '@core/common-utils';
import { isNumber, isTooHigh } from '../amounts';

/** On a new price of this type only these are offered. */
const OFFERED_FIRST: Record<string, string[] | undefined> = { 8: ['21', '22', '23', '24'] };

/** Programs that are sold beside washing have no names of their own. */
const NAMES: Record<string, { name?: string; desc?: string }[] | undefined> = {
  auto_launch: [
    { name: '少量（9mL）', desc: '4-8件衣服适用' },
    { name: '中量（11mL）', desc: '8-12件衣服适用' },
    { name: '大量（16mL）', desc: '12-14件衣服适用' },
  ],
  washtemp: [{}, { name: '30 ℃' }, { name: '40 ℃' }, { name: '60 ℃' }],
  UVDisinfect: [{ name: 'UV杀菌（20分钟）' }, { name: 'UV杀菌（30分钟）' }],
};

/** The programs that the platform knows for a type, ready for their first prices. */
export function newPrograms(typeId: string, known: WasherPriceItem[]) {
  return named(
    typeId,
    known.map(item => ({ ...offered(typeId, item), price: '' })),
  );
}

/** The programs of a type with the prices of a group. A program that came later is not offered until it is priced. */
export function pricedPrograms(typeId: string, known: WasherPriceItem[], group: WasherPriceItem[]) {
  const isUnique = (items: WasherPriceItem[]) =>
    new Set(items.map(({ workModel }) => workModel)).size === items.length;
  const byId = isUnique(known) && isUnique(group) && group.some(({ workModel }) => hasId(known, workModel));
  return named(
    typeId,
    known.map((item, index) => {
      const priced = byId ? group.find(({ workModel }) => workModel === item.workModel) : group[index];
      const { price, isOpen = '0', disableTime } = priced ?? {};
      // One that is not offered may come with null.
      return { ...item, price: price ?? '', isOpen, disableTime };
    }),
  );
}

/** The programs of a dryer that is priced by program and minutes, for the other way of pricing it. */
export function unpricedPrograms(typeId: string, known: WasherPriceItem[]) {
  return named(
    typeId,
    known.map(item => ({ ...offered(typeId, item), price: item.price ?? '' })),
  );
}

function hasId(items: WasherPriceItem[], id: string) {
  return items.some(({ workModel }) => workModel === id);
}

function offered(typeId: string, item: WasherPriceItem): WasherPriceItem {
  const first = OFFERED_FIRST[typeId];
  return { ...item, isOpen: !first || first.includes(item.workModel) ? '1' : '0' };
}

function named(typeId: string, items: WasherPriceItem[]): WasherPriceItem[] {
  const names = NAMES[typeId];
  if (!names) return items;
  const listed = typeId === 'UVDisinfect' ? items.slice(0, names.length) : items;
  return listed.map((item, index) => {
    const shown = { ...item, ...names[index], show: true };
    // Washing without heat costs nothing more.
    return typeId === 'washtemp' && !index ? { ...shown, price: 0, show: false } : shown;
  });
}

/** What has to be corrected in the rows of a dryer that is priced by program and minutes. */
export function wrongRows(rows: WasherPriceItem[]) {
  const keys = rows.map(({ workModel, workTime }) => `${workModel} ${workTime}`);
  if (new Set(keys).size < keys.length) return '烘干程序和时间存在相同选项';
  return rows.some(({ workModel }) => workModel === '-1') ? '请选择烘干程序' : '';
}

/** What has to be corrected in the prices themselves. */
export function wrongPrices(items: WasherPriceItem[]) {
  const isMissing = ({ isOpen, price }: WasherPriceItem) => isOpen === '1' && !isNumber(price);
  if (!items.length || items.some(isMissing)) return '请完整填写价格';
  return items.some(({ price }) => isTooHigh(price)) ? '价格应小于99元' : '';
}

/** Whether customers would get something for nothing. */
export function isFree(items: WasherPriceItem[]) {
  return items.some(({ isOpen, price, show }) => isOpen === '1' && show !== false && Number(price) === 0);
}

/** The rows as the platform takes them. Only those of a dryer say how long they last. */
export function sentPrograms(items: WasherPriceItem[], withMinutes: boolean): WasherPriceItem[] {
  return items.map(({ workTime, ...item }) => ({
    ...item,
    price: sentPrice(item.price),
    ...(withMinutes && { workTime }),
  }));
}
