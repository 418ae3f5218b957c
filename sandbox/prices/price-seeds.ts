/*
 * Makes the price items that the sandbox starts with, in the form in which Prices keeps them.
 * Prices puts them into default and special groups when it is created, while the price paths use
 * washerPrograms and WASHER_KINDS directly to list what can be priced. Washer prices are built in
 * two steps: washerPrograms gives the bare programs of a type, and usualWasherPrices fills in or
 * closes each. Nothing here keeps state.
 */
import type {
  ControlBoxPriceItem,
  LauncherPriceItem,
  LauncherWashMode,
  ShowerPriceItem,
  WasherPriceItem,
  WaterPriceItem,
} from '../../src/app/api/price.records';
import { washerProgramNames } from '../../src/app/api/washer.constants';
import { isDryer, washerTypes } from '../../src/app/api/washer-types';
import { WASHER_TYPES } from '../washers/washers';

/** The programs that are sold beside washing, by their ids. */
const BESIDE_WASHING: Record<string, number[]> = {
  selfClean: [51, 52],
  washtemp: [61, 62, 63, 64],
  UVDisinfect: [71, 72, 73],
  auto_launch: [81, 82, 83],
};

/**
 * Matched with BESIDE_WASHING by position, so both lists of a kind need the same length: program
 * 61 costs '0' and 64 costs '1.5'.
 */
const PRICES_BESIDE_WASHING: Record<string, string[]> = {
  selfClean: ['1', '1'],
  washtemp: ['0', '0.5', '1', '1.5'],
  UVDisinfect: ['1', '1.5', '2'],
  auto_launch: ['0.99', '1.59', '1.99'],
};

/**
 * Ids become text because WASHER_KINDS mixes them with the names of programs.
 */
const typeIds = washerTypes.map(({ id }) => String(id));
/** The types of washers as the price pages group them: washers, dryers, the rest, programs sold beside washing. */
export const WASHER_KINDS = [
  ...typeIds.filter(deviceTypeId => !isDryer({ deviceTypeId })),
  ...typeIds.filter(deviceTypeId => isDryer({ deviceTypeId })),
  'auto_launch',
  'selfClean',
  'washtemp',
  'UVDisinfect',
];

/** The programs of a washer type before anybody has priced them. */
export function washerPrograms(typeId: string): WasherPriceItem[] {
  // Looks among the programs beside washing first, then among the washer types; an id found in
  // neither gives an empty list.
  return (BESIDE_WASHING[typeId] ?? WASHER_TYPES[Number(typeId)]?.workModels ?? []).map(id => ({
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
    // Cuts the name from its first bracket on, since the programs of WASHER_TYPES are looked up by
    // the bare name.
    const name = washerProgramNames[item.workModel].replace(/\(.*/, '');
    // An unknown type does not get here: washerPrograms gave it no items to map.
    const program = WASHER_TYPES[Number(typeId)].programs.find(one => one.name === name);
    if (!program) return { ...item, isOpen: '0' };
    const price = isDryer({ deviceTypeId: typeId }) ? (program.price / program.minutes) * 10 : program.price;
    // Prices there are in hundredths of a yuan and are rounded before the division. A dryer
    // program of 500 for 45 minutes gives 111.1 per 10 minutes, so 1.11; a wash of 350 gives 3.5.
    return { ...item, price: Math.round(price) / 100 };
  });
}

/**
 * Takes one price each for 14, 15 and 20, in that order. The type of a price chooses its model: a
 * number is a flat price ('0'), a text is a list of steps ('2').
 */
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
  // The second step starts where the first ends, and the last ends at the number that
  // saved-prices.ts demands as open end, so these prices could be saved again.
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

/**
 * The price repeats that of the first step, just as keptShower fills it in when steps are saved.
 */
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
  // In each pair of ids the first is detergent and the second disinfectant; both cost what `yuan`
  // holds at the place of the dose.
  const doses = [
    { ids: ['1', '2'], share: '1/4', name: '1份', daTime: 9, dbTime: 6 },
    { ids: ['3', '6'], share: '2/4', name: '2份', daTime: 18, dbTime: 12 },
    { ids: ['5', '7'], share: '3/4', name: '3份', daTime: 24, dbTime: 18 },
  ];
  // The rows come out as 1, 2, 3, 6, 5, 7. `liquid` is the place in the pair, so 0 means
  // detergent, and only those rows have isShow set. The amounts are times divided by 1.5: 9 gives
  // 6 and 24 gives 16.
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

/**
 * Gives eight rows, two for each mode, with the two categories side by side.
 */
export const LAUNCHER_WASH_MODES = (['lightWash', 'ordinaryWash', 'heavyWash', 'others'] as const).flatMap(
  (name): LauncherWashMode[] => [
    { name, category: 1, workModel: '1' },
    { name, category: 2, workModel: '2' },
  ],
);
