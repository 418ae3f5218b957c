/*
 * Builds the starting state of the laundries in three passes: it adds washers to each store, gives
 * each washer a past of ended orders, and then an order that fits its present status. Two set
 * scenes follow, in the second and third laundry, so at least three approved ones are needed. All
 * of it goes through the methods of `Washers`, which stamp the present time, so several steps put
 * `since` or `createAt` right afterwards. The final sort must come last, because orders are added
 * washer by washer.
 */
import dayjs from 'dayjs';
import { ModuleType } from '../../src/app/api/device.constants';
import { isDrum, isDryer } from '../../src/app/api/washer-types';
import { DAYS_OF_HISTORY } from '../ledger';
import { Places } from '../stores/places';
import {
  Ended,
  type KeptWasherOrder,
  type NewWasher,
  OrderStatus,
  WASHER_TYPES,
  type Washers,
} from './washers';
import { Dice, type World } from '../world';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

/** The washers of the first store, number 1 to 10: each shows something of its own. */
const FIRST_STORE: NewWasher[] = [
  { deviceTypeId: 9, moduleType: ModuleType.TYPE_4G, status: 'work', supportSlot: true },
  { deviceTypeId: 9, moduleType: ModuleType.TYPE_4G, ...withCoinBox() },
  { deviceTypeId: 2, moduleType: ModuleType.TYPE_4G, status: 'fault', errorCode: 'E30' },
  { deviceTypeId: 1, moduleType: ModuleType.TYPE_NB, status: 'offline', isScrapped: true },
  { deviceTypeId: 1, moduleType: ModuleType.TYPE_NB, deaf: true },
  { deviceTypeId: 1, moduleType: ModuleType.TYPE_BLE_CYPRESS },
  { deviceTypeId: 8, moduleType: ModuleType.TYPE_BLE_NORDIC },
  { deviceTypeId: 2, moduleType: ModuleType.TYPE_NB_BLE },
  { deviceTypeId: 3, moduleType: ModuleType.TYPE_2G, status: 'disable', remarks: '等配件' },
  { deviceTypeId: 4, moduleType: ModuleType.TYPE_WIFI_MESH },
];

function withCoinBox() {
  return { supportSlot: true, coinPrices: { 8: 100, 6: 0, 5: 400, 7: 600 } };
}

/** Fills the laundries: washers, what they did for the last three months, and what is going on in them now. */
export function seedWashers(washers: Washers, world: World) {
  const dice = new Dice('washers');
  const now = world.now();
  const today = dayjs(now).startOf('day').valueOf();

  /** One of a few hundred people who wash here; every day a few more do. */
  const customer = (day = 0) => {
    // The pool shrinks by four for each day back: 420 today, 300 thirty days ago. The history must
    // stay under 105 days, or the upper bound falls below zero.
    const known = 420 - 4 * day;
    // Each drawn number gives its own eight digits: 2 becomes 10040694, and 420 becomes 18545740.
    return `138${String(dice.number(0, known) * 20_347 + 10_000_000).slice(0, 8)}`;
  };

  const laundries = world
    .the(Places)
    .stores.filter(store => store.businessType.washer && store.approvedStatus === '02');
  for (const [index, { storeId }] of laundries.entries()) {
    const rows = index ? Array.from({ length: dice.number(4, 8) }, () => anyWasher(dice)) : FIRST_STORE;
    for (const row of rows) {
      const boundAt = now - dice.number(10, 500) * DAY;
      const since = now - dice.number(8, 400) * MINUTE;
      // `row` is spread last, so whatever it names wins over the drawn values.
      washers.add(storeId, { boundAt, since, runTimes: dice.number(3, 70), ...row });
    }
  }

  for (const washer of washers.all) {
    // Moves `since` back by 1600 minutes and stores the same moment in `offlineSince`. The history
    // below then ends before the washer went offline.
    if (washer.status === 'offline') washer.offlineSince = washer.since -= 1600 * MINUTE;
    // Leaves out the free self-clean, which no customer orders.
    const programs = WASHER_TYPES[washer.deviceTypeId].programs.filter(({ price }) => price > 0);

    for (let day = DAYS_OF_HISTORY; day >= 0; day--) {
      const midnight = today - day * DAY;
      // Orders of one washer start at least two hours apart, for instance at 9:59 and 12:00. The
      // longest program takes 65 minutes, so they do not overlap.
      for (let hour = dice.number(7, 12); hour < 23; hour += dice.number(3, 9)) {
        const at = midnight + (hour * 60 + dice.number(0, 59)) * MINUTE + dice.number(0, 59) * 1000;
        const program = dice.pick(programs);
        const endAt = at + program.minutes * MINUTE;
        const [mobile, fate] = [customer(day), dice.number(1, 100)];
        // Everything is drawn before this check, so a skipped order uses up as many draws as a
        // kept one. The history stops an hour before the present status began, which leaves room
        // for the order that explains that status.
        if (at < washer.boundAt || endAt > washer.since - DAY / 24) continue;
        const order = washers.addOrder(washer, program, mobile, at);
        washers.end(order, Ended.byItself, endAt);
        // Must follow `end`: a fate overwrites the status, finish type or log that `end` has
        // written.
        meetFate(order, fate);
      }
    }

    if (washer.status === 'work') {
      const gone = dice.number(3, 20);
      const order = washers.addOrder(washer, programs[0], customer(), now - gone * MINUTE);
      // The first program of each type lasts at least 32 minutes and at most 20 are gone, so some
      // time is always left.
      washers.work(washer, programs[0].minutes - gone);
      // `work` has just set `since` to now; this puts it back to the start of the order, from
      // seconds to milliseconds.
      washer.since = order.createAt * 1000;
    } else if (washer.status === 'fault') {
      const order = washers.addOrder(washer, programs[0], customer(), washer.since - 9 * MINUTE);
      // Status 60 keeps this the washer's current order, so the washer counts as in use until
      // someone ends it.
      Object.assign(order, { status: OrderStatus.fault, errorCode: washer.errorCode });
      order.log.push({ time: Math.floor(washer.since / 1000), desc: `设备故障：${washer.errorCode}` });
    }
  }

  letOneRunTooLong(washers, laundries[1].storeId);
  letTwoWait(washers, laundries[2].storeId, now);
  // `latestOrder` searches from the end, so the list must be oldest first.
  washers.orders.sort((one, other) => one.createAt - other.createAt);
}

function anyWasher(dice: Dice): NewWasher {
  // Repeated entries are weights: of eight, four are idle, three work and one has a fault.
  const status = dice.pick(['idle', 'idle', 'idle', 'idle', 'work', 'work', 'work', 'fault'] as const);
  const deviceTypeId = dice.pick([1, 1, 1, 2, 2, 9, 9, 3, 6, 10, 4, 8]);
  return {
    deviceTypeId,
    moduleType: dice.pick([2, 2, 7, 7, 7, 6, 4, 5, 0]),
    status,
    errorCode: status === 'fault' ? faultsOf(deviceTypeId)[0] : undefined,
  };
}

/** Most orders end well. Of a hundred, two are never paid, some are given back, and a fault stops a few. */
function meetFate(order: KeptWasherOrder, fate: number) {
  // The limits add up: 1 and 2 are unpaid, 3 to 5 refunded, 6 and 7 get a coupon, 8 to 10 had a
  // fault, 11 to 14 were ended by the customer, and the other 86 stay as they are.
  if (fate <= 2) {
    const log = [{ time: order.createAt, desc: '用户下单，超时未支付' }];
    Object.assign(order, { status: OrderStatus.unpaid, payment: 0, isHistoryOrder: false, log });
  } else if (fate <= 5) {
    order.isCashBack = true;
  } else if (fate <= 7) {
    order.isCouponBack = true;
  } else if (fate <= 10) {
    const faults = faultsOf(order.deviceTypeId);
    order.errorCode = faults[order.id % faults.length];
    // Index 2 lies between the start and the end in the log. Ten minutes in is still before the
    // end, as the shortest program takes twelve.
    order.log.splice(2, 0, { time: order.createAt + 600, desc: `设备故障：${order.errorCode}` });
  } else if (fate <= 14) {
    order.finishType = Ended.byCustomer;
  }
}

/** What can go wrong with a type of washer. */
function faultsOf(deviceTypeId: number) {
  if (isDrum({ deviceTypeId })) return ['E10', 'E21', 'E30', 'E98'];
  return isDryer({ deviceTypeId }) ? ['E20', 'E33'] : ['E1', 'E2', 'E4'];
}

/** A program that does not come to its end: the order is in serious timeout. */
function letOneRunTooLong(washers: Washers, storeId: number) {
  const washer = washers.all.find(row => row.storeId === storeId)!;
  const program = WASHER_TYPES[washer.deviceTypeId].programs[0];
  const order = washers.currentOrder(washer) ?? washers.addOrder(washer, program, '13866662222');
  // `createAt` is in seconds, so this is two and a half hours.
  order.createAt -= 150 * 60;
  order.status = OrderStatus.running;
  order.expired = true;
  // Clears `endsAt`, so a timer left from `work` no longer matches and does not end this order. It
  // also resets `since`, which is why the next line comes after it.
  washers.setStatus(washer, 'work');
  washer.since = order.createAt * 1000;
}

/** Customers who have paid while their machines did not start: one is not under way yet, one is stuck in its start. */
function letTwoWait(washers: Washers, storeId: number, now: number) {
  const idle = washers.all.filter(row => row.storeId === storeId && row.status === 'idle');
  for (const [index, status] of [20, 21].entries()) {
    // The store needs two idle washers; with fewer, the next line would fail on undefined.
    const washer = idle[index];
    const program = WASHER_TYPES[washer.deviceTypeId].programs[0];
    const order = washers.addOrder(washer, program, `1386666111${index}`, now - (4 + index) * MINUTE);
    order.status = status;
    // Drops the entry that says the washer has started, leaving only the payment.
    order.log.pop();
    if (status === 21) washers.setStatus(washer, 'work');
  }
}
