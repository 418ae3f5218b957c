import type {
  ControlBoxPriceItem,
  LauncherPriceItem,
  LauncherWashMode,
  ShowerPriceItem,
  WasherPriceItem,
  WaterPriceItem,
} from '../../src/app/api/price.records';
import { washerProgramNames } from '../../src/app/api/washer.constants';
import { WASHER_TYPES } from '../washers/washers';

/** The programs that each washer type has, by their ids. */
const PROGRAM_IDS: Record<string, number[]> = {
  1: [1, 2, 3, 4],
  2: [5, 6, 7, 8],
  3: [9, 10, 13],
  4: [11, 12],
  6: [16, 17, 18, 19],
  8: [21, 22, 23, 24, 25, 26, 27, 28, 29],
  9: [31, 32, 33, 34, 35, 36, 37, 38, 39],
  10: [41, 42, 43, 44, 45, 46],
  selfClean: [51, 52],
  washtemp: [61, 62, 63, 64],
  UVDisinfect: [71, 72, 73],
  auto_launch: [81, 82, 83],
};

const PRICES_BESIDE_WASHING: Record<string, string[]> = {
  selfClean: ['1', '1'],
  washtemp: ['0', '0.5', '1', '1.5'],
  UVDisinfect: ['1', '1.5', '2'],
  auto_launch: ['0.99', '1.59', '1.99'],
};

/** The types of washers as the price pages group them: washers, dryers, the rest, programs sold beside washing. */
export const WASHER_KINDS: [typeId: string, name: string][] = [
  ['1', '波轮机'],
  ['2', '滚筒机'],
  ['8', 'KZQ波轮机'],
  ['9', '10kg滚筒机'],
  ['4', '洗鞋机'],
  ['3', '烘干机'],
  ['6', '大容量烘干机'],
  ['10', '9kg烘干机'],
  ['auto_launch', '一代投放器'],
  ['selfClean', '筒自洁'],
  ['washtemp', '高温洗'],
  ['UVDisinfect', 'UV杀菌'],
];

export const isDryer = (typeId: string) => ['3', '6', '10'].includes(typeId);

/** The programs of a washer type before anybody has priced them. */
export function washerPrograms(typeId: string): WasherPriceItem[] {
  return (PROGRAM_IDS[typeId] ?? []).map(id => ({
    workModel: String(id),
    price: '',
    isOpen: '1',
    waterModel: null,
  }));
}

/** What the customers of a washer type have paid so far: dryers by 10 minutes. What nobody bought is not offered. */
export function usualWasherPrices(typeId: string): WasherPriceItem[] {
  const beside = PRICES_BESIDE_WASHING[typeId];
  return washerPrograms(typeId).map((item, index) => {
    if (beside) return { ...item, price: beside[index] };
    const name = washerProgramNames[item.workModel].replace(/\(.*/, '');
    const program = WASHER_TYPES[Number(typeId)].programs.find(one => one.name === name);
    if (!program) return { ...item, isOpen: '0' };
    const price = isDryer(typeId) ? (program.price / program.minutes) * 10 : program.price;
    return { ...item, price: Math.round(price) / 100 };
  });
}

export function waterPrices(...prices: (number | string)[]): WaterPriceItem[] {
  return [14, 15, 20].map((workModel, index) => ({
    workModel,
    price: prices[index],
    isOpen: 1,
    waterModel: typeof prices[index] === 'string' ? '2' : '0',
  }));
}

/** Water that gets cheaper after half a litre. */
export function steppedWater(): WaterPriceItem[] {
  const steps = (workModel: number, first: number, then: number) =>
    JSON.stringify([
      { start: 0, end: 500, price: first, workModel, waterPriceUnit: 0 },
      { start: 500, end: 9999999, price: then, workModel, waterPriceUnit: 0 },
    ]);
  return waterPrices(steps(14, 0.4, 0.3), steps(15, 0.3, 0.2), steps(20, 0.1, 0.05));
}

export const SHOWER_BY_FLOW: ShowerPriceItem[] = [
  { useType: '1', showerMode: '0', price: 50, waterPriceUnit: 1 },
];

export const SHOWER_BY_STEPS: ShowerPriceItem[] = [
  {
    useType: '2',
    showerMode: '1',
    price: 20,
    stepPrice: JSON.stringify([
      { start: 0, end: 10, price: 20, waterPriceUnit: 0 },
      { start: 10, end: 20, price: 30, waterPriceUnit: 0 },
      { start: 20, end: 9999999, price: 50, waterPriceUnit: 0 },
    ]),
  },
];

export function appliancePrices(...programs: [name: string, minutes: number, yuan: number][]) {
  return programs.map(([workModel, time, price]): ControlBoxPriceItem => ({
    workModel,
    time,
    price,
    isOpen: 1,
    applicableIndex: 0,
  }));
}

/** Three doses of detergent and three of disinfectant, in the order that the app relies on. */
export function launcherPrices(...yuan: [small: number, middle: number, large: number]): LauncherPriceItem[] {
  const doses = [
    { ids: ['1', '2'], share: '1/4', name: '1份', daTime: 9, dbTime: 6 },
    { ids: ['3', '6'], share: '2/4', name: '2份', daTime: 18, dbTime: 12 },
    { ids: ['5', '7'], share: '3/4', name: '3份', daTime: 24, dbTime: 18 },
  ];
  return doses.flatMap(({ ids, share, name, daTime, dbTime }, size) =>
    ids.map((workModel, liquid) => ({
      workModel,
      workModelName: name,
      name,
      title: liquid ? '除菌液' : '洗衣液',
      desc: liquid ? '洗衣过程中，完成了漂水之后，投放除菌液' : '在启动洗衣机的时候，投放洗衣液',
      isShow: !liquid,
      isOpen: 1 as const,
      price: yuan[size],
      daTime,
      waveWheelMl: Math.round(daTime / 1.5),
      dbTime,
      rollerMl: Math.round(dbTime / 1.5),
      tips: `${share}桶衣物，${liquid ? '消毒' : '洗涤'}效果最佳`,
    })),
  );
}

export const LAUNCHER_WASH_MODES = (['lightWash', 'ordinaryWash', 'heavyWash', 'others'] as const).flatMap(
  (name): LauncherWashMode[] => [
    { name, category: 1, workModel: '1' },
    { name, category: 2, workModel: '2' },
  ],
);
