/*
 * Registers launchers with the shared device statistics under the type 'washing_partner', with
 * income and order counts split by liquid. `byLiquid` does the split and serves twice: `tags`
 * turns its sums into labelled figures, and `more` takes the function itself. Orders and devices
 * are handed over as functions, so each call reads them from `Launchers` again.
 */
import type { Api } from '../api';
import { AMOUNTS_WITH_TODAY, deviceStatistics, figure } from '../devices/statistics';
import type { World } from '../world';
import { type KeptLauncherOrder, Launchers } from './launchers';

/** What launchers earned with each liquid. */
export function launcherStatistics(api: Api, world: World) {
  const launchers = world.the(Launchers);

  deviceStatistics(api, world, 'washing_partner', {
    orders: () => launchers.orders,
    devices: () => launchers.all,
    modelOf: () => ({ deviceCategoryName: '投放器' }),
    hasRun: () => true,
    isMeant: (_, { deviceType }) => deviceType === 'washing_partner',
    amounts: AMOUNTS_WITH_TODAY,
    tags: ({ income, users }, orders) => {
      const { detergentIncome, disinfectantIncome, detergentRunTimes, disinfectantRunTimes } =
        byLiquid(orders);
      return [
        figure('income', '实际收入', income),
        figure('detergentIncome', '洗衣液收入', detergentIncome),
        figure('disinfectantIncome', '除菌液收入', disinfectantIncome),
        figure('users', '新增顾客', users),
        figure('detergentRunTimes', '洗衣液订单', detergentRunTimes),
        figure('disinfectantRunTimes', '除菌液订单', disinfectantRunTimes),
      ];
    },
    more: byLiquid,
  });
}

/** A coupon pays for detergent. */
function byLiquid(orders: KeptLauncherOrder[]) {
  const sum = (amount: (order: KeptLauncherOrder) => number) =>
    orders.reduce((total, order) => total + amount(order), 0);
  // An order with both liquids adds to both counts, so they can exceed the number of orders. With
  // detergent 300, disinfectant 200 and a coupon of 100, it adds 200 to each income.
  return {
    detergentIncome: sum(({ doses, couponAmount }) => (doses.detergentPrice ?? 0) - couponAmount),
    disinfectantIncome: sum(({ doses }) => doses.disinfectantPrice ?? 0),
    detergentRunTimes: orders.filter(({ doses }) => doses.detergentAmount).length,
    disinfectantRunTimes: orders.filter(({ doses }) => doses.disinfectantAmount).length,
  };
}
