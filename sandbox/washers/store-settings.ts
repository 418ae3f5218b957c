/*
 * Keeps settings that apply to all washers of a store. Switches are written straight into the
 * store's washer business info, while program options go into `SavedPrograms` and leave the
 * defaults in `PROGRAMS` untouched. `withValues` lays chosen options over a program and works out
 * its running time anew. Preview, reading and saving all pass through it, so they accept the same
 * options and agree on the time.
 */
import type { Flag, Id } from '../../src/app/api/values';
import type {
  HighTemperatureSwitch,
  ReservationSwitch,
  SaveWashParamsRequest,
  SelfCleanSwitch,
  StoreWashParamsQuery,
  WashParam,
  WashParamValues,
  WashProgramParams,
} from '../../src/app/api/washer.records';
import type { Api } from '../api';
import { Places, type StoreBusinessInfo } from '../stores/places';
import { refuse } from '../refuse';
import { oneOf, sameId } from '../rows';
import type { World } from '../world';

type Values = WashParamValues['parameters'];

/** What stores have saved in place of the programs' defaults. */
class SavedPrograms {
  private readonly saved = new Map<string, Values>();

  of(storeId: Id, deviceTypeId: Id, programId: Id) {
    // The joined key makes 1 and '1' the same id: store 12, type 1 and program 2 give '12,1,2'
    // either way. Undefined means that the store has saved nothing for this program.
    return this.saved.get([storeId, deviceTypeId, programId].join());
  }

  save(storeId: Id, deviceTypeId: Id, programId: Id, values: Values) {
    // Replaces the earlier options as a whole; an option left out this time falls back to its
    // default.
    this.saved.set([storeId, deviceTypeId, programId].join(), values);
  }
}

/** What an operator sets for all washers of a store at once: three switches, and how long programs run. */
export function washerStoreSettings(api: Api, world: World) {
  const places = world.the(Places);
  const programs = world.the(SavedPrograms);

  /** The stores that a request names. */
  const storesOf = (storeIds: Id[]) => {
    if (!storeIds.length) refuse('请选择营业点');
    // Checks every store before the caller gets any, so one unknown store or one without washers
    // refuses the whole request and nothing is half changed.
    return storeIds.map(id => {
      const store = oneOf(places.stores, 'storeId', id, '营业点');
      if (!store.businessType.washer) refuse(`${store.name}未开通洗烘业务`);
      return store;
    });
  };

  // Registers one switch. `field` must be a key of both the request and the store's business info,
  // since the value is copied under the same name.
  const storeSwitch = <Request extends { storeIds: Id[] }>(
    path: string,
    rights: string,
    field: keyof Request & keyof StoreBusinessInfo,
  ) =>
    api.post<Request>(
      `commonality/store/${path}`,
      { rights, needs: ['storeIds', field] as never[] },
      request => {
        const value = request[field] as Flag;
        if (value !== 0 && value !== 1) refuse('参数错误', 1400);
        for (const { businessInfos } of storesOf(request.storeIds)) {
          Object.assign(
            businessInfos.find(({ category }) => category === 'washer')!,
            { [field]: value },
          );
        }
      },
    );

  storeSwitch<SelfCleanSwitch>('updateSelfClean', 'washerStoreSelfCleanEnable', 'selfCleanEnable');
  storeSwitch<ReservationSwitch>(
    'updateReservationEnable',
    'washerStoreReservationEnable',
    'reservationEnable',
  );
  storeSwitch<HighTemperatureSwitch>('updateWaterTemp', 'washerStoreWashTempEnable', 'washTempEnable');

  // Only types 1, 8 and 9 have programs here; for others `refuse` ends the request before `oneOf`
  // gets a list.
  const programOf = (deviceTypeId: Id, id: Id) =>
    oneOf(PROGRAMS[Number(deviceTypeId)] ?? refuse('该机型不支持设置程序参数'), 'id', id, '程序');

  // Shares its path with the POST below, but gives the defaults of a type. A type without programs
  // gets an empty list, not a refusal.
  api.get(
    'device/washer/store/params/get',
    { needs: ['deviceTypeId'] },
    ({ deviceTypeId }): WashProgramParams[] => PROGRAMS[Number(deviceTypeId)] ?? [],
  );

  api.post<StoreWashParamsQuery & { deviceTypeId: Id }>(
    'device/washer/store/params/get',
    { needs: ['storeIds', 'deviceWashModelId', 'deviceTypeId'] },
    ({ storeIds, deviceWashModelId, deviceTypeId }) => {
      // All named stores are checked, but the answer shows the options of the first only.
      const [store] = storesOf(storeIds);
      const program = programOf(deviceTypeId, deviceWashModelId);
      const values = programs.of(store.storeId, deviceTypeId, program.id);
      return values && withValues(program, values);
    },
  );

  api.post<WashParamValues & { deviceTypeId: Id }>(
    'device/washer/wash/mode/params',
    { needs: ['deviceWashModelId', 'parameters', 'deviceTypeId'] },
    ({ deviceWashModelId, parameters, deviceTypeId }) => ({
      timeRemaining: withValues(programOf(deviceTypeId, deviceWashModelId), parameters).time,
    }),
  );

  api.post<SaveWashParamsRequest & { deviceTypeId: Id }>(
    'device/washer/store/params',
    { needs: ['storeIds', 'deviceWashModelId', 'parameters', 'deviceTypeId'] },
    ({ storeIds, deviceWashModelId, parameters, deviceTypeId }) => {
      const program = programOf(deviceTypeId, deviceWashModelId);
      // `time_remaining` is taken out because `withValues` refuses names that are not parameters
      // of the program.
      const { time_remaining: time, ...values } = parameters;
      // The sender's time must be the very number worked out here. Program 1 takes 28 minutes by
      // default; with `wash_time` at 16 it must say 32.
      if (time !== withValues(program, values).time) refuse('运行时长与程序参数不符', 1400);
      for (const { storeId } of storesOf(storeIds)) {
        programs.save(storeId, deviceTypeId, program.id, values);
      }
    },
  );
}

/** A program with these options in force, and the time that it takes then. What is not named stays at its default. */
function withValues(program: WashProgramParams, values: Values): WashProgramParams {
  const params = program.paramsArray ?? [];
  // Catches a parameter that this program lacks, such as `spin_time` for program 1, which the loop
  // below would pass over in silence.
  const unknown = Object.keys(values).find(key => !params.some(({ commandName }) => commandName === key));
  if (unknown) refuse(`未知的程序参数：${unknown}`, 1400);
  const paramsArray = params.map(param => {
    const value = values[param.commandName];
    if (value === undefined) return param;
    // Options are stored by their place in the list, so a value that is not offered gives -1 and
    // is refused.
    const defaultIndex = param.paramProtocolArray.findIndex(option => sameId(option.value, value));
    // Makes a copy, because `param` belongs to the shared defaults in `PROGRAMS`.
    return defaultIndex < 0 ? refuse(`${param.paramName}不支持该选项`, 1400) : { ...param, defaultIndex };
  });
  return { ...program, paramsArray, time: minutesOf(paramsArray) };
}

/** How many minutes each step of a parameter adds. */
const MINUTES: Record<string, number> = {
  wash_waterlevel: 2,
  wash_time: 1,
  rinse_times: 6,
  spin_time: 1,
};

function minutesOf(params: WashParam[]) {
  return params.reduce((sum, { commandName, paramProtocolArray, defaultIndex }) => {
    const value = Number(paramProtocolArray[defaultIndex].value);
    // For program 21: water 2 × 2, wash 12 × 1, rinse 2 × 6 and spin 5 × 1 make 33 minutes. A
    // command missing from `MINUTES` would turn the sum into NaN.
    return sum + value * MINUTES[commandName];
  }, 0);
}

/**
 * `chosen` is a value, not a position, and must be among `options`; otherwise `defaultIndex` is -1
 * and `minutesOf` fails while the module loads.
 */
const param = (
  paramName: string,
  commandName: string,
  options: [string, number][],
  chosen: number,
): WashParam => ({
  paramName,
  commandName,
  paramProtocolArray: options.map(([name, value]) => ({ name, value })),
  defaultIndex: options.findIndex(([, value]) => value === chosen),
});
/**
 * Turns 4 with the unit '分钟' into the pair ['4分钟', 4].
 */
const counted = (values: number[], unit: string) =>
  values.map((value): [string, number] => [value + unit, value]);

const WATER: [string, number][] = [
  ['低水位', 1],
  ['中水位', 2],
  ['高水位', 3],
];
const water = (chosen: number) => param('洗涤水位', 'wash_waterlevel', WATER, chosen);
const wash = (chosen: number) =>
  param('洗涤时间', 'wash_time', counted([4, 6, 8, 10, 12, 14, 16, 18, 20], '分钟'), chosen);
const rinse = (chosen: number) => param('漂洗次数', 'rinse_times', counted([1, 2, 3, 4], '次'), chosen);
/**
 * `offered` narrows the choice: program 24 passes [5], so five minutes is its only option.
 */
const spin = (chosen: number, offered = [2, 3, 4, 5, 6, 8]) =>
  param('脱水时间', 'spin_time', counted(offered, '分钟'), chosen);

/**
 * The time is worked out from the defaults, not written by hand, so it matches what saving
 * expects. It runs while `PROGRAMS` is being built, so `MINUTES` must stand above that table.
 */
const program = (id: number, workModel: string, ...paramsArray: WashParam[]): WashProgramParams => ({
  id,
  workModel,
  time: minutesOf(paramsArray),
  paramsArray,
});

/** The programs whose parameters a store can change, by `deviceTypeId`. */
const PROGRAMS: Record<number, WashProgramParams[]> = {
  1: [
    program(1, '普通洗', water(2), wash(12), rinse(2)),
    program(2, '小件洗', water(1), wash(8), rinse(1)),
    program(3, '超强洗', water(3), wash(18), rinse(3)),
  ],
  8: [
    program(21, '普通洗', water(2), wash(12), rinse(2), spin(5)),
    program(22, '小件洗', water(1), wash(8), rinse(1), spin(4)),
    program(23, '超强洗', water(3), wash(18), rinse(3), spin(6)),
    program(24, '单脱水', spin(5, [5])),
  ],
  9: [
    program(31, '普通洗', water(2), wash(14), rinse(2), spin(6)),
    program(32, '小件洗', water(1), wash(10), rinse(1), spin(4)),
    program(37, '大件洗', water(3), wash(20), rinse(3), spin(8)),
  ],
};
