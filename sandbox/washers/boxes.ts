/*
 * Fills two stores with washing boxes and invents their recent orders. The boxes are added first,
 * then each gets past orders that end before its present state began, and an open or failed order
 * where its status calls for one. One overdue order is added at the end, and the orders are sorted
 * by time.
 */
import dayjs from 'dayjs';
import { ModuleType } from '../../src/app/api/device.constants';
import { Places } from '../stores/places';
import { Dice, type World } from '../world';
import { Ended, type NewWasher, OrderStatus, WASHER_TYPES, type Washers } from './washers';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

const A_BOX = { category: 'washing_box', deviceTypeId: 0, moduleType: ModuleType.TYPE_BLE_CYPRESS } as const;

/** The boxes of the first store, number 1 to 5: each shows something of its own. */
const FIRST_STORE: NewWasher[] = [
  { ...A_BOX, status: 'work' },
  { ...A_BOX },
  { ...A_BOX, status: 'fault', errorCode: 'E3' },
  { ...A_BOX, status: 'disable', remarks: '进水管漏水' },
  { ...A_BOX, moduleType: ModuleType.TYPE_NB, status: 'idle', offlineSince: 1 },
];

/** The boxes of two laundries, and what customers washed with them for the last weeks. */
export function seedBoxes(washers: Washers, world: World) {
  const dice = new Dice('boxes');
  const now = world.now();
  const today = dayjs(now).startOf('day').valueOf();
  // Free programs are left out, so each order made here has a price. The first paid program also
  // serves the running, faulty and overdue cases.
  const [program, ...others] = WASHER_TYPES[0].programs.filter(({ price }) => price > 0);
  // A throw of 1 gives 13640050029. The small range of throws makes customers come back.
  const customer = () => `136${String(dice.number(0, 60) * 50_029 + 40_000_000).slice(0, 8)}`;

  const [first, second] = world.the(Places).stores;
  // Each row is copied so that later changes to a box cannot reach the constant above.
  for (const row of FIRST_STORE) washers.add(first.storeId, { ...row });
  for (let left = 2; left > 0; left--) washers.add(second.storeId, { ...A_BOX });

  for (const box of washers.boxes) {
    Object.assign(box, { boundAt: now - 90 * DAY, since: now - dice.number(20, 300) * MINUTE });
    // The 1 in the table merely marks the box as offline; here it becomes a real time.
    if (box.offlineSince) box.offlineSince = box.since;
    for (let day = 35; day >= 0; day--) {
      for (let hour = dice.number(8, 16); hour < 22; hour += dice.number(4, 9)) {
        const at = today - day * DAY + (hour * 60 + dice.number(0, 59)) * MINUTE;
        const [mobile, fate, chosen] = [customer(), dice.number(1, 100), dice.pick([program, ...others])];
        const endAt = at + chosen.minutes * MINUTE;
        // Leaves at least an hour between the last finished order and the present state, which
        // also keeps orders out of the future.
        if (endAt > box.since - 60 * MINUTE) continue;
        const order = washers.addOrder(box, chosen, mobile, at);
        washers.end(order, Ended.byItself, endAt);
        // Of a hundred throws, 1 to 4 mean money back and 5 to 7 a coupon back.
        if (fate <= 4) order.isCashBack = true;
        else if (fate <= 7) order.isCouponBack = true;
      }
    }
    if (box.status === 'work') {
      const order = washers.addOrder(box, program, customer(), now - 9 * MINUTE);
      washers.work(box, program.minutes - 9);
      // The order counts in seconds and the box in milliseconds. This is set after work, so that
      // the box has been running since its order began, nine minutes ago.
      box.since = order.createAt * 1000;
    } else if (box.status === 'fault') {
      const order = washers.addOrder(box, program, customer(), box.since - 9 * MINUTE);
      Object.assign(order, { status: OrderStatus.fault, errorCode: box.errorCode });
    }
  }

  // This one should have ended long ago.
  const late = washers.addOrder(washers.boxes[5], program, '13666662222', now - 170 * MINUTE);
  late.expired = true;
  washers.setStatus(washers.boxes[5], 'work');
  // Orders were added box by box, so they must be brought into order of time across the boxes.
  washers.boxOrders.sort((one, other) => one.createAt - other.createAt);
}
