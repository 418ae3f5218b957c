/*
 * Registers the statistics of washers and boxes, and a report on faults. `deviceStatistics` is
 * told where orders and devices come from, and hands back `ordersIn`, which the fault report uses
 * to select its orders. Both count runs by the same rule, `hasRun`, so their figures rest on the
 * same orders.
 */
import { nameOfDeviceType } from '../../src/app/api/washer.constants';
import type { WasherFaultQuery, WasherFaults } from '../../src/app/api/washer.records';
import type { Api } from '../api';
import { AMOUNTS_WITH_TODAY, deviceStatistics, USUAL_AMOUNTS } from '../devices/statistics';
import { amongIds } from '../rows';
import { type KeptWasherOrder, OrderStatus, Washers } from './washers';
import type { World } from '../world';

/** What washers earned and how they failed. */
export function washerStatistics(api: Api, world: World) {
  const washers = world.the(Washers);
  const ordersIn = deviceStatistics(api, world, 'washer', {
    orders: () => [...washers.orders, ...washers.boxOrders],
    devices: ({ deviceType }) => (deviceType === 'washing_box' ? washers.boxes : washers.all),
    modelOf: ({ deviceTypeId }) => ({ deviceCategoryName: nameOfDeviceType(deviceTypeId) }),
    hasRun,
    amounts: ({ deviceType }) => (deviceType === 'washing_box' ? AMOUNTS_WITH_TODAY : USUAL_AMOUNTS),
    // A type of 0 is a box.
    isMeant: (order, { deviceType }) => deviceType === (order.deviceTypeId ? 'washer' : 'washing_box'),
  });

  api.post<WasherFaultQuery>(
    'statistics/washer/fault',
    { needs: ['serviceSubjectIds', 'storeIds', 'subCategories'] },
    ({ subCategories, errorCode, ...query }, { operator }): WasherFaults => {
      const orders = ordersIn(query, operator).filter(
        order => hasRun(order) && amongIds(subCategories, order.deviceTypeId),
      );
      // Without an `errorCode` every order with a fault counts; with one, only that code does. The
      // runs in `orders` are not narrowed by it.
      const faulty = orders.filter(order => order.errorCode && (!errorCode || order.errorCode === errorCode));
      const totalErrorMap: Record<string, number> = {};
      for (const { errorCode: code } of faulty) totalErrorMap[code!] = (totalErrorMap[code!] ?? 0) + 1;

      const devices = [...new Set(faulty.map(({ deviceId }) => deviceId))].map(deviceId => {
        const errors = faulty.filter(order => order.deviceId === deviceId);
        // At least 1, because the device's faulty orders are themselves among `orders`; the
        // division below is never by zero. Three faults in 40 runs give a ratio of 0.075.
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
      // The totals also include runs of devices that never failed, while `devices` lists only
      // those with a fault, the highest ratio first, or is null when there are none.
      return {
        totalRuns: orders.length,
        totalError: faulty.length,
        totalErrorMap,
        devices: devices.length ? devices.sort((one, other) => other.errorRatio - one.errorRatio) : null,
      };
    },
  );
}

/**
 * Lets 40, 50 and 60 through. Waiting orders (20, 21) fall below the limit, and unpaid ones (51)
 * need the second test because they lie above it.
 */
const hasRun = ({ status }: KeptWasherOrder) =>
  status >= OrderStatus.running && status !== OrderStatus.unpaid;
