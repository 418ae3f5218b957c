/*
 * Registers what an operator can do with the orders of washers and boxes: look them up, end them,
 * start a waiting machine, and give back money or a coupon. Most requests get their order through
 * `orderOf`, which `orderLists` returns; closing goes by the device instead. `Washers` holds the
 * orders and machine states that these handlers change in place, and the ledger reads the same
 * orders through `all`. Checks come before changes, so a refused request leaves the order as it
 * was.
 */
import type { OrderKey } from '../../src/app/api/device-kind.records';
import type {
  CloseWasherOrderRequest,
  SentCompensation,
  WasherOrder,
} from '../../src/app/api/washer.records';
import type { Api } from '../api';
import { orderLists } from '../devices/order-lists';
import { Ledger } from '../ledger';
import { refuse } from '../refuse';
import { Ended, type KeptWasherOrder, OrderStatus, WASHER_TYPES, Washers } from './washers';
import type { World } from '../world';

/** What customers ordered at washers, and what an operator does about it. */
export function washerOrders(api: Api, world: World) {
  const washers = world.the(Washers);
  // Covers 20 to 49, so orders that still wait for their machine count as running. A fault (60)
  // does not, though `currentOrder` still returns such an order.
  const isRunning = ({ status }: KeptWasherOrder) => status >= 20 && status < OrderStatus.ended;
  const all = () => [...washers.orders, ...washers.boxOrders];
  world.the(Ledger).join(1, all);

  const orderOf = orderLists(api, world, 'washer', {
    all,
    isRunning,
    rowOf: ({ deviceTypeId, expired }) => ({ deviceTypeId, expired }),
    tabs: {
      1: { count: 'running', holds: isRunning },
      2: { count: 'refunded', holds: order => !!order.isCashBack },
      3: { count: 'expired', holds: order => order.expired },
      5: { count: 'refundedCoupon', holds: order => !!order.isCouponBack },
    },
    feedback: 1,
    // A type of 0 is a box.
    isMeant: ({ deviceTypeId }, { isBox }) => !deviceTypeId === !!isBox,
  });

  api.post<OrderKey>('order/washer/detail', { needs: ['id'] }, ({ id }, call): WasherOrder =>
    orderOf(id, call),
  );

  api.post<OrderKey>('order/washer/orderLogList', { needs: ['id'] }, ({ id }, call) => orderOf(id, call).log);

  // Whatever runs on the washer ends, whoever's order it is.
  api.post<CloseWasherOrderRequest>(
    'order/washer/close',
    { rights: 'washerOrderStop', needs: ['cmdType', 'deviceId'] },
    ({ deviceId }, call) => {
      const washer = washers.named('virtualId', deviceId, call);
      if (washer.offlineSince) refuse('设备离线，指令下发失败');
      // `currentOrder` also returns waiting and faulted orders, so those can be closed too.
      if (!washers.currentOrder(washer)) refuse('设备没有进行中的订单');
      washers.stop(washer, Ended.byOperator);
    },
  );

  api.post<OrderKey>(
    'order/washer/startDevice',
    { rights: 'washerOrderStartDevice', needs: ['id'] },
    ({ id }, call) => {
      const order = orderOf(id, call);
      if (order.status < 20 || order.status > 39) refuse('该订单无法启动设备');
      const washer = washers.named('virtualId', order.deviceId, call);
      if (washer.offlineSince) refuse('设备离线，启动失败');
      // Compares the very object: only the washer's latest order can start it, not an older one
      // that still waits.
      if (washers.currentOrder(washer) !== order) refuse('设备正在为其他订单服务');
      const { programs } = WASHER_TYPES[washer.deviceTypeId];
      const program = programs.find(({ name }) => name === order.deviceWashModel) ?? programs[0];
      order.status = 21;
      world.later(5000, () => {
        // The order may have changed during the five seconds. If it was closed, its status is 50
        // and the washer must stay off. If start was sent twice, the first timer sets 40 and the
        // second stops here.
        if (order.status !== 21) return;
        order.status = OrderStatus.running;
        order.log.push({
          time: Math.floor(world.now() / 1000),
          desc: `商家远程启动成功，开始${program.name}`,
        });
        washers.work(washer, program.minutes);
      });
    },
  );

  // Nobody is paid back twice.
  const giveBack = (order: KeptWasherOrder, what: 'isCashBack' | 'isCouponBack', desc: string) => {
    // `end` sets `isHistoryOrder`, so running orders stop here, and so do seeded unpaid ones,
    // whose flag is cleared again.
    if (!order.isHistoryOrder) refuse('订单未完成，暂不能退款或返券');
    if (order.payFlag === 3) refuse('该订单的支付方式不支持退款和返券');
    if (order[what]) refuse(what === 'isCashBack' ? '该订单已退款' : '该订单已返券');
    order[what] = true;
    order.log.push({ time: Math.floor(world.now() / 1000), desc });
  };

  api.post<SentCompensation>(
    'manager/compensateMoney',
    { rights: 'washerOrderRefund', needs: ['orderId', 'type', 'managerId'] },
    ({ orderId, type, orderType }, call) => {
      // `orderType` is not among the needed fields, but leaving it out is refused here as well,
      // since undefined is not 0.
      if (type !== 2 || orderType !== 0) refuse('参数错误', 1400);
      giveBack(orderOf(orderId, call), 'isCashBack', '商家退款');
    },
  );

  api.post<SentCompensation>(
    'manager/compensateCoupon',
    { rights: 'washerOrderCompensate', needs: ['orderId', 'type', 'managerId'] },
    ({ orderId, type, orderType }, call) => {
      if (type !== 1 || orderType !== 0) refuse('参数错误', 1400);
      const order = orderOf(orderId, call);
      if (order.couponPrice) refuse('用优惠券支付的订单不能返券');
      giveBack(order, 'isCouponBack', '商家返券');
    },
  );
}
