import dayjs from 'dayjs';
import { DAYS_OF_HISTORY } from '../ledger';
import { Places } from '../stores/places';
import { newMachine } from '../water-machines/new-machine';
import { Dice, type World } from '../world';
import { type BoundWater, type NewWater, WaterOrderStatus, type Waters } from './waters';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

const OLD_FILTERS = { PP: 82, C1: 64, C2: 58, RO: 27, C3: 91 };

/** The devices of the first store, number 1 to 9: one of each brand that has controls of its own, and some that misbehave. */
const FIRST_STORE: NewWater[] = [
  { brandId: 15, machine: newMachine({}) },
  { brandId: 1, filterElement: OLD_FILTERS, isFree: true },
  { brandId: 3, snModule: '88800028', holdingTemperature: 85 },
  { brandId: 5, typeId: 2, snModule: '88800024', byTime: true },
  { brandId: 11, typeId: 1, taps: [{}], temperature: 0 },
  { brandId: 13, status: 'work' },
  { brandId: 6, filterElement: OLD_FILTERS, whenSwitched: 'ignores it' },
  { brandId: 2, typeId: 1, filterElement: OLD_FILTERS, whenSwitched: 'goes offline' },
  { brandId: 12, typeId: 1, filterElement: OLD_FILTERS, status: 'shutdown', isFlowErr: true },
];

/** The water machines of the second store: each is configured in a way of its own. */
const SECOND_STORE: NewWater[] = [
  { brandId: 15, taps: [{}, {}, {}], machine: newMachine({ taps: '3', waterTemperature: 91 }) },
  { brandId: 15, typeId: 1, machine: newMachine({ kind: '02', filters: '00' }) },
  { brandId: 15, machine: newMachine({ control: '02' }) },
  { brandId: 15, machine: newMachine({ filters: '00' }) },
  { brandId: 15, machine: newMachine({ statuses: ['inuse', 'inactive'] }) },
  {
    brandId: 15,
    status: 'fault',
    errorCode: 'E23,E31',
    machine: newMachine({ statuses: ['expired', 'expiring'] }),
  },
  { brandId: 1, filterElement: { PP: 12, C1: 40, RO: 71 }, status: 'fault', errorCode: 'E4' },
  { brandId: 9, status: 'disable' },
];

/** Fills the stores with water devices: what they did for the last three months, and what is going on at them now. */
export function seedWaters(waters: Waters, world: World) {
  const dice = new Dice('waters');
  const now = world.now();
  const today = dayjs(now).startOf('day').valueOf();
  const stores = world
    .the(Places)
    .stores.filter(store => store.businessType.water && store.approvedStatus === '02');

  for (const [index, { storeId }] of stores.entries()) {
    const some = () => Array.from({ length: dice.number(2, 4) }, () => anyWater(dice));
    for (const row of [FIRST_STORE, SECOND_STORE][index] ?? some()) {
      const boundAt = now - dice.number(20, 500) * DAY;
      const since = now - dice.number(8, 400) * MINUTE;
      // Two stores of two worlds must not share a cartridge.
      const device = waters.add(storeId, { boundAt, since, ...structuredClone(row) });
      if (device.status === 'offline') device.offlineSince = device.since -= 1600 * MINUTE;
    }
  }

  for (const device of waters.all) {
    for (let day = DAYS_OF_HISTORY; day >= 0; day--) {
      for (let hour = dice.number(6, 9); hour < 23; hour += dice.number(2, 6)) {
        const at = today - day * DAY + (hour * 60 + dice.number(0, 59)) * MINUTE;
        const { tapMode } = dice.pick(device.taps);
        const mobile = `139${String(dice.number(0, 420 - 4 * day) * 20_347 + 10_000_000).slice(0, 8)}`;
        const [drawn, fate] = [dice.number(3, 40) * 100, dice.number(1, 100)];
        if (at < device.boundAt || at > device.since - 10 * MINUTE) continue;
        const isCancelled = fate === 3;
        const millilitres = isCancelled ? 0 : drawn;
        const order = waters.addOrder(device, { mobile, tapMode, millilitres }, at);
        if (fate <= 2) Object.assign(order, { payFlag: 2, isCashBack: true });
        if (isCancelled) order.status = WaterOrderStatus.cancelled;
      }
    }
    if (device.status === 'work') waters.begin(device, '13955556666', now - MINUTE);
  }

  seedTimers(waters.all[1], now);

  // One has not come to its end for a quarter of an hour.
  const stuck = waters.all.find(({ storeId, status }) => storeId === stores[2].storeId && status === 'idle')!;
  waters.begin(stuck, '13955557777', now - 15 * MINUTE).expired = true;
  waters.orders.sort((one, other) => one.createAt - other.createAt);
}

/** It drains every night and after a week without a customer, and has done so for a while. */
function seedTimers(device: BoundWater, now: number) {
  const job = { deviceId: device.virtualId, disabled: 0 } as const;
  device.timers = [
    { ...job, jobType: 3, spec: '0 30 2 * * ?' },
    { ...job, jobType: 4, spec: '0 0 0 */7 * *' },
  ];
  device.drainLog = Array.from({ length: 23 }, (_, index) => ({
    drainType: index % 6 ? 3 : index ? 2 : 1,
    createdAt: now - (index * 24 + 5) * 60 * MINUTE,
    duration: 3.5 + (index % 5),
    manager: index ? '系统' : '周明远',
  }));
}

function anyWater(dice: Dice): NewWater {
  const brandId = dice.pick([1, 1, 3, 4, 6, 9, 10, 14]);
  return {
    brandId,
    status: dice.pick(['idle', 'idle', 'idle', 'offline'] as const),
    taps: brandId === 14 ? [{}, {}, {}] : undefined,
    filterElement: [1, 4, 6].includes(brandId)
      ? { PP: dice.number(31, 95), RO: dice.number(31, 95) }
      : undefined,
  };
}
