/*
 * Fills a new `Launchers` from within its constructor, beside washers that exist already. It calls
 * only `add`, and that matters: reading `all` or `orders` halfway would work through the washers'
 * orders with some launchers still absent, and those orders would not be looked at again.
 */
import dayjs from 'dayjs';
import type { LiquidBottle } from '../../src/app/api/launcher.records';
import { Places } from '../stores/places';
import { Washers } from '../washers/washers';
import { Dice, type World } from '../world';
import type { Launchers, Liquid, LiquidCategory, NewLauncher } from './launchers';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** Launchers dose for machines that wash clothes. */
const WASHING_TYPES = [1, 2, 8, 9];

/** Puts launchers beside washers. Those of the first store each show something of their own. */
export function seedLaunchers(launchers: Launchers, world: World) {
  const dice = new Dice('launchers');
  const now = world.now();
  const places = world.the(Places);
  const washers = world.the(Washers);
  const daysAway = (days: number) => dayjs(now).startOf('day').add(days, 'day').valueOf();

  // Counts up so that each bottle has a code of its own, starting well below the boxed ones at
  // YT9001.
  let nextBottle = 1001;
  const liquid = (
    doses: number,
    status: LiquidBottle['status'] = 'active',
    expectedDisableTime?: number,
  ): Liquid => ({
    doses,
    bottle: {
      status,
      qrcode: `YT${nextBottle++}`,
      activatedTime: now - dice.number(9, 40) * DAY,
      activatedUserName: '周明远',
      overLimitCapacity: 3300,
      expectedDisableTime,
    },
  });
  // A single object, fit for one launcher only, because doses and readings are changed in place.
  const empty: Liquid = { doses: 0, bottle: { status: 'inactive' } };

  const [first, ...others] = places.stores.filter(
    store => store.businessType.washer && store.approvedStatus === '02',
  );
  const washersOf = (storeId: number) => washers.all.filter(washer => washer.storeId === storeId);

  type Kind = Partial<NewLauncher> & Record<LiquidCategory, Liquid>;
  // Each entry shows another state: 9 doses are below 15 and give level 2, 40 doses without a
  // reading give level 4, and 0 doses give level 3.
  const byWasherNo: [no: string, Kind][] = [
    ['8', { laundryDetergent: liquid(86), disinfectant: liquid(64) }],
    ['1', { laundryDetergent: liquid(52), disinfectant: liquid(9, 'expected_overuse', daysAway(3)) }],
    ['4', { laundryDetergent: liquid(31, 'overuse', daysAway(-2)), disinfectant: liquid(70) }],
    ['3', { laundryDetergent: { ...liquid(40), unread: true }, disinfectant: liquid(58), status: 'fault' }],
    ['5', { laundryDetergent: liquid(0, 'disabled'), disinfectant: empty }],
  ];
  for (const [no, kind] of byWasherNo) {
    // The first store must have a washer with each of these numbers, or the seeding fails at
    // `washer.boundAt`.
    const washer = washersOf(first.storeId).find(({ deviceNo }) => deviceNo === no)!;
    const since = now - dice.number(1, 20) * HOUR;
    // Bound as long as its washer, so the washer's past orders can bring launcher orders too.
    // `kind` comes last so that its status replaces the default `idle`.
    launchers.add({ washer, storeId: first.storeId, boundAt: washer.boundAt, since, ...kind });
  }

  for (const { storeId } of others) {
    const fitting = washersOf(storeId).filter(({ deviceTypeId }) => WASHING_TYPES.includes(deviceTypeId));
    for (const washer of fitting.slice(0, dice.number(1, 2))) {
      const offlineSince = dice.roll() < 0.2 ? now - 5 * HOUR : undefined;
      const since = now - dice.number(1, 90) * HOUR;
      const liquids = {
        laundryDetergent: liquid(dice.number(20, 100)),
        disinfectant: liquid(dice.number(5, 100)),
      };
      launchers.add({ washer, storeId, boundAt: washer.boundAt, since, offlineSince, ...liquids });
    }
  }

  // Another merchant has put a launcher beside the last washer.
  const theirs = places.stores.find(
    store => places.subjectOf(store).franchiseeId !== places.subjectOf(first).franchiseeId,
  )!;
  // Without `boundAt` it counts as bound now, so the washer's earlier orders bring it none. Its
  // store is the other merchant's, though the washer is not.
  launchers.add({
    washer: washersOf(first.storeId).at(-1)!,
    storeId: theirs.storeId,
    laundryDetergent: liquid(77),
    disinfectant: liquid(77),
  });
}
