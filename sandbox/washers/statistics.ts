import dayjs from 'dayjs';
import type {
  DeviceStatisticsQuery,
  OverviewQuery,
  StatisticsQuery,
  StoreStatisticsQuery,
  Trend,
} from '../../src/app/api/device-kind.records';
import type { WasherFaultQuery, WasherFaults } from '../../src/app/api/washer.records';
import type { Account } from '../accounts/accounts';
import type { Api } from '../api';
import { earned } from '../ledger';
import { Places } from '../stores/places';
import { amongIds, pageOf, sameId } from '../rows';
import { type BoundWasher, type KeptWasherOrder, OrderStatus, WASHER_TYPES, Washers } from './washers';
import type { World } from '../world';

/** What washers earned and how they failed. All of it is counted from the orders, so a refund lowers it at once. */
export function washerStatistics(api: Api, world: World) {
  const washers = world.the(Washers);
  const places = world.the(Places);

  type Scope = Partial<
    Pick<StatisticsQuery, 'deviceType' | 'serviceSubjectIds' | 'storeIds' | 'from' | 'to'>
  >;
  const ordersIn = (scope: Scope, operator: Account) => {
    const { deviceType, serviceSubjectIds = [], storeIds = [], from = 0, to = Infinity } = scope;
    // Boxes have orders of their own.
    if (deviceType !== 'washer') return [];
    return washers
      .ordersSeenBy(operator)
      .filter(
        ({ createAt, serviceSubjectId, storeId }) =>
          createAt * 1000 >= Number(from) &&
          createAt * 1000 <= Number(to) &&
          amongIds(serviceSubjectIds, serviceSubjectId) &&
          amongIds(storeIds, storeId),
      );
  };

  /** The first orders of customers who had never washed here before. */
  const firstOrders = (scope: Scope, operator: Account) => {
    const known = new Set<string>();
    const { deviceType, serviceSubjectIds, storeIds } = scope;
    const first = ordersIn({ deviceType, serviceSubjectIds, storeIds }, operator).filter(
      ({ mobile }) => !known.has(mobile) && known.add(mobile),
    );
    return new Set(first);
  };

  api.post<OverviewQuery>(
    'statistics/washer/overview',
    { needs: ['serviceSubjectIds', 'deviceType'] },
    (scope, { operator }) => {
      const today = dayjs(world.now()).startOf('day');
      const month = today.startOf('month');
      const between = (from: dayjs.Dayjs, to?: dayjs.Dayjs) =>
        ordersIn({ ...scope, from: String(from.valueOf()), to: to && String(to.valueOf() - 1) }, operator);
      const thisMonth = totalsOf(between(month), firstOrders(scope, operator));
      return {
        tags: [
          figure('incomeYesterday', '昨日收入', totalsOf(between(today.subtract(1, 'day'), today)).income),
          figure('incomeThisMonth', '本月收入', thisMonth.income),
          figure('incomeLastMonth', '上月收入', totalsOf(between(month.subtract(1, 'month'), month)).income),
          figure('userAddNewThisMonth', '本月新增顾客', thisMonth.users),
          figure('orderThisMonth', '本月订单数', thisMonth.runTimes),
          figure('deviceThisMonth', '本月运行设备', thisMonth.runDevices),
        ],
      };
    },
  );

  api.post<StatisticsQuery>(
    'statistics/washer/trend',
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
        periods.push({ key: start.format(label), ...totalsOf(own, newcomers) });
      }

      const { income, runDevices, runTimes, users } = totalsOf(orders, newcomers);
      const refunded = orders.filter(({ isCashBack }) => isCashBack);
      const compensated = orders.filter(({ isCouponBack }) => isCouponBack);
      const paidFor = (some: KeptWasherOrder[]) => some.reduce((sum, { payment }) => sum + payment, 0);
      return {
        tags: [
          figure('income', '实际收入', income),
          figure('runDevices', '运行设备', runDevices),
          figure('runTimes', '订单数', runTimes),
          figure('users', '新增顾客', users),
        ],
        grids: [
          figure('manualRefundPayment', '人工退款', paidFor(refunded)),
          figure('manualRefundNum', '退款订单', refunded.length),
          figure('manualRefundCoupon', '人工返券', paidFor(compensated)),
          figure('manualRefundCouponNum', '返券订单', compensated.length),
        ],
        list: periods,
      };
    },
  );

  api.post<StoreStatisticsQuery>(
    'statistics/washer/stores',
    { needs: ['serviceSubjectIds', 'storeIds', 'from', 'to', 'limit', 'skip'] },
    ({ skip, limit, ...query }, { operator }) => {
      const orders = ordersIn(query, operator);
      const stores = places.stores
        .filter(({ storeId }) => orders.some(order => order.storeId === storeId))
        .map(store => ({
          id: store.storeId,
          name: store.name,
          serviceSubjectName: places.subjectOf(store).name,
          incomeSum: totalsOf(orders.filter(({ storeId }) => storeId === store.storeId)).income,
        }))
        .sort((one, other) => other.incomeSum - one.incomeSum);
      return { stores: pageOf(stores, { skip, limit }) };
    },
  );

  api.post<DeviceStatisticsQuery>(
    'statistics/store/washer/devices',
    { needs: ['storeId', 'from', 'to', 'limit'] },
    ({ storeId, limit, ...query }, { operator }) => {
      const orders = ordersIn({ ...query, storeIds: [storeId] }, operator);
      const days = dayjs(Math.min(Number(query.to), world.now())).diff(Number(query.from), 'day') + 1;
      const bound = washers.seenBy(operator).filter(washer => sameId(washer.storeId, storeId));
      const removed = orders.filter(({ deviceIsRemoved }) => deviceIsRemoved);
      const devices = new Map<string, BoundWasher | KeptWasherOrder>([
        ...bound.map(washer => [washer.virtualId, washer] as const),
        ...removed.map(order => [order.deviceId, order] as const),
      ]);
      const rows = [...devices].map(([virtualId, device]) => {
        const totals = totalsOf(orders.filter(({ deviceId }) => deviceId === virtualId));
        return {
          deviceNo: device.deviceNo,
          deviceBindedAt: 'boundAt' in device ? dayjs(device.boundAt).format('YYYY-MM-DD') : '',
          deviceCategoryName: WASHER_TYPES[device.deviceTypeId].model,
          isRemoved: 'boundAt' in device ? 0 : 1,
          incomeSum: totals.income,
          totalRuns: totals.runTimes,
          runsPerDay: Math.round((totals.runTimes / days) * 10) / 10,
        };
      });
      return { devices: rows.length ? rows.slice(0, limit) : null };
    },
  );

  api.post<WasherFaultQuery>(
    'statistics/washer/fault',
    { needs: ['serviceSubjectIds', 'storeIds', 'subCategories', 'from', 'to'] },
    ({ subCategories, errorCode, ...query }, { operator }): WasherFaults => {
      const orders = ordersIn(query, operator).filter(
        order => hasRun(order) && amongIds(subCategories, order.deviceTypeId),
      );
      const faulty = orders.filter(order => order.errorCode && (!errorCode || order.errorCode === errorCode));
      const totalErrorMap: Record<string, number> = {};
      for (const { errorCode: code } of faulty) totalErrorMap[code!] = (totalErrorMap[code!] ?? 0) + 1;

      const devices = [...new Set(faulty.map(({ deviceId }) => deviceId))].map(deviceId => {
        const errors = faulty.filter(order => order.deviceId === deviceId);
        const runs = orders.filter(order => order.deviceId === deviceId).length;
        const { serviceSubjectName, storeName, deviceNo, errorCode: code } = errors.at(-1)!;
        return {
          serviceSubjectName,
          storeName,
          deviceNo,
          errorCode: code,
          errorRatio: errors.length / runs,
          totalRuns: runs,
          totalError: errors.length,
        };
      });
      return {
        totalRuns: orders.length,
        totalError: faulty.length,
        totalErrorMap,
        devices: devices.length ? devices.sort((one, other) => other.errorRatio - one.errorRatio) : null,
      };
    },
  );
}

const figure = (tag: string, text: string, value: number) => ({ tag, text, value });

const hasRun = ({ status }: KeptWasherOrder) =>
  status >= OrderStatus.running && status !== OrderStatus.unpaid;

function totalsOf(orders: KeptWasherOrder[], newcomers = new Set<KeptWasherOrder>()) {
  const ran = orders.filter(hasRun);
  return {
    income: orders.reduce((sum, order) => sum + earned(order), 0),
    runDevices: new Set(ran.map(({ deviceId }) => deviceId)).size,
    runTimes: ran.length,
    users: orders.filter(order => newcomers.has(order)).length,
  };
}

/** A day is its number as long as that says which one it is. */
function labelOf(unit: 'day' | 'month', from: dayjs.Dayjs, to: dayjs.Dayjs) {
  const [plain, full, around] =
    unit === 'day' ? ['D', 'M-D', 'month' as const] : ['M', 'YYYY-M', 'year' as const];
  return from.isSame(to, around) ? plain : full;
}
