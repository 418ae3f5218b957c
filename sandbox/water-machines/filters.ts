/*
 * Follows filter cartridges from a loose stock to their places in water machines. Start-up builds
 * the stock, gives cartridges already at work an id, a code and a log, and publishes scan labels.
 * Activation then moves a cartridge out of the stock and into the row of its place. Labels and the
 * detail endpoint look in both the stock and the machines, so the two have to change together.
 */
import { filterCartridgeName } from '../../src/app/api/water-filter.constants';
import type { FilterDetail, MachineFilters } from '../../src/app/api/water.records';
import type { Api, Call } from '../api';
import { Labels } from '../devices/devices';
import { refuse } from '../refuse';
import { removeRow, sameId } from '../rows';
import { type BoundWater, type Cartridge, Waters } from '../water/waters';
import { idsFrom, type World } from '../world';
import { lifeOf } from './new-machine';

const DAY = 24 * 3_600_000;
/**
 * The index plus one is the place number. The order must match CATEGORIES in new-machine.ts, which
 * numbers filterCartridgeId the same way.
 */
const PLACES = ['PP', 'UDF', 'CTO', 'RO', 'T33'];

/** Cartridges that nobody has activated yet: journeys know them by their codes. */
const NEW_ONES = { LX0001: 'PP', LX0003: 'UDF', LX0004: 'CTO', LX0005: 'RO', LX0006: 'T33' };
/** The first cartridge of the first machine. */
const IN_USE = 'LX0002';

/** The filter cartridges of water machines, each with a code of its own. */
export function machineFilters(api: Api, world: World) {
  const waters = world.the(Waters);
  const nextId = idsFrom(5001);

  // The stock draws its ids before the fitted cartridges do, so another entry in NEW_ONES shifts
  // the ids of those.
  const loose = Object.entries(NEW_ONES).map(([qrCode, category]) => ({
    qrCode,
    category,
    filterId: nextId(),
  }));
  for (const { machine, virtualId } of waters.all) {
    for (const cartridge of machine?.cartridges ?? []) {
      // Inactive cartridges get no id, code or log here; newMachine leaves their remainTime
      // undefined, so the sum below would give NaN.
      if (cartridge.status === 'inactive') continue;
      const filterId = nextId();
      // Counts back the days already used: a PP cartridge with 72 of 180 days left was activated
      // 108 days ago, an expired one with -9 left 189 days ago.
      const activatedAt = world.now() - (cartridge.expectTime! - cartridge.remainTime!) * DAY;
      const log = [{ optType: 'inuse' as const, optTime: activatedAt, operator: '周明远' }];
      Object.assign(cartridge, { filterId, qrCode: `FC${virtualId}${cartridge.filterCartridgeId}`, log });
    }
  }
  // Has to follow the loop, which would overwrite the code of a cartridge in use. At least one
  // machine with cartridges must exist by now, or start-up fails here.
  const first = waters.all.find(({ machine }) => machine?.cartridges.length)!;
  first.machine!.cartridges[0].qrCode = IN_USE;

  const fittedOnes = () =>
    waters.all.flatMap(device =>
      (device.machine?.cartridges ?? []).map(cartridge => ({ device, cartridge })),
    );
  const fitted = (qrCode: string) => fittedOnes().find(({ cartridge }) => cartridge.qrCode === qrCode);

  for (const code of [...Object.keys(NEW_ONES), IN_USE]) {
    world.the(Labels).all.push({
      name: code === IN_USE ? '使用中的滤芯' : `未激活的滤芯 ${NEW_ONES[code as keyof typeof NEW_ONES]}`,
      code,
      // A getter, so each scan sees the present state: after activation the same code reports the
      // device and the remaining days instead of an unused cartridge.
      get found() {
        const place = fitted(code);
        const { category, filterId } = place
          ? { category: place.cartridge.filterCartridgeShortName, filterId: place.cartridge.filterId }
          : loose.find(({ qrCode }) => qrCode === code)!;
        // Place numbers start at 1, so an RO cartridge, at index 3 of PLACES, gets filterNo 4.
        return {
          category: 'waterFilter' as const,
          virtualId: place?.device.virtualId ?? '',
          filterStatus: place?.cartridge.status ?? 'inactive',
          filterCategory: category,
          qrCode: code,
          filterId: Number(filterId),
          filterNo: PLACES.indexOf(category) + 1,
          remainTime: place?.cartridge.remainTime ?? 0,
        };
      },
    });
  }

  api.post<{ qrCode?: string; virtualId?: string }>(
    'device/water/filter/cartridge/info',
    {},
    ({ qrCode, virtualId }, call): MachineFilters => {
      const device = deviceOf(qrCode, virtualId, call);
      return {
        is112Device: !!device.machine,
        deviceId: device.virtualId,
        filterCartridgeInfos: (device.machine?.cartridges ?? []).map(cartridge => ({
          ...cartridge,
          filterCartridgeName: filterCartridgeName(cartridge.filterCartridgeShortName),
        })),
      };
    },
  );
  // A code wins over an id when both are given. The device found by code still goes through
  // waters.named with the call, as one found by id does.
  const deviceOf = (qrCode: string | undefined, virtualId: string | undefined, call: Call): BoundWater => {
    if (!qrCode) return waters.named(virtualId, call);
    const device = waters.all.find(row => row.qrCode === qrCode) ?? refuse('无法识别该二维码', 1404);
    return waters.named(device.virtualId, call);
  };

  api.post<{ qrCode: string }>(
    'device/water/filter/detail',
    { needs: ['qrCode'] },
    ({ qrCode }): FilterDetail => {
      // An unused cartridge shows its full life as remaining: 720 days for RO, 180 for the others.
      const unused = loose.find(row => row.qrCode === qrCode);
      if (unused) return { ...unused, status: 'inactive', remainTime: lifeOf(unused.category) };
      const { cartridge } = fitted(qrCode) ?? refuse('滤芯不存在', 1404);
      const { remainTime = 0, log } = cartridge;
      // Start-up and activation both write an "inuse" entry along with the code, which the
      // activation time and user below rely on.
      const [activation] = log.filter(({ optType }) => optType === 'inuse');
      // Capacity is 12 for each day used: 180 days expected and 72 left give 108 * 12 = 1296. With
      // a negative remainTime, expectTime lies in the past.
      return {
        filterId: cartridge.filterId!,
        qrCode,
        category: cartridge.filterCartridgeShortName,
        status: cartridge.status,
        activeMsg: '该滤芯已激活，不可重复激活',
        remainTime,
        waterProductCapacity: Math.max(0, (cartridge.expectTime ?? 0) - remainTime) * 12,
        activatedTime: activation.optTime,
        activatedUserName: activation.operator,
        expectTime: world.now() + remainTime * DAY,
        optLogs: log,
      };
    },
  );

  api.post<{ virtualId: string; filters: { filterId: number; filterNo: number; qrcode: string }[] }>(
    'device/water/filter/active',
    { rights: 'waterFilterActivate', needs: ['virtualId', 'filters'] },
    ({ virtualId, filters }, call) => {
      const { machine } = waters.named(virtualId, call);
      if (!machine) return refuse('该设备不支持绑定滤芯');
      // All pairs are checked before the first is fitted, so a refusal leaves both the machine and
      // the stock as they were.
      const pairs = filters.map(({ filterNo, qrcode }) => {
        const cartridge = loose.find(({ qrCode }) => qrCode === qrcode) ?? refuse('滤芯已激活');
        const place = machine.cartridges.find(row => sameId(row.filterCartridgeId, filterNo));
        // A place number that the machine lacks gives undefined here and is refused too, which is
        // why the cast below holds.
        if (place?.filterCartridgeShortName !== cartridge.category) refuse('滤芯类型与位置不符', 1400);
        return { cartridge, place: place as Cartridge };
      });
      for (const { cartridge, place } of pairs) {
        const expectTime = lifeOf(cartridge.category);
        // Changes the row in place, so the machine's cartridges array keeps its order and its
        // place numbers.
        Object.assign(place, {
          ...{ status: 'inuse', expectTime, remainTime: expectTime },
          ...{ filterId: cartridge.filterId, qrCode: cartridge.qrCode },
          log: [{ optType: 'inuse', optTime: world.now(), operator: call.operator.username }],
        });
        // Once out of the stock, the code is refused on a second activation, and the detail
        // endpoint finds the cartridge in its machine.
        removeRow(loose, cartridge);
      }
      return undefined;
    },
  );
}
