/*
 * Describes water orders to the shared device statistics: which of them count as runs, what they
 * earned, through which channel they were paid and which figures to show. The orders and devices
 * are handed over as functions, so each call reads the present arrays of `Waters`.
 */
import type { Api } from '../api';
import { deviceStatistics, figure } from '../devices/statistics';
import { amongIds } from '../rows';
import type { World } from '../world';
import { type KeptWaterOrder, WATER_BRANDS, WaterOrderStatus, Waters } from './waters';

/** The payment channels by which statistics are asked for, by the way in which an order was paid. */
const CHANNELS: Record<number, number> = { 3: 3, 4: 1, 5: 3, 6: 3, 7: 1, 8: 7, 9: 7, 10: 7 };

/** What drinking-water devices earned, and how much water they gave. */
export function waterStatistics(api: Api, world: World) {
  const waters = world.the(Waters);
  // `addOrder` fills just one of the three amounts, so the missing ones count as 0.
  const millilitres = (orders: KeptWaterOrder[]) =>
    orders.reduce(
      (sum, { waterAmount = 0, hotWaterAmount = 0, domesticHotAmount = 0 }) =>
        sum + waterAmount + hotWaterAmount + domesticHotAmount,
      0,
    );

  deviceStatistics(api, world, 'water', {
    orders: () => waters.orders,
    devices: () => waters.all,
    modelOf: row => {
      // A device carries its `brandId`; an order has only a `deviceId`, which is looked up among
      // the removed devices and otherwise gives an empty name.
      const device = 'brandId' in row ? row : waters.removed.find(one => one.virtualId === row.deviceId);
      return { deviceCategoryName: device ? WATER_BRANDS[device.brandId] : '' };
    },
    hasRun: ({ status }) => status !== WaterOrderStatus.cancelled,
    sum: 'payment',
    // A `payMode` of 4 is matched as channel 1, and one without a channel, such as 0, as 0.
    isMeant: ({ payMode }, { payList = [] }) => amongIds(payList, CHANNELS[payMode] ?? 0),
    amounts: {
      today: ['orderPaymentToday', '今日订单额'],
      yesterday: ['orderPaymentYesterday', '昨日订单额'],
      thisMonth: ['orderPaymentThisMonth', '本月订单额'],
      lastMonth: ['orderPaymentLastMonth', '上月订单额'],
    },
    tags: ({ payment, runTimes, runDevices, users }) => [
      figure('orderPayment', '订单额', payment),
      figure('runTimes', '订单数', runTimes),
      figure('runDevices', '运行设备', runDevices),
      figure('users', '新增顾客', users),
    ],
    grids(orders) {
      // A refund leaves `payment` on the order, so it has to be subtracted: 30, 20 and 12 fen with
      // the 20 refunded make an income of 42. The refunded water still counts as used.
      const refunded = orders.filter(({ isCashBack }) => isCashBack);
      const sum = (some: KeptWaterOrder[]) => some.reduce((total, { payment }) => total + payment, 0);
      return [
        figure('income', '实际收入', sum(orders) - sum(refunded)),
        figure('waterAmount', '消耗水量', millilitres(orders)),
        figure('manualRefundPayment', '人工退票', sum(refunded)),
        figure('manualRefundNum', '退款订单', refunded.length),
      ];
    },
  });
}
