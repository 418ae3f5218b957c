import dayjs from 'dayjs';
import type {
  DeviceKind,
  DeviceStatisticsQuery,
  Figure,
  OverviewQuery,
  RankedDevice,
  StatisticsQuery,
  StoreStatisticsQuery,
  Trend,
} from '../../src/app/api/device-kind.records';
import type { Fen, Milliseconds } from '../../src/app/api/values';
import type { Account } from '../accounts/account';
import type { Api } from '../api';
import { earned } from '../ledger';
import { amongIds, pageOf } from '../rows';
import { Places } from '../stores/places';
import type { World } from '../world';
import type { Device } from './devices';
import type { KeptOrder } from './order-lists';

type Scope = Partial<Omit<StatisticsQuery, 'interval'>>;

interface Totals {
  income: Fen;
  /** What was ordered. Refunds are taken off both. */
  payment: Fen;
  runDevices: number;
  runTimes: number;
  /** Customers who had never ordered here before. */
  users: number;
}

type Span = 'today' | 'yesterday' | 'thisMonth' | 'lastMonth';
type Amounts = Partial<Record<Span, [tag: string, text: string]>>;

interface Trade<Order, Kept> {
  /** Oldest first. */
  orders: () => readonly Order[];
  /** Those that a question is about, which says more than where they stand: `deviceType`. */
  devices: (query: Scope) => readonly Kept[];
  /** What a device row says of its kind; of one that is gone, only its orders know. */
  modelOf: (device: Kept | Order) => Pick<RankedDevice, 'deviceCategoryName' | 'subDevice'>;
  /** An order that was never paid, or whose device did not start, is no run. */
  hasRun: (order: Order) => boolean;
  /** The field in which stores and devices say what they took; "incomeSum" when absent. */
  sum?: 'incomeSum' | 'payment';
  /** Which orders a request means that says more than all kinds say: `deviceType`, `payList`, `subCategories`. */
  isMeant?: (order: Order, query: Scope) => boolean;
  /** The figures of a trend, where they are others than the washers'. */
  tags?: (totals: Totals, orders: Order[]) => Figure[];
  grids?: (orders: Order[]) => Figure[];
  /** The amounts of the overview with their names, where they are others than the washers'. */
  amounts?: Amounts | ((query: Scope) => Amounts);
  /** What each day or month says besides the totals. */
  more?: (orders: Order[]) => Record<string, number>;
}

/**
 * Answers the statistics of a kind: overview, trend, stores, and the devices of a store. All of it is counted from
 * the orders, so a refund lowers it at once. A kind calls it with its orders and devices, as `washers/statistics.ts` does.
 * Gives back the orders that a question is about, for statistics that only one kind has.
 */
export function deviceStatistics<Order extends KeptOrder, Kept extends Device & { boundAt: Milliseconds }>(
  api: Api,
  world: World,
  kind: DeviceKind,
  trade: Trade<Order, Kept>,
) {
  const { orders: all, devices, modelOf, hasRun, sum = 'incomeSum', isMeant = () => true } = trade;
  const { amounts = USUAL_AMOUNTS } = trade;
  const places = world.the(Places);
  const amountsOf = (scope: Scope) => (typeof amounts === 'function' ? amounts(scope) : amounts);

  const ordersIn = (scope: Scope, operator: Account) => {
    const { serviceSubjectIds = [], storeIds = [], from = 0, to = Infinity } = scope;
    const seen = places.storeIdsFor(operator);
    return all().filter(
      order =>
        seen.has(order.storeId) &&
        order.createAt * 1000 >= Number(from) &&
        order.createAt * 1000 <= Number(to) &&
        amongIds(serviceSubjectIds, order.serviceSubjectId) &&
        amongIds(storeIds, order.storeId) &&
        isMeant(order, scope),
    );
  };

  /** The first orders of customers who had never ordered here before. */
  const firstOrders = ({ from: _, to: __, ...scope }: Scope, operator: Account) => {
    const known = new Set<string>();
    const first = ordersIn(scope, operator).filter(({ mobile }) => !known.has(mobile) && known.add(mobile));
    return new Set(first);
  };

  const totalsOf = (orders: Order[], newcomers = new Set<Order>()): Totals => {
    const ran = orders.filter(hasRun);
    const earnedBy = (some: Order[]) => some.reduce((total, order) => total + earned(order), 0);
    return {
      // Tickets were income when they were bought; where most is paid with them, what was ordered counts instead.
      income: earnedBy(sum === 'payment' ? orders : orders.filter(({ byTicket }) => !byTicket)),
      payment: earnedBy(orders),
      runDevices: new Set(ran.map(({ deviceId }) => deviceId)).size,
      runTimes: ran.length,
      users: orders.filter(order => newcomers.has(order)).length,
    };
  };
  const takingsOf = (orders: Order[]): Pick<RankedDevice, 'incomeSum' | 'payment'> => ({
    [sum]: totalsOf(orders).income,
  });

  api.post<OverviewQuery>(
    `statistics/${kind}/overview`,
    { needs: ['serviceSubjectIds'] },
    (scope, { operator }) => {
      const today = dayjs(world.now()).startOf('day');
      const month = today.startOf('month');
      const between = (from: dayjs.Dayjs, to?: dayjs.Dayjs) =>
        ordersIn({ ...scope, from: String(from.valueOf()), to: to && String(to.valueOf() - 1) }, operator);
      const thisMonth = totalsOf(between(month), firstOrders(scope, operator));
      const spans: Record<Span, () => Order[]> = {
        today: () => between(today),
        yesterday: () => between(today.subtract(1, 'day'), today),
        thisMonth: () => between(month),
        lastMonth: () => between(month.subtract(1, 'month'), month),
      };
      return {
        tags: [
          ...Object.entries(amountsOf(scope)).map(([span, [tag, text]]) =>
            figure(tag, text, totalsOf(spans[span as Span]()).income),
          ),
          figure('userAddNewThisMonth', '本月新增顾客', thisMonth.users),
          figure('orderThisMonth', '本月订单数', thisMonth.runTimes),
          figure('deviceThisMonth', '本月运行设备', thisMonth.runDevices),
        ],
      };
    },
  );

  api.post<StatisticsQuery>(
    `statistics/${kind}/trend`,
    { needs: ['serviceSubjectIds', 'storeIds', 'interval', 'from', 'to'] },
    (query, { operator }): Trend => {
      const orders = ordersIn(query, operator);
      const newcomers = firstOrders(query, operator);
      const unit = query.interval === 'year' ? 'month' : 'day';
      const [from, to] = [Number(query.from), Math.min(Number(query.to), world.now())].map(at => dayjs(at));
      const label = labelOf(unit, from, dayjs(Number(query.to)));

      const periods: Trend['list'] = [];
      for (let start = from.startOf(unit); start.isBefore(to); start = start.add(1, unit)) {
        const [begin, end] = [start.unix(), start.add(1, unit).unix()];
        const own = orders.filter(({ createAt }) => createAt >= begin && createAt < end);
        periods.push({ key: start.format(label), ...totalsOf(own, newcomers), ...trade.more?.(own) });
      }
      const totals = totalsOf(orders, newcomers);
      return {
        tags: trade.tags?.(totals, orders) ?? usualTags(totals),
        grids: trade.grids?.(orders) ?? givenBack(orders),
        list: periods,
      };
    },
  );

  api.post<StoreStatisticsQuery>(
    `statistics/${kind}/stores`,
    { needs: ['serviceSubjectIds', 'storeIds', 'from', 'to', 'limit', 'skip'] },
    ({ skip, limit, ...query }, { operator }) => {
      const orders = ordersIn(query, operator);
      const stores = places.stores
        .filter(({ storeId }) => orders.some(order => order.storeId === storeId))
        .map(store => ({
          id: store.storeId,
          name: store.name,
          serviceSubjectName: places.subjectOf(store).name,
          ...takingsOf(orders.filter(({ storeId }) => storeId === store.storeId)),
        }))
        .sort((one, other) => Number(other[sum]) - Number(one[sum]));
      return { stores: pageOf(stores, { skip, limit }) };
    },
  );

  api.post<DeviceStatisticsQuery>(
    `statistics/store/${kind}/devices`,
    { needs: ['storeId', 'from', 'to', 'limit'] },
    ({ storeId, limit, ...query }, { operator }): { devices: RankedDevice[] | null } => {
      const orders = ordersIn({ ...query, storeIds: [storeId] }, operator);
      const days = dayjs(Math.min(Number(query.to), world.now())).diff(Number(query.from), 'day') + 1;
      const bound = devices(query).filter(device => amongIds([storeId], device.storeId));
      const removed = orders.filter(({ deviceIsRemoved }) => deviceIsRemoved);
      const known = new Map<string, Kept | Order>([
        ...bound.map(device => [device.virtualId, device] as const),
        ...removed.map(order => [order.deviceId, order] as const),
      ]);
      const rows = [...known].map(([virtualId, device]) => {
        const own = orders.filter(({ deviceId }) => deviceId === virtualId);
        const { runTimes } = totalsOf(own);
        return {
          deviceNo: device.deviceNo,
          deviceBindedAt: 'boundAt' in device ? dayjs(device.boundAt).format('YYYY-MM-DD') : '',
          ...modelOf(device),
          isRemoved: 'boundAt' in device ? 0 : 1,
          ...takingsOf(own),
          totalRuns: runTimes,
          runsPerDay: Math.round((runTimes / days) * 10) / 10,
        };
      });
      return { devices: rows.length ? rows.slice(0, limit) : null };
    },
  );

  return ordersIn;
}

export const USUAL_AMOUNTS: Amounts = {
  yesterday: ['incomeYesterday', '昨日收入'],
  thisMonth: ['incomeThisMonth', '本月收入'],
  lastMonth: ['incomeLastMonth', '上月收入'],
};

/** The usual amounts of the overview, and today's. */
export const AMOUNTS_WITH_TODAY: Amounts = { today: ['incomeToday', '今日收入'], ...USUAL_AMOUNTS };

export const figure = (tag: string, text: string, value: number): Figure => ({ tag, text, value });

function usualTags({ income, runDevices, runTimes, users }: Totals) {
  return [
    figure('income', '实际收入', income),
    figure('runDevices', '运行设备', runDevices),
    figure('runTimes', '订单数', runTimes),
    figure('users', '新增顾客', users),
  ];
}

/** What operators gave back by hand. */
function givenBack(orders: (KeptOrder & { isCouponBack?: boolean })[]) {
  const refunded = orders.filter(({ isCashBack }) => isCashBack);
  const compensated = orders.filter(({ isCouponBack }) => isCouponBack);
  const paidFor = (some: KeptOrder[]) => some.reduce((sum, { payment }) => sum + payment, 0);
  return [
    figure('manualRefundPayment', '人工退款', paidFor(refunded)),
    figure('manualRefundNum', '退款订单', refunded.length),
    figure('manualRefundCoupon', '人工返券', paidFor(compensated)),
    figure('manualRefundCouponNum', '返券订单', compensated.length),
  ];
}

/** A day is its number as long as that says which one it is. */
function labelOf(unit: 'day' | 'month', from: dayjs.Dayjs, to: dayjs.Dayjs) {
  const [plain, full, around] =
    unit === 'day' ? ['D', 'M-D', 'month' as const] : ['M', 'YYYY-M', 'year' as const];
  return from.isSame(to, around) ? plain : full;
}
