/*
 * Serves the detail, the closing and the refund of a water order from the array that `Waters`
 * keeps, and lends that array to the ledger, the feedback and the shared order list. Each request
 * finds its order with the lookup that `orderLists` returns; closing and refunding test its state
 * before `Waters` changes it.
 */
import type { OrderKey } from '../../src/app/api/device-kind.records';
import type { WaterOrder } from '../../src/app/api/water.records';
import type { Api } from '../api';
import { orderLists } from '../devices/order-lists';
import { Ledger } from '../ledger';
import { refuse } from '../refuse';
import { Feedback } from '../service-quality/feedback';
import { Customers } from '../tickets/customers';
import type { World } from '../world';
import { type KeptWaterOrder, WATER_BRANDS, WaterOrderStatus, Waters } from './waters';

/** What customers drew, and what an operator does about it. */
export function waterOrders(api: Api, world: World) {
  const waters = world.the(Waters);
  // Drawing (20) lies below done (50); the other ends, 53, 61 and 64, lie above it.
  const isRunning = ({ status }: KeptWaterOrder) => status < WaterOrderStatus.done;
  world.the(Ledger).join(6, () => waters.orders);
  world.the(Customers).orderers.push(() => waters.orders.map(({ mobile }) => mobile));

  const brands = new Map(waters.all.map(({ virtualId, brandId }) => [virtualId, WATER_BRANDS[brandId]]));
  world.the(Feedback).join(3, waters.orders, order => brands.get(order.deviceId) ?? '饮水机');

  const orderOf = orderLists(api, world, 'water', {
    all: () => waters.orders,
    isRunning,
    rowOf: ({ expired }) => ({ expired }),
    tabs: {
      1: { count: 'running', holds: isRunning },
      2: { count: 'refunded', holds: order => !!order.isCashBack },
      3: { count: 'expired', holds: order => order.expired },
      4: { count: 'faceOrder', holds: order => order.orderType === 9 },
    },
    feedback: 3,
  });

  api.post<OrderKey>('order/water/detail', { needs: ['id'] }, ({ id }, call): WaterOrder => {
    const order = orderOf(id, call);
    // The text goes into a copy: the kept order needs its number for `isRunning`.
    return { ...order, status: String(order.status) };
  });

  api.post<OrderKey>('order/water/close', { needs: ['id'] }, ({ id }, call) => {
    const order = orderOf(id, call);
    // `endEarly` sets the payment to 0, which would wipe out what a finished order earned.
    if (!isRunning(order)) refuse('订单已结束');
    waters.endEarly(order);
  });

  api.post<OrderKey>('order/water/refund', { rights: 'waterOrderRefund', needs: ['id'] }, ({ id }, call) => {
    const order = orderOf(id, call);
    // `refund` keeps the ticket payment on record, so a second pass would pay it back twice.
    if (order.payFlag !== 1) refuse(order.payFlag === 2 ? '该订单已退款' : '该订单未支付');
    waters.refund(order);
  });
}
