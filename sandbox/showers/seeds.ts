/*
 * Fills a new Showers instance, which calls this from its own constructor. Showers are put up
 * store by store, then each gets its past orders through the same order, end and refund methods
 * that later requests use. Those at work also get a running order that a timer ends. Orders arrive
 * shower by shower, so a final sort brings them into the order of time.
 */
import dayjs from 'dayjs';
import { ModuleType } from '../../src/app/api/device.constants';
import { DAYS_OF_HISTORY } from '../ledger';
import { Places } from '../stores/places';
import { Dice, type World } from '../world';
import { type NewShower, ShowerOrderStatus, type Showers } from './showers';

const { TYPE_WIFI_MESH: MESH, TYPE_4G: LTE, TYPE_BLE, TYPE_BLE_NORDIC, TYPE_BLE_CYPRESS } = ModuleType;

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

/** The washroom with public showers, number 1 to 12: each shows something of its own. */
const WASHROOM: NewShower[] = [
  { subTypeId: 2, moduleType: MESH, status: 'work' },
  { subTypeId: 2, moduleType: MESH, isFree: true },
  { subTypeId: 3, moduleType: MESH, isFreeOffline: true },
  { subTypeId: 4, moduleType: MESH, status: 'offline' },
  { subTypeId: 4, moduleType: MESH, hasFlowError: true },
  { subTypeId: 4, moduleType: LTE, hasValveError: true },
  { subTypeId: 6, moduleType: LTE, status: 'work' },
  { subTypeId: 6, moduleType: LTE, status: 'fault', errorCode: 'E4' },
  { subTypeId: 3, moduleType: LTE, status: 'disable' },
  { subTypeId: 2, moduleType: MESH, isOld: true, password: '00123456' },
  { subTypeId: 4, moduleType: MESH, stubborn: true },
  // An old controller without keys among the others: it knows no free water.
  { subTypeId: 1, moduleType: TYPE_BLE, deviceTypeId: 7 },
];

/** By the rooms that have a shower; the first room of a store has none yet. */
const IN_ROOMS: NewShower[] = [
  { subTypeId: 1, moduleType: TYPE_BLE, status: 'work', bleVersion: 'V1.4.2' },
  { subTypeId: 1, moduleType: TYPE_BLE_NORDIC },
  { subTypeId: 1, moduleType: TYPE_BLE_CYPRESS, status: 'fault', errorCode: 'E1' },
];

/** Puts up the showers, with what people took there for the last three months and who stands under them now. */
export function seedShowers(showers: Showers, world: World) {
  const dice = new Dice('showers');
  const places = world.the(Places);
  const now = world.now();
  const today = dayjs(now).startOf('day').valueOf();

  const put = (storeId: number, row: NewShower) => {
    const boundAt = now - dice.number(30, 400) * DAY;
    const since = now - dice.number(8, 300) * MINUTE;
    // Fields of the row win over the drawn times. Without a deviceNo, add numbers by the count in
    // the store, so the order of WASHROOM gives 1 to 12.
    const shower = showers.add(storeId, { boundAt, since, ...row });
    if (row.status === 'offline') shower.offlineSince = shower.since;
  };
  for (const { storeId, businessType } of places.stores) {
    if (businessType.showerPublic) for (const row of WASHROOM) put(storeId, row);
    if (!businessType.showerRoom) continue;
    // Of the five rooms 101 to 202 the first is left out; the three rows take 102, 103 and 201,
    // and 202 stays free. Each row needs a room, so a store needs at least four.
    const rooms = places.rooms.filter(room => room.storeId === storeId).slice(1);
    for (const [index, row] of IN_ROOMS.entries()) {
      const { id, name } = rooms[index];
      put(storeId, { ...row, roomId: id, deviceNo: name });
    }
  }

  /** One of those who live there; now and then somebody moves in. */
  const customer = (day: number) =>
    `139${String(dice.number(0, 100 - day) * 50_021 + 20_000_000).slice(0, 8)}`;

  for (const shower of showers.all) {
    for (let day = DAYS_OF_HISTORY; day >= 0; day--) {
      // Steps of at least four hours keep the orders of one shower from overlapping, as none lasts
      // longer than 16 minutes.
      for (let hour = dice.number(6, 14); hour < 23; hour += dice.number(4, 11)) {
        const at = today - day * DAY + (hour * 60 + dice.number(0, 59)) * MINUTE;
        const [mobile, fate, minutes] = [customer(day), dice.number(1, 100), dice.number(4, 16)];
        // Past showers must be over before the present status began; this also drops the hours of
        // today that are still to come.
        if (at + 30 * MINUTE > shower.since) continue;
        const order = showers.order(shower, mobile, at);
        // A fate of 1 or 2 becomes a timeout below, 3 to 50 ended, 51 to 100 ended in the app;
        // above 96 it is also refunded.
        const status = fate <= 50 ? ShowerOrderStatus.ended : ShowerOrderStatus.endedInApp;
        const used = { litres: minutes * 5 + dice.number(0, 9) / 10, minutes };
        showers.end(order, fate <= 2 ? ShowerOrderStatus.timeout : status, used);
        // Only after the end, which records the payment that a refund gives back and sets payFlag
        // to 1.
        if (fate > 96) showers.refund(order);
      }
    }
    if (shower.status === 'work') {
      const gone = dice.number(2, 6);
      const order = showers.order(shower, customer(0), now - gone * MINUTE);
      // Taken from the order, whose start is cut to whole seconds, so that both agree. The history
      // above needed the earlier value.
      shower.since = order.createAt * 1000;
      // Minutes count from the start of the order: begun 4 minutes ago, it lasts 13 and so
      // finishes 9 minutes from now, just when the timer fires.
      const used = { litres: 60, minutes: gone + 9 };
      world.later(9 * MINUTE, () => {
        // An operator may have closed the order meanwhile; ending it again would charge for a free
        // shower. An expired one has to go on running.
        if (order.expired || order.status !== ShowerOrderStatus.running) return;
        showers.end(order, ShowerOrderStatus.ended, used);
        showers.setStatus(shower, 'idle');
      });
    }
  }
  letOneRunTooLong(showers);
  // Has to follow the change of createAt above, because Showers keeps its orders oldest first and
  // looks for the running one from the end.
  showers.orders.sort((one, other) => one.createAt - other.createAt);
}

/** Somebody has gone without closing the tap. */
function letOneRunTooLong(showers: Showers) {
  // Relies on a Bluetooth shower with status work among the seeds, which the first row of IN_ROOMS
  // provides.
  const order = showers.orders.findLast(({ status, deviceType }) => status === 20 && deviceType === 1)!;
  // In seconds: 9000, or two and a half hours.
  order.createAt -= 150 * 60;
  order.expired = true;
}
