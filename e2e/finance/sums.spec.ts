/*
 * Checks the books of an owner over three months: the same money is asked for by several paths of
 * the API, and the sums have to match in fen. The checks run at three moments, and each moment
 * moves the one clock further, so their order matters. Afterwards the flows are matched with the
 * transfers, and last the screens with the answers of the API. The big refund agreed to on the way
 * pushes one category below 0, which the last step relies on.
 */
import dayjs from 'dayjs';
import type {
  CategoryIncomeDetail,
  FlowList,
  IncomeRecord,
  WithdrawalOrder,
  WithdrawalOrderDetail,
} from '../../src/app/api/capital.records';
import type { Trend } from '../../src/app/api/device-kind.records';
import type { HomeIncome } from '../../src/app/api/home.records';
import { Accounts } from '../../sandbox/accounts/accounts';
import { earned, type Sale } from '../../sandbox/ledger';
import { Places } from '../../sandbox/stores/places';
import { Customers, isPaidBack } from '../../sandbox/tickets/customers';
import { Waters } from '../../sandbox/water/waters';
import { expect, pullDown, START, test } from '../fixtures';
import { yuan } from '../hands';

const api = '/api/manager_app/v1/';
const HOUR = 3_600_000;
/**
 * Amounts are in fen, so this is 20,000.00 yuan.
 */
const MUCH = 20_000_00;
/**
 * The limit has to exceed the number of records, because a sum over a single page of them would
 * fall short.
 */
const ALL = { skip: 0, limit: 10_000 };
/**
 * The values of operation in a flow. They give the direction, as the amount of a transfer is
 * itself positive.
 */
const OPERATION = { income: 0, transfer: 1, returned: 2, loan: 3 };

const sum = (amounts: number[]) => amounts.reduce((total, one) => total + one, 0);

test('home, statistics, categories, flows and transfers agree to the fen over three months', async ({
  page,
  top,
  sandbox,
  request,
  signIn,
  open,
  pass,
}) => {
  // A last request of the journey before may have had the transfers of three months made, without the ticket below.
  sandbox.reset(START);
  const { world } = sandbox;
  const owner = world.the(Accounts).withMobile('13800000001');
  // The requests go past the browser with a token of their own; the screens are signed in to only
  // in the last step.
  const headers = { Authorization: `Bearer ${world.the(Accounts).token(owner)}` };
  // Hands out the data inside the reply. The type is only asserted, so the sums below are the real
  // check.
  const ask = async <Answer>(path: string, query: Record<string, string | number> = {}) => {
    const reply = await request.get(api + path, { headers, params: query });
    return (await reply.json()).data as Answer;
  };
  const tell = async <Answer>(path: string, data: object) => {
    const reply = await request.post(api + path, { headers, data });
    return (await reply.json()).data as Answer;
  };
  // -1 stands for all, both as a category and as an operation. Both ends are in milliseconds.
  const flowsOf = (from: number, to: number, category = -1) =>
    ask<FlowList>('capital/flow/list', { from, to, category, operation: -1, ...ALL });

  const customers = world.the(Customers);
  const months = ['2026-03-01', '2026-04-01', '2026-05-01'].map(day => dayjs(`${day}T00:00:00+08:00`));
  const [march] = months;
  // The first moment that no longer belongs to the period, so it is lowered by 1 where an end is
  // inclusive.
  const until = march.add(3, 'month');
  const seen = world.the(Places).storeIdsFor(owner);
  const sees = customers.seenBy(owner);

  // Somebody paid a lot for tickets long ago, and wants it back now: by then it has been transferred.
  const [{ subject }] = world.the(Places).groupsFor(owner);
  const place = { mobile: '13911112222', serviceSubjectId: subject.serviceSubjectId };
  // Thirty days before the start, so it was credited long ago and falls into an earlier month than
  // its refund.
  customers.buy({ ...place, payment: MUCH, at: START - 30 * 24 * HOUR });
  const refund = customers.apply(place);

  // Each step goes on from the time the one before has reached: first no change, then past noon
  // with the refund agreed to, then a day later. Swapped, their names would not fit the clock.
  const steps: [hour: string, come: () => unknown][] = [
    ['in the morning', () => undefined],
    ['just after noon', () => pass(2 * HOUR + 60_000).then(() => customers.agree(refund))],
    ['when the refund has been taken off', () => pass(24 * HOUR)],
  ];
  for (const [hour, come] of steps)
    await test.step(hour, async () => {
      await come();
      const records = await ask<IncomeRecord[]>('capital/income/list');
      const categories = records.map(({ category }) => category);
      // Filled anew in each step, since frozen and today's income change with the clock.
      const details = new Map<number, CategoryIncomeDetail>();
      for (const category of categories)
        details.set(category, await ask('capital/income/detail', { category }));
      /** What a category took, and cannot be transferred yet. */
      const waiting = (category: number) => {
        // With 30 frozen and 20 taken today it gives 50. These have no flow yet, so they are added
        // wherever flows are compared with income.
        const { frozen, incomeToday } = details.get(category)!;
        return frozen! + incomeToday!;
      };

      // What can be transferred is what all flows of its category add up to.
      for (const { category, income } of records) {
        const { total } = await flowsOf(0, until.valueOf(), category);
        const { withdrawable, notWithDraw } = details.get(category)!;
        // The list and the detail are two answers about one sum, and both have to equal the flows.
        expect([income, withdrawable], `category ${category} ${hour}`).toEqual([total, total]);
        // With flows of 500 and 50 waiting this has to be 550.
        expect(notWithDraw).toBe(total! + waiting(category));
      }
      const { flows, total } = await flowsOf(0, until.valueOf());
      // The newest flow comes first, and its balance covers all categories together.
      expect(flows[0].balance).toBe(total);
      expect(sum(records.map(({ income }) => income))).toBe(total);
      // createAt is in seconds, the clock in milliseconds.
      expect(flows[0].createAt * 1000, 'no flow is still to come').toBeLessThanOrEqual(world.now());

      // The income of a day is credited at the next noon.
      const credited = async (from: dayjs.Dayjs, to: dayjs.Dayjs, category?: number) =>
        (await flowsOf(from.add(1, 'day').valueOf(), to.add(1, 'day').valueOf() - 1, category)).income!;
      const home = await ask<HomeIncome>('capital/franchiseeInfo/checkYesterdayIncome');
      // Taken by position: the first tag is today, the third this month, and the second is left
      // out.
      const [today, , thisMonth] = home.tags!.map(({ value }) => value);
      expect(today).toBe(sum([...details.values()].map(({ incomeToday }) => incomeToday!)));
      // What is waiting belongs to this month, though no flow shows it yet.
      expect(thisMonth, `this month ${hour}`).toBe(
        (await credited(months[2], until)) + sum(categories.map(waiting)),
      );

      // Each month of the statistics is what was credited, without what tickets paid: those were income when sold.
      const monthly = async (kind: string, deviceType = kind) => {
        const query = { deviceType, serviceSubjectIds: [], storeIds: [], interval: 'year' };
        const period = { from: String(march.valueOf()), to: String(until.valueOf() - 1) };
        const { list } = await tell<Trend>(`statistics/${kind}/trend`, { ...query, ...period });
        return list!.map(({ income }) => Number(income));
      };
      const trends = {
        washer: await monthly('washer'),
        box: await monthly('washer', 'washing_box'),
        controller: await monthly('power_controller'),
        launcher: await monthly('washing_partner'),
        water: await monthly('water'),
        ticket: await monthly('bill'),
      };
      for (const [index, month] of months.entries()) {
        const next = month.add(1, 'month');
        // The start counts and the end does not, so an order at midnight on the first falls into
        // one month only.
        const isWithin = (at: number) => at >= month.valueOf() && at < next.valueOf();
        // Adds up what orders paid by ticket earned in the stores this owner sees. If water shows
        // 900 and 100 of it was by ticket, 800 were credited.
        const byTicket = (orders: readonly Sale[]) =>
          sum(
            orders
              .filter(order => order.byTicket && seen.has(order.storeId!) && isWithin(order.createAt * 1000))
              .map(earned),
          );
        // A refund counts in the month it was decided, or applied for if no decision is noted. One
        // that is not paid back yet takes nothing off.
        const paidBack = customers.refunds
          .filter(({ payFlag, ticket }) => isPaidBack(payFlag) && sees(ticket))
          .filter(({ decidedAt, appliedAt }) => isWithin(decidedAt ?? appliedAt));
        const expected: Record<number, number> = {
          1: trends.washer[index] + trends.box[index] + trends.controller[index],
          2: trends.ticket[index] - sum(paidBack.map(({ amount }) => amount)),
          5: trends.launcher[index],
          6: trends.water[index] - byTicket(world.the(Waters).orders),
        };
        for (const [category, income] of Object.entries(expected)) {
          const known = await credited(month, next, Number(category));
          // Only the last month still has income without a flow; March and April are complete.
          const open = index === 2 ? waiting(Number(category)) : 0;
          expect(known + open, `category ${category} in ${month.format('YYYY-MM')}, ${hour}`).toBe(income);
          // Two sums of 0 would agree without proving anything, so each category needs income in
          // each month.
          expect(income, `category ${category} in ${month.format('YYYY-MM')}`).not.toBe(0);
        }
      }
    });

  // Read again after the last step, so the refund is among the flows.
  const { flows, total } = await flowsOf(0, world.now());

  await test.step('each transfer took what its order says, and one that failed gave it back', async () => {
    const orders = await ask<WithdrawalOrder[]>('capital/liquidateOrders/list', {
      from: 0,
      to: world.now(),
      ...ALL,
    });
    // Adds up the amounts of the given operations as they stand, without turning the sign of
    // transfers.
    const paid = (...operations: number[]) =>
      sum(flows.filter(({ operation }) => operations.includes(operation)).map(({ pament }) => pament));
    expect(sum(orders.map(({ amount }) => amount))).toBe(paid(OPERATION.transfer, OPERATION.loan));
    const failed = orders.filter(({ type }) => type === 2);
    expect(failed).toHaveLength(1);
    // A failed transfer keeps its order and its flow; a second flow brings the same amount back.
    expect(sum(failed.map(({ amount }) => amount))).toBe(paid(OPERATION.returned));
    for (const { id, amount } of orders) {
      const { Flows } = await ask<WithdrawalOrderDetail>('capital/liquidateOrders/detail', { id });
      // An order can draw on several categories, and its parts have to make up the whole.
      expect(sum(Flows!.map(part => part.amount))).toBe(amount);
    }
    // The oldest order comes last. It has to lie more than 85 days back, which shows that the list
    // covers the whole time and not just its newest part.
    expect(orders.at(-1)!.time! * 1000).toBeLessThan(START - 85 * 24 * HOUR);
    // With 1000 earned, 100 given back and 400 transferred, 700 has to be left.
    expect(paid(OPERATION.income) + paid(OPERATION.returned) - paid(OPERATION.transfer, OPERATION.loan)).toBe(
      total,
    );
  });

  await test.step('the screens say the same, also of what is below 0', async () => {
    const tickets = await ask<CategoryIncomeDetail>('capital/income/detail', { category: 2 });
    // The refund is greater than what was still there, because the ticket money had been
    // transferred before.
    expect(tickets.withdrawable).toBeLessThan(0);
    const home = await ask<HomeIncome>('capital/franchiseeInfo/checkYesterdayIncome');
    await signIn('owner');
    // On a busy machine home may not follow the finger yet.
    await expect(async () => {
      await pullDown(page);
      // The division drops zeros at the end: 123450 gives 1234.5, which is also found within
      // 1234.50.
      await expect(page.locator('app-home-top')).toContainText(String(home.tags![2].value / 100), {
        timeout: 3000,
      });
    }).toPass();
    await open('/my/income');
    await expect(top.locator('app-sum-card')).toContainText(yuan(flows[0].balance));
    await expect(top.getByRole('button', { name: `可转${yuan(tickets.withdrawable!)}元` })).toBeVisible();
    await open('/my/incomes-details');
    // Transfers have positive amounts, so the first negative one is money paid back to a customer.
    const refunded = flows.find(({ pament }) => pament < 0)!;
    await expect(top.locator('app-record-card', { hasText: String(refunded.id) })).toContainText(
      yuan(refunded.pament),
    );
  });
});
