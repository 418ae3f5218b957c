/*
 * Connects the kept shower orders to the API: they go to the ledger, the customers and the
 * feedback, operators can look one up, refund it or close it, and the device statistics sum them
 * up. All of this reads the one array that Showers holds. A request finds its order through the
 * shared lookup, the checks here decide whether the step is allowed, and Showers makes the change.
 */
import type { OrderKey } from '../../src/app/api/device-kind.records';
import { showerOrderStatusName } from '../../src/app/api/order.constants';
import type { ShowerOrder } from '../../src/app/api/shower.records';
import type { Api } from '../api';
import { orderLists } from '../devices/order-lists';
import { deviceStatistics, figure } from '../devices/statistics';
import { Ledger } from '../ledger';
import { refuse } from '../refuse';
import { Feedback } from '../service-quality/feedback';
import { Customers } from '../tickets/customers';
import type { World } from '../world';
import { type KeptShowerOrder, SHOWER_TYPES, ShowerOrderStatus, Showers } from './showers';

/**
 * Every ended status is 50 or more, so only 20 passes; an expired order keeps its 20 and still
 * counts as running.
 */
const isRunning = ({ status }: KeptShowerOrder) => status <= ShowerOrderStatus.running;

/** Who took a shower, what an operator does about it, and what all of it brought. */
export function showerOrders(api: Api, world: World) {
  const showers = world.the(Showers);
  world.the(Ledger).join(2, () => showers.orders);
  world.the(Customers).orderers.push(() => showers.orders.map(({ mobile }) => mobile));
  world.the(Feedback).join(4, showers.orders, () => '淋浴');

  // Refund and close write into the row that this lookup returns, so it has to be the kept order
  // itself and not a copy.
  const orderOf = orderLists(api, world, 'shower', {
    all: () => showers.orders,
    isRunning,
    rowOf: ({ status, expired }) => ({ statusName: showerOrderStatusName(status), expired }),
    tabs: {
      1: { count: 'running', holds: isRunning },
      2: { count: 'refunded', holds: order => order.payFlag === 2 },
    },
    feedback: 4,
  });

  api.post<OrderKey>('order/shower/detail', { needs: ['id'] }, ({ id }, call): ShowerOrder => {
    // The start is kept in seconds and goes out in milliseconds: 1700000000 becomes 1700000000000.
    const { mobile: userMobile, createAt, ...order } = orderOf(id, call);
    return { ...order, userMobile, createdAt: createAt * 1000 };
  });

  api.post<OrderKey>(
    'order/shower/refund',
    { rights: 'showerOrderRefund', needs: ['id'] },
    ({ id }, call) => {
      const order = orderOf(id, call);
      // Has to come first: a running order has no payFlag yet, and the next check would call it
      // unpaid.
      if (isRunning(order)) refuse('订单未完成，暂不能退款');
      // Stops tickets from being paid back twice. An order that an operator closed never got a
      // payFlag, so it counts as unpaid.
      if (order.payFlag !== 1) refuse(order.payFlag === 2 ? '该订单已退款' : '该订单未支付');
      showers.refund(order);
    },
  );

  api.post<OrderKey>('order/shower/close', { rights: 'showerOrderStop', needs: ['id'] }, ({ id }, call) => {
    const order = orderOf(id, call);
    // Closing an ended order would overwrite its status and finish time and set its shower to
    // idle.
    if (!isRunning(order)) refuse('订单已结束');
    showers.endFree(order);
  });

  // Orders have no waterAmount until they end with a payment, so a missing value counts as 0.
  const sumOf = (orders: KeptShowerOrder[], field: 'payment' | 'waterAmount') =>
    orders.reduce((sum, order) => sum + (order[field] ?? 0), 0);

  deviceStatistics(api, world, 'shower', {
    orders: () => showers.orders,
    devices: () => showers.all,
    modelOf: device => ({
      deviceCategoryName: 'subTypeId' in device ? SHOWER_TYPES[device.subTypeId] : device.deviceTypeName,
    }),
    hasRun: order => !isRunning(order),
    sum: 'payment',
    amounts: {
      today: ['incomeToday', '今日订单额'],
      yesterday: ['incomeYesterday', '昨日订单额'],
      thisMonth: ['incomeThisMonth', '本月订单额'],
      lastMonth: ['incomeLastMonth', '上月订单额'],
    },
    tags: ({ payment, runTimes, runDevices, users }) => [
      figure('orderPayment', '订单额', payment),
      figure('runTimes', '订单数', runTimes),
      figure('runDevices', '运行设备', runDevices),
      figure('users', '新增顾客', users),
    ],
    // Income counts only rechargeAmount, the part not covered by gifts. An order with payment 300
    // and rechargeAmount 200 adds 200 to the income; once refunded it adds nothing there but 300
    // to the refunds. Its water counts either way.
    grids: orders => {
      const refunded = orders.filter(({ isCashBack }) => isCashBack);
      const paid = orders.filter(({ isCashBack }) => !isCashBack);
      return [
        figure(
          'income',
          '实际收入',
          paid.reduce((sum, { rechargeAmount = 0 }) => sum + rechargeAmount, 0),
        ),
        figure('waterAmount', '消耗水量', sumOf(orders, 'waterAmount')),
        figure('manualRefundPayment', '人工退票', sumOf(refunded, 'payment')),
        figure('manualRefundNum', '退票订单', refunded.length),
      ];
    },
  });
}
