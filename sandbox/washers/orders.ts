import dayjs from 'dayjs';
import type {
  OrderCount,
  OrderCountQuery,
  OrderKey,
  OrderQuery,
} from '../../src/app/api/device-kind.records';
import type {
  CloseWasherOrderRequest,
  ListedWasherOrder,
  WasherCompensation,
  WasherOrder,
  WasherOrderList,
} from '../../src/app/api/washer.records';
import type { Api, Call } from '../api';
import { Waiting } from '../home/home';
import { Ledger } from '../ledger';
import { refuse } from '../refuse';
import { amongIds, oneOf, pageOf } from '../rows';
import { Ended, type KeptWasherOrder, OrderStatus, WASHER_TYPES, Washers } from './washers';
import type { World } from '../world';

const isRunning = ({ status }: KeptWasherOrder) => status >= 20 && status < OrderStatus.ended;

/** What each tab of the order list holds, by the `queryType` that it sends. */
const TABS: Record<number, (order: KeptWasherOrder) => boolean> = {
  [-1]: () => true,
  1: isRunning,
  2: order => !!order.isCashBack,
  3: order => order.expired,
  5: order => !!order.isCouponBack,
};

/** What customers ordered at washers, and what an operator does about it. */
export function washerOrders(api: Api, world: World) {
  const washers = world.the(Washers);
  world.the(Ledger).join(1, () => washers.orders);

  const orderOf = (id: unknown, { operator }: Call) =>
    oneOf(washers.ordersSeenBy(operator), 'id', id, '订单');

  api.post<OrderQuery>(
    'order/washer/list',
    { needs: ['startTime', 'endTime', 'limit', 'queryType'] },
    (query, { operator }): WasherOrderList => {
      const { userMobile: text, serviceSubjectId: subjects, storeId: stores, startTime, endTime } = query;
      const found = washers.ordersSeenBy(operator).filter(
        order =>
          // Boxes have orders of their own.
          !query.isBox &&
          order.createAt * 1000 >= startTime &&
          order.createAt * 1000 <= endTime &&
          amongIds(subjects, order.serviceSubjectId) &&
          amongIds(stores, order.storeId) &&
          (!text || [order.mobile, order.deviceId, order.orderNo].includes(text)),
      );
      const tab = TABS[query.queryType!] ?? refuse('未知的订单类型', 1400);
      const count = (type: number) => found.filter(TABS[type]).length;
      const page = pageOf(found.filter(tab).reverse(), query);
      return {
        orderList: page.length ? page.map(listed) : null,
        running: count(1),
        refunded: count(2),
        expired: count(3),
        refundedCoupon: count(5),
      };
    },
  );

  api.post<OrderCountQuery>(
    'order/washer/all/count',
    { needs: ['serviceSubjectId'] },
    ({ serviceSubjectId: subjects }, { operator }): OrderCount[] => {
      const orders = washers
        .ordersSeenBy(operator)
        .filter(order => amongIds(subjects, order.serviceSubjectId));
      const midnight = dayjs(world.now()).startOf('day').unix();
      const today = orders.filter(order => order.createAt >= midnight);
      return [
        { text: '今日订单', value: today.length },
        { text: '进行中订单', value: orders.filter(isRunning).length },
        { text: '今日退款单', value: today.filter(TABS[2]).length },
        { text: '问题反馈', value: world.the(Waiting).complaints(operator, 1) },
      ];
    },
  );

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
      if (washers.currentOrder(washer) !== order) refuse('设备正在为其他订单服务');
      const { programs } = WASHER_TYPES[washer.deviceTypeId];
      const program = programs.find(({ name }) => name === order.deviceWashModel) ?? programs[0];
      order.status = 21;
      world.later(5000, () => {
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
    if (!order.isHistoryOrder) refuse('订单未完成，暂不能退款或返券');
    if (order.payFlag === 3) refuse('该订单的支付方式不支持退款和返券');
    if (order[what]) refuse(what === 'isCashBack' ? '该订单已退款' : '该订单已返券');
    order[what] = true;
    order.log.push({ time: Math.floor(world.now() / 1000), desc });
  };

  api.post<WasherCompensation<2>>(
    'manager/compensateMoney',
    { rights: 'washerOrderRefund', needs: ['orderId', 'type', 'managerId'] },
    ({ orderId, type, orderType }, call) => {
      if (type !== 2 || orderType !== 0) refuse('参数错误', 1400);
      giveBack(orderOf(orderId, call), 'isCashBack', '商家退款');
    },
  );

  api.post<WasherCompensation<1>>(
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

function listed(order: KeptWasherOrder): ListedWasherOrder {
  const { id, storeName, serviceSubjectName, deviceNo, deviceTypeId, status, createAt, expired } = order;
  return {
    id,
    storeName,
    serviceSubjectName,
    deviceNo,
    deviceTypeId,
    payPrice: order.payment,
    userMobile: order.mobile,
    status,
    createAt,
    expired,
  };
}
