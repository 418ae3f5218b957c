/*
 * Counts ticket sales for reports: overall figures, a trend over a range of time, and how often
 * each price was bought. Nothing is stored here; each request counts afresh from the purchases,
 * refunds and ticket entries that Customers keeps. Rows are first cut down to what the operator
 * may see and the request asks for, then summed. Income is what remains after the payment fee,
 * while refunds and price totals are full amounts.
 */
import dayjs from 'dayjs';
import { TicketRefundState } from '../../src/app/api/ticket.constants';
import type {
  TicketFrequency,
  TicketFrequencyQuery,
  TicketOverviewQuery,
  TicketTrendQuery,
} from '../../src/app/api/ticket.records';
import type { Account } from '../accounts/account';
import type { Api } from '../api';
import { amongIds } from '../rows';
import type { World } from '../world';
import { balanceOf, CHANNEL_TICKET, Customers, earnedWith, type Purchase, type Ticket } from './customers';

/** How tickets sell, counted from the purchases and refunds themselves. */
export function ticketStatistics(api: Api, world: World) {
  const customers = world.the(Customers);

  // seenBy collects the operator's service subjects once and returns a check, so it is called
  // outside the filter. Rows need only carry a ticket, which lets purchases, refunds and wrapped
  // tickets share this.
  const among = <Row extends { ticket: Ticket }>(rows: Row[], subjects: unknown[], operator: Account) => {
    const sees = customers.seenBy(operator);
    return rows.filter(({ ticket }) => sees(ticket) && amongIds(subjects, ticket.serviceSubjectId));
  };
  /** What customers paid for, not what they were given. */
  const bought = (subjects: unknown[], operator: Account, from = 0, to = Infinity) =>
    among(customers.purchases, subjects, operator).filter(
      ({ cash, at }) => cash > 0 && at >= from && at <= to,
    );

  api.post<TicketOverviewQuery>(
    'statistics/bill/overview',
    { rights: 'billReport', needs: ['deviceType', 'serviceSubjectIds'] },
    ({ serviceSubjectIds }, { operator }) => {
      const today = dayjs(world.now()).startOf('day');
      const all = bought(serviceSubjectIds, operator);
      const since = (day: dayjs.Dayjs) => all.filter(({ at }) => at >= day.valueOf());
      const tickets = customers.tickets.map(ticket => ({ ticket }));
      // Spent tickets stay in with 0 in both parts, so billUsersTotal below counts their customers
      // too.
      const held = among(tickets, serviceSubjectIds, operator).map(({ ticket }) => ({
        ...balanceOf(ticket),
        isChannel: ticket.type === CHANNEL_TICKET,
        ticket,
      }));
      const sum = (part: 'cash' | 'gift', isChannel: boolean) =>
        held.reduce((total, row) => total + (row.isChannel === isChannel ? row[part] : 0), 0);
      const [cash, gift, channelCash, channelGift] = [
        sum('cash', false),
        sum('gift', false),
        sum('cash', true),
        sum('gift', true),
      ];
      return {
        tags: [
          figure('income', '累计小票收入', incomeOf(all)),
          figure('incomeToday', '今日小票收入', incomeOf(since(today))),
          figure('incomeThisMonth', '本月小票收入', incomeOf(since(today.startOf('month')))),
          figure('billUsersTotal', '小票顾客总数', usersOf(held)),
          figure('usersToday', '今日购票顾客', usersOf(since(today))),
          figure('billBalanceTotal', '未消耗总票额', cash + gift + channelCash + channelGift),
          figure('rechargeBalanceTotal', '店铺小票-现金票', cash),
          figure('giftBalanceTotal', '店铺小票-赠送票', gift),
          figure('channelBalanceTotal', '渠道小票-现金票', channelCash),
          figure('giftChannelBalanceTotal', '渠道小票-赠送票', channelGift),
        ],
      };
    },
  );

  api.post<TicketTrendQuery>(
    'statistics/bill/trend',
    {
      rights: 'billReport',
      needs: ['deviceType', 'serviceSubjectIds', 'storeIds', 'interval', 'from', 'to'],
    },
    ({ serviceSubjectIds, interval, from, to }, { operator }) => {
      const [begin, end] = [Number(from), Number(to)];
      const all = bought(serviceSubjectIds, operator, begin, end);
      // A refund in the refunding state is not counted until it turns refunded. It counts by the
      // time of the decision, not of the application.
      const refunded = among(customers.refunds, serviceSubjectIds, operator).filter(
        ({ payFlag, decidedAt = 0 }) =>
          payFlag === TicketRefundState.refunded && decidedAt >= begin && decidedAt <= end,
      );
      const unit = interval === 'year' ? 'month' : 'day';
      const list: TicketTrendPeriod[] = [];
      const last = Math.min(end, world.now());
      // The first period starts at the beginning of its day or month, perhaps before begin, but
      // all holds nothing earlier than begin. No period starts after now. dayjs values don't
      // change in place, so start is assigned anew.
      for (let start = dayjs(begin).startOf(unit); start.valueOf() <= last; start = start.add(1, unit)) {
        const next = start.add(1, unit).valueOf();
        const own = all.filter(({ at }) => at >= start.valueOf() && at < next);
        list.push({ key: start.format(unit === 'day' ? 'D' : 'M'), ...totalsOf(own) });
      }
      // Counted over the whole range, not added up from list: who buys on two days is one user
      // here, but one in each of the two periods.
      const { income, users, orders, incomeAvg } = totalsOf(all);
      return {
        tags: [
          figure('income', '小票收入', income),
          figure('users', '购票顾客', users),
          figure('orders', '购票次数', orders),
          figure('incomeAvg', '平均购票', incomeAvg),
        ],
        grids: [
          figure('billRefundNum', '退票次数', refunded.length),
          figure(
            'billRefund',
            '退票金额',
            refunded.reduce((sum, { amount }) => sum + amount, 0),
          ),
        ],
        list,
      };
    },
  );

  api.post<TicketFrequencyQuery>(
    'statistics/bill/billRechargeFrequency',
    { rights: 'billReport', needs: ['serviceSubjectIds', 'from', 'to'] },
    ({ serviceSubjectIds, from, to }, { operator }): TicketFrequency[] => {
      const all = bought(serviceSubjectIds, operator, Number(from), Number(to));
      // Purchases of 200, 200 and 1000 give two rows: 200 bought twice for 400, and 1000 bought
      // once for 1000.
      return [...new Set(all.map(({ cash }) => cash))]
        .sort((one, other) => one - other)
        .map(totalFee => {
          const own = all.filter(({ cash }) => cash === totalFee);
          return {
            totalFee,
            rechargeCount: own.length,
            rechargeAmount: own.length * totalFee,
            users: usersOf(own),
          };
        });
    },
  );
}

interface TicketTrendPeriod {
  key: string;
  income: number;
  users: number;
  orders: number;
  incomeAvg: number;
}

const figure = (tag: string, text: string, value: number) => ({ tag, text, value });

/**
 * Each purchase is rounded by itself: five of 200 bring 5 × 199 = 995, while a single one of 1000
 * brings 994.
 */
const incomeOf = (purchases: Purchase[]) => purchases.reduce((sum, one) => sum + earnedWith(one), 0);

/** A customer with two tickets is one. */
const usersOf = (rows: { ticket: Ticket }[]) => new Set(rows.map(({ ticket }) => ticket.customer)).size;

/**
 * Without orders the average is 0, not NaN. Purchases of 200 and 2000 bring 199 + 1988 = 2187, and
 * the average of 1093.5 is rounded to 1094.
 */
function totalsOf(purchases: Purchase[]) {
  const [income, orders] = [incomeOf(purchases), purchases.length];
  return {
    income,
    users: usersOf(purchases),
    orders,
    incomeAvg: orders ? Math.round(income / orders) : 0,
  };
}
