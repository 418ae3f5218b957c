/*
 * Shows launcher orders to the ledger, the feedback and the operator, and records a coupon given
 * back. The orders are not made here: `Launchers` derives them from washer orders and carries the
 * washing's status over whenever it is read. Details and logs are put together from the order and
 * its washing on each request and stored nowhere; only the refund changes an order.
 */
import type { OrderKey, OrderLogEntry } from '../../src/app/api/device-kind.records';
import type { LauncherOrder, RefundLauncherCouponRequest } from '../../src/app/api/launcher.records';
import type { Api } from '../api';
import { orderLists } from '../devices/order-lists';
import { Ledger } from '../ledger';
import { refuse } from '../refuse';
import { Feedback } from '../service-quality/feedback';
import { OrderStatus } from '../washers/washers';
import type { World } from '../world';
import { type KeptLauncherOrder, Launchers } from './launchers';

const COUPONS = { 1: '洗衣液+除菌液券', 2: '洗衣液券', 3: '除菌液券' };

/** What customers added to their washing, and the coupons that an operator gives back for it. */
export function launcherOrders(api: Api, world: World) {
  const launchers = world.the(Launchers);
  world.the(Ledger).join(5, () => launchers.orders);
  // Hands over the array itself, where the ledger gets a function. `Launchers` must therefore go
  // on appending to this one array and never replace it, or later orders would be missing from it.
  world.the(Feedback).join(7, launchers.orders, () => '投放器');

  const orderOf = orderLists(api, world, 'washing_partner', {
    all: () => launchers.orders,
    isRunning: ({ status }) => status >= 20 && status < OrderStatus.ended,
    feedback: 7,
  });

  api.post<OrderKey>('order/washing_partner/detail', { needs: ['id'] }, ({ id }, call) =>
    detailOf(orderOf(id, call)),
  );

  api.post<OrderKey>('order/washing_partner/orderLogList', { needs: ['id'] }, ({ id }, call) =>
    logOf(orderOf(id, call)),
  );

  api.post<RefundLauncherCouponRequest>(
    'order/washing_partner/franchiseePlate/refundCoupon',
    { rights: 'washingPartnerOrderCompensate', needs: ['id', 'refundType'] },
    ({ id, refundType }, call) => {
      const order = orderOf(id, call);
      if (order.payFlag !== 1) refuse('该订单已返券');
      // Changes the stored order, so the check above refuses a second refund. With `refundType` 2
      // the name becomes 已返洗衣液券. The payment and the coupon amount stay as they were.
      Object.assign(order, { payFlag: 2, isCouponBack: true, refundName: `已返${COUPONS[refundType]}` });
    },
  );
}

/**
 * The launcher order's own number goes out as `wpOrderNo`, and `orderNo` is that of the washing.
 * The device's end is reckoned as 90 seconds after the start, even while the washing still runs.
 */
function detailOf(order: KeptLauncherOrder): LauncherOrder {
  const { washing } = order;
  const { id, status, storeName, serviceSubjectName, couponAmount, payment, payFlag } = order;
  const { refundName, shareRatio, errCode } = order;
  return {
    ...{ id, status, storeName, serviceSubjectName, couponAmount, payment, payFlag },
    ...{ refundName, shareRatio, errCode },
    ...order.doses,
    wpOrderNo: order.orderNo,
    orderNo: washing.orderNo,
    userMobile: order.mobile,
    createType: washing.createType,
    orderType: washing.createType === 1 ? 1 : 2,
    deviceTypeId: washing.deviceTypeId,
    deviceNo: washing.deviceNo,
    payTypeName: washing.payTypeName,
    startTime: order.createAt,
    deviceEndTime: order.createAt + 90,
    washEndTime: washing.endTime,
    finishType: washing.finishType,
  };
}

/**
 * Times are reckoned from the order's start, in seconds. An order at 1000 with detergent alone
 * gives entries at 1000 and 1040, and a last one once the washing has an end time. Liquids with
 * amount 0 are left out.
 */
function logOf({ createAt, doses, washing }: KeptLauncherOrder): OrderLogEntry[] {
  const { detergentAmount, disinfectantAmount } = doses;
  return [
    { time: createAt, desc: '收到投放指令' },
    ...(detergentAmount ? [{ time: createAt + 40, desc: `已投放洗衣液${detergentAmount}ml` }] : []),
    ...(disinfectantAmount ? [{ time: createAt + 85, desc: `已投放除菌液${disinfectantAmount}ml` }] : []),
    ...(washing.endTime ? [{ time: washing.endTime, desc: '洗衣结束' }] : []),
  ];
}
