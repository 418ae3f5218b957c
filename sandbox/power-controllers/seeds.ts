import dayjs from 'dayjs';
import { ModuleType } from '../../src/app/api/device.constants';
import { DAYS_OF_HISTORY } from '../ledger';
import { Places } from '../stores/places';
import { Dice, type World } from '../world';
import {
  type BoundPort,
  ControllerOrderStatus,
  type Controllers,
  Ended,
  type KeptControllerOrder,
} from './controllers';

const { TYPE_4G, TYPE_BLE_CYPRESS } = ModuleType;
const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

/** How a port is when the app opens. */
type PortSeed = 'idle' | 'work' | 'disable' | 'unused' | 'stuck';

interface Seed {
  moduleType: number;
  subType: number;
  deviceTypeId: number;
  ports: [PortSeed, PortSeed];
  isOffline?: true;
}

/** The controllers of the first store, number 1 to 6: each shows something of its own. */
const FIRST_STORE: Seed[] = [
  { moduleType: TYPE_4G, subType: 1, deviceTypeId: 1, ports: ['work', 'idle'] },
  { moduleType: TYPE_4G, subType: 2, deviceTypeId: 1, ports: ['disable', 'work'] },
  { moduleType: TYPE_4G, subType: 0, deviceTypeId: 1, ports: ['idle', 'idle'], isOffline: true },
  // The phone beside it has not told the platform yet that the left port is free again.
  { moduleType: TYPE_BLE_CYPRESS, subType: 2, deviceTypeId: 1, ports: ['stuck', 'idle'] },
  { moduleType: TYPE_BLE_CYPRESS, subType: 0, deviceTypeId: 2, ports: ['unused', 'unused'] },
  { moduleType: TYPE_4G, subType: 2, deviceTypeId: 6, ports: ['idle', 'unused'] },
];

/** Puts up the power controllers, with what customers paid there for the last three months and who uses them now. */
export function seedControllers(controllers: Controllers, world: World) {
  const dice = new Dice('power controllers');
  const now = world.now();
  const today = dayjs(now).startOf('day').valueOf();

  /** One of those who live there; now and then somebody moves in. */
  const customer = (day = 0) => `137${String(dice.number(0, 100 - day) * 50_023 + 30_000_000).slice(0, 8)}`;
  const anySeed = (): Seed => ({
    moduleType: dice.pick([TYPE_4G, TYPE_4G, TYPE_BLE_CYPRESS]),
    subType: dice.pick([1, 2]),
    deviceTypeId: dice.pick([1, 1, 6]),
    ports: ['idle', dice.pick(['idle', 'idle', 'unused'])],
  });

  /** What people did at a port until it came to be as it is now. */
  const live = (controller: (typeof controllers.all)[number], port: BoundPort, seed: PortSeed) => {
    const lastDay = seed === 'unused' ? 9 : 0;
    for (let day = DAYS_OF_HISTORY; day >= lastDay; day--) {
      for (let hour = dice.number(7, 15); hour < 23; hour += dice.number(5, 12)) {
        const at = today - day * DAY + (hour * 60 + dice.number(0, 59)) * MINUTE;
        const [mobile, fate] = [customer(day), dice.number(1, 100)];
        if (at < controller.boundAt || at > now - 90 * MINUTE) continue;
        const order = controllers.addOrder(controller, mobile, at);
        controllers.finish(order, Ended.byItself, order.endsAt);
        meetFate(controllers, order, fate);
        port.startedAt = at;
      }
    }
    if (seed === 'work') controllers.begin(controller, port, customer(), now - MINUTE);
    if (seed === 'stuck') controllers.begin(controller, port, customer(), now - 45 * MINUTE);
    if (seed === 'disable') {
      port.disabledAt = now - 95 * MINUTE;
      port.remarks = '插座松动，等待维修';
    }
  };

  const stores = world
    .the(Places)
    .stores.filter(store => store.businessType.controlBox && store.approvedStatus === '02');
  for (const [index, { storeId }] of stores.entries()) {
    const seeds = index ? Array.from({ length: dice.number(2, 4) }, anySeed) : FIRST_STORE;
    for (const seed of seeds) {
      const boundAt = now - dice.number(60, 400) * DAY;
      const { deviceTypeId } = seed;
      const controller = controllers.add(storeId, seed, { deviceTypeId, boundAt });
      if (seed.isOffline) controller.offlineSince = now - 200 * MINUTE;
      for (const [side, port] of controller.ports.entries()) live(controller, port, seed.ports[side]);
    }
  }
  letOneRunTooLong(controllers, stores[1].storeId, now);
  controllers.orders.sort((one, other) => one.createAt - other.createAt);
}

/** Most orders end well. Of a hundred, a few are never paid, do not start, or are given back. */
function meetFate(controllers: Controllers, order: KeptControllerOrder, fate: number) {
  if (fate <= 3) {
    const log = [{ time: order.createAt, desc: '用户下单，超时未支付' }];
    Object.assign(order, { status: ControllerOrderStatus.unpaid, payment: 0, log });
  } else if (fate <= 5) {
    Object.assign(order, { status: ControllerOrderStatus.notStarted, payment: 0 });
  }
  controllers.charge(order);
  if (fate <= 5 || order.payFlag === 3) return;
  if (fate <= 8) controllers.refund(order);
  else if (fate <= 10) order.isCouponBack = true;
}

/** The platform has not heard for hours that this port is off: its order is in serious timeout. */
function letOneRunTooLong(controllers: Controllers, storeId: number, now: number) {
  const controller = controllers.all.find(row => row.storeId === storeId)!;
  const order = controllers.begin(controller, controller.left, '13766662222', now - 180 * MINUTE);
  order.expired = true;
}
