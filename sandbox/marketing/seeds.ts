/*
 * Fills the world with ticket activities and with the purchases that make their statistics worth
 * showing. The order counts: recharge activities and purchases exist before gifts are written onto
 * the receipts, and the activity for new users exists before anyone is welcomed. Everything is
 * placed relative to the present, so the mix of finished, running and coming activities holds
 * whenever the world is made.
 */
import dayjs from 'dayjs';
import type { Milliseconds } from '../../src/app/api/values';
import { Accounts } from '../accounts/accounts';
import { Customers, PayType } from '../tickets/customers';
import { RechargeTiers } from '../tickets/recharge-tiers';
import type { World } from '../world';
import type { Activities, Plan } from './activities';

const DAY = 24 * 60 * 60_000;

/** Activities of every kind and state, as an owner and the staff have made them over half a year. */
export function seedActivities(activities: Activities, world: World) {
  const now = world.now();
  const accounts = world.the(Accounts);
  const customers = world.the(Customers);
  const owner = accounts.withMobile('13800000001');
  const helper = accounts.withMobile('13800000002');

  /** From so many days ago to so many days ahead, whole days. */
  const span = (from: number, to: number) => ({
    startTime: dayjs(now + from * DAY)
      .startOf('day')
      .valueOf(),
    endTime: dayjs(now + to * DAY)
      .endOf('day')
      .valueOf(),
  });
  const plan = (category: Plan['category'], serviceSubjectId: number, from: number, to: number): Plan => ({
    category,
    serviceSubjectId,
    ...span(from, to),
    remarks: '',
    content: [],
  });
  // Five hours before the start, or before now if the start lies ahead, so nothing is made in the
  // future. A start at midnight gives 19:00 of the day before.
  const before = (at: Milliseconds) => Math.min(at, now) - 5 * 60 * 60_000;
  const add = (what: Plan, by = owner) => activities.create(what, by, before(what.startTime));

  // Gifts on recharges
  const tiers = (serviceSubjectId: number, ...gifts: number[]) =>
    world
      .the(RechargeTiers)
      .of(serviceSubjectId)
      .amount.map((price, index) => ({ price, giftAmount: gifts[index] ?? 0 }));
  // Gifts go to the recharge prices by position, and prices beyond the list get 0. Kept in a
  // variable because the purchases below pay exactly these prices.
  const generous = tiers(101, 0, 0, 200, 500, 1000);
  add({ ...plan(1, 101, -140, -110), content: tiers(101, 0, 100, 300), remarks: '新学期活动' });
  add({ ...plan(1, 101, -20, 10), content: generous, remarks: '充得越多，送得越多' });
  add({ ...plan(1, 102, 3, 33), content: tiers(102, 0, 100, 800) }, helper);
  // Voided directly instead of through the cancel endpoint, which would stamp the present moment
  // and not 30 days ago.
  add({ ...plan(1, 102, -40, 5), content: tiers(102, 0, 50) }).voided = { by: helper, at: now - 30 * DAY };
  // One purchase a day, going back 18 days, within the running activity that began 20 days ago.
  // The remainder starts the prices over when they run out.
  for (let index = 0; index < 18; index++) {
    const { price: payment } = generous[index % generous.length];
    const mobile = `1361000${2000 + index * 37}`;
    customers.buy({ mobile, serviceSubjectId: 101, payment, at: now - (index + 1) * DAY });
  }
  // Whoever bought meanwhile got the gift of the tier, also on the way to an order.
  for (const activity of activities.all) {
    for (const purchase of activities.receipts(activity)) {
      // The gift is found by the exact amount paid; an amount that is no tier gets 0.
      purchase.gift = activity.content.find(({ price }) => price === purchase.cash)?.giftAmount ?? 0;
    }
  }

  // For new users
  add({ ...plan(2, 102, -25, 20), content: [{ giftAmount: 500 }], remarks: '欢迎新住户' });
  add({ ...plan(2, 101, -100, -70), content: [{ giftAmount: 200 }] }, helper);
  add({ ...plan(2, 101, 7, 37), content: [{ giftAmount: 300 }] });
  for (let index = 0; index < 23; index++) {
    // The half day keeps the last of the 23, 22.5 days ago, after the activity's start 25 days
    // ago.
    activities.welcome(`1371000${3000 + index * 41}`, 102, now - (index + 0.5) * DAY);
  }

  // Every day or month
  const some = ['13900002001', '13900002002', '13900002003'];
  // `subsidyWay` 1 goes by day and 2 by month, as the period statistics read it.
  const daily = { subsidyWay: 1, carryOverWay: 2, amount: 100, mobileList: some };
  add({ ...plan(7, 101, -24, 30), ...daily, remarks: '勤工俭学补贴' });
  add({ ...plan(7, 102, 5, 95), subsidyWay: 2, carryOverWay: 1, amount: 1000, mobileList: [] });
  const monthly = { subsidyWay: 2, carryOverWay: 1, amount: 500, mobileList: some.slice(0, 2) };
  add({ ...plan(7, 102, -120, -35), ...monthly }, helper);

  // Tickets as presents: each gift that stands on a ticket was given by somebody.
  for (const gift of customers.purchases.filter(({ payType }) => payType === PayType.gift)) {
    const { customer, serviceSubjectId } = gift.ticket;
    const content = [{ mobile: customer.mobile, giftAmount: gift.gift }];
    // Replaces the span from `plan`: the activity starts with the gift and lasts one hour.
    const times = { startTime: gift.at, endTime: gift.at + DAY / 24 };
    const given = { ...plan(4, serviceSubjectId, 0, 0), ...times, content, remarks: '设备故障补偿' };
    // The gift already stands on a ticket, so it is linked through `given` and not handed out
    // again.
    activities.create(given, owner, gift.at).given.push(gift);
  }
}
