import type { LauncherPriceItem, LauncherWashMode } from '@api/price.records';
import type { Flag } from '@api/values';
import { isNumber, isTooHigh } from '../amounts';

export const LIQUIDS = [
  { title: '洗衣液', desc: '在启动洗衣机的时候，投放洗衣液', effect: '洗涤' },
  { title: '除菌液', desc: '洗衣过程中，完成了漂水之后，投放除菌液', effect: '消毒' },
];

/** How long the pump runs, and what that is called. */
export const LEVELS = [
  { seconds: 6, name: '超低档' },
  { seconds: 9, name: '一档' },
  { seconds: 12, name: '二档' },
  { seconds: 15, name: '三档' },
  { seconds: 18, name: '四档' },
  { seconds: 24, name: '超高档' },
];

export const levelName = (seconds: number) =>
  LEVELS.find(level => level.seconds === Number(seconds))?.name ?? '';

export const millilitres = (seconds: number) => Math.round(Number((seconds / 1.5).toFixed(2)));

const SIZES = [
  { ids: ['1', '2'], byVolume: '标准量', byPortion: '1份', price: '0.99', daTime: 9, dbTime: 6 },
  { ids: ['3', '6'], byVolume: '大量', byPortion: '2份', price: '1.59', daTime: 18, dbTime: 12 },
  { ids: ['5', '7'], byVolume: '超大量', byPortion: '3份', price: '1.99', daTime: 24, dbTime: 18 },
];

export const isDetergent = (workModel: string) => ['1', '3', '5'].includes(workModel);

/** What a dose is called: 0 by volume, 1 by portions. */
export function doseName(workModel: string, display: Flag) {
  const size = SIZES.find(({ ids }) => ids.includes(workModel));
  if (!size) return '默认不选择';
  return display ? size.byPortion : size.byVolume;
}

/** What the customer can read beside the doses of a liquid. */
export const tipsOf = (liquid: number) =>
  [1, 2, 3].map(share => `${share}/4桶衣物，${LIQUIDS[liquid].effect}效果最佳`);

/** Three sizes of both liquids, as a new price begins: detergent and disinfectant take turns. */
export function firstDoses(): LauncherPriceItem[] {
  return SIZES.flatMap(({ ids, byPortion, price, daTime, dbTime }, size) =>
    ids.map((workModel, liquid) => ({
      workModel,
      workModelName: byPortion,
      name: byPortion,
      title: LIQUIDS[liquid].title,
      desc: LIQUIDS[liquid].desc,
      isShow: !liquid,
      isOpen: 1 as const,
      price,
      daTime,
      waveWheelMl: millilitres(daTime),
      dbTime,
      rollerMl: millilitres(dbTime),
      tips: tipsOf(liquid)[size],
    })),
  );
}

/** The doses of a group, in the order of a new price. */
export const dosesOf = (items: LauncherPriceItem[]) =>
  items.map((dose, index): LauncherPriceItem => ({
    ...dose,
    price: dose.price ?? '',
    title: LIQUIDS[index % 2].title,
    desc: LIQUIDS[index % 2].desc,
    waveWheelMl: millilitres(dose.daTime),
    rollerMl: millilitres(dose.dbTime),
  }));

/** What has to be corrected in the prices, offered or not. */
export function wrongDoses(doses: LauncherPriceItem[]) {
  const isMissing = (liquid: number) =>
    doses.some(({ price }, index) => index % 2 === liquid && !isNumber(price));
  if (isMissing(0)) return '洗衣液价格不得为空';
  if (isMissing(1)) return '除菌液价格不得为空';
  return doses.some(({ price }) => isTooHigh(price)) ? '价格应小于99元' : '';
}

// What a customer gets by default with each family of washer programs

export const FAMILIES: { name: LauncherWashMode['name']; caption: string }[] = [
  { name: 'lightWash', caption: '选择小件洗' },
  { name: 'ordinaryWash', caption: '选择普通洗' },
  { name: 'heavyWash', caption: '选择超强洗' },
  { name: 'others', caption: '其他洗衣程序' },
];

/** The choices of a liquid: none, or one of its sizes. */
export const choicesOf = (liquid: number) => ['0', ...SIZES.map(({ ids }) => ids[liquid])];

/** What a new price begins with: the smallest size of both liquids. */
export const firstModes = () =>
  FAMILIES.flatMap(({ name }): LauncherWashMode[] => [
    { name, category: 1, workModel: '1' },
    { name, category: 2, workModel: '2' },
  ]);
