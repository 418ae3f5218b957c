/*
 * Works out two figures for a device from the world's clock: how its connection stands and what
 * its orders earned.
 */
import dayjs from 'dayjs';
import type { DeviceIncome } from '../../src/app/api/device-kind.records';
import type { Milliseconds } from '../../src/app/api/values';
import { earned } from '../ledger';
import type { World } from '../world';
import type { KeptOrder } from './order-lists';

const HALF_AN_HOUR = 30 * 60_000;

/** 1 online, 2 offline, 3 offline for long. */
export function onlineStatus(world: World, { offlineSince }: { offlineSince?: Milliseconds }) {
  // Without an offline time the device counts as online. Exactly 30 minutes still gives 2;
  // anything longer gives 3.
  if (!offlineSince) return 1;
  return world.now() - offlineSince > HALF_AN_HOUR ? 3 : 2;
}

/** What one device took of what these orders brought. */
export function incomeOf(
  world: World,
  orders: readonly KeptOrder[],
  { virtualId }: { virtualId: string },
): DeviceIncome {
  const own = orders.filter(({ deviceId }) => deviceId === virtualId);
  // Orders keep seconds while the bounds are milliseconds, hence the factor 1000. A bound of 0
  // takes in the whole past, and no orders sum to 0.
  const since = (from: Milliseconds) =>
    own.filter(({ createAt }) => createAt * 1000 >= from).reduce((sum, order) => sum + earned(order), 0);
  const now = dayjs(world.now());
  return {
    total: since(0),
    month: since(now.startOf('month').valueOf()),
    today: since(now.startOf('day').valueOf()),
  };
}
