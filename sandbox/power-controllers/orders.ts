/*
 * Shows the orders of power controllers, lets an operator give back money or coupons, and feeds
 * the shared ledger, feedback and statistics. All of them read the one list in `Controllers`.
 * `orderLists` builds the lists and returns the lookup that the detail, log and compensation
 * routes use. Both compensations run through `giveBack`, which checks the order before it changes
 * anything and ends with a log entry that the log route then shows.
 */
import type { ControlBoxOrder } from '../../src/app/api/control-box.records';
import type { OrderKey } from '../../src/app/api/device-kind.records';
import type { SentCompensation } from '../../src/app/api/washer.records';
import type { Api } from '../api';
import { orderLists } from '../devices/order-lists';
import { AMOUNTS_WITH_TODAY, deviceStatistics } from '../devices/statistics';
import { Ledger } from '../ledger';
import { refuse } from '../refuse';
import { amongIds } from '../rows';
import { Feedback } from '../service-quality/feedback';
import { Customers } from '../tickets/customers';
import type { World } from '../world';
import { ControllerOrderStatus, Controllers, type KeptControllerOrder } from './controllers';

const { running, ended } = ControllerOrderStatus;

/** What customers ordered at power controllers, what an operator gives back, and what all of it brought. */
export function controllerOrders(api: Api, world: World) {
  const controllers = world.the(Controllers);
  const isRunning = ({ status }: KeptControllerOrder) => status === running;
  world.the(Ledger).join(1, () => controllers.orders);
  world.the(Customers).orderers.push(() => controllers.orders.map(({ mobile }) => mobile));
  // Takes the array itself where the others take a function. `addOrder` pushes onto this same
  // array, so it has to stay the one list and not be replaced.
  world.the(Feedback).join(2, controllers.orders, () => '电源控制器');

  /** Orders name appliances in a way of their own. */
  const appliance = ({ deviceTypeId }: KeptControllerOrder) => `hub${deviceTypeId}`;

  const orderOf = orderLists(api, world, 'power_controller', {
    all: () => controllers.orders,
    isRunning,
    rowOf: order => ({ deviceTypeId: appliance(order), expired: order.expired }),
    tabs: { 2: { count: 'refunded', holds: order => !!order.isCashBack } },
    feedback: 2,
  });

  api.post<OrderKey>('order/power_controller/detail', { needs: ['id'] }, ({ id }, call): ControlBoxOrder => {
    // The log has a route of its own and `endsAt` is internal, so both are left out, and the
    // mobile goes out as `userMobile`. The type is overwritten after the spread: 3 becomes `hub3`.
    const { mobile, log: _, endsAt: __, ...order } = orderOf(id, call);
    return {
      ...order,
      userMobile: mobile,
      deviceTypeId: appliance(orderOf(id, call)),
      isShowCashBackBtn: order.payment > 0,
      // Whoever pays with a card has no account for coupons.
      isShowCouponBackBtn: order.createType === 1,
    };
  });

  api.post<OrderKey>(
    'order/power_controller/orderLogList',
    { needs: ['id'] },
    ({ id }, call) => orderOf(id, call).log,
  );

  // Nobody is paid back twice.
  const giveBack = (order: KeptControllerOrder, what: 'isCashBack' | 'isCouponBack', desc: string) => {
    // Running, unpaid and unstarted orders all stop here; only status 50 goes on.
    if (order.status !== ended) refuse('订单未完成，暂不能退款或返券');
    if (order.payFlag === 3) refuse('该订单的支付方式不支持退款和返券');
    // Money and coupon have separate flags, so one order can receive each of them once.
    if (order[what]) refuse(what === 'isCashBack' ? '该订单已退款' : '该订单已返券');
    // `refund` sets the flag itself, after returning any tickets that paid for the order. A coupon
    // needs nothing but its flag.
    if (what === 'isCashBack') controllers.refund(order);
    else order[what] = true;
    order.log.push({ time: Math.floor(world.now() / 1000), desc });
  };
  const needs = ['orderId', 'type', 'orderType', 'category'] as const;

  api.post<SentCompensation>(
    'order/power_controller/compensateMoney',
    { rights: 'powerControllerOrderRefund', needs: [...needs] },
    ({ orderId, type, orderType }, call) => {
      // Type 2 stands for money and type 1 for a coupon, so a request sent to the wrong one of the
      // two routes is refused before the order is looked up.
      if (type !== 2 || orderType !== 1) refuse('参数错误', 1400);
      giveBack(orderOf(orderId, call), 'isCashBack', '商家退款');
    },
  );
  api.post<SentCompensation>(
    'order/power_controller/compensateCoupon',
    { rights: 'powerControllerOrderCompensate', needs: [...needs] },
    ({ orderId, type, orderType }, call) => {
      if (type !== 1 || orderType !== 1) refuse('参数错误', 1400);
      giveBack(orderOf(orderId, call), 'isCouponBack', '商家返券');
    },
  );

  deviceStatistics(api, world, 'power_controller', {
    orders: () => controllers.orders,
    devices: () => controllers.all,
    // Disabled wins over working: a disabled port with an order counts as 3, not 1. A port long
    // unused counts as 0, like an idle one.
    modelOf: device => ({
      deviceCategoryName: '电源控制器',
      subDevice:
        'ports' in device
          ? device.ports.map(({ status, order }, index) => ({
              index: index + 1,
              status: status === 'disable' ? 3 : order ? 1 : 0,
            }))
          : undefined,
    }),
    // Unpaid orders and those not started are left out, as they never gave a port power.
    hasRun: ({ status }) => status === running || status === ended,
    isMeant: ({ deviceTypeId }, { subCategories = [] }) => amongIds(subCategories, deviceTypeId),
    amounts: AMOUNTS_WITH_TODAY,
  });
}
