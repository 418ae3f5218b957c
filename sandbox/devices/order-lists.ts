import dayjs from 'dayjs';
import type {
  DeviceKind,
  ListedOrder,
  OrderCount,
  OrderCountQuery,
  OrderKey,
  OrderQuery,
} from '../../src/app/api/device-kind.records';
import type { Api, Call } from '../api';
import { Waiting } from '../home/home';
import type { Sale } from '../ledger';
import { Places } from '../stores/places';
import { refuse } from '../refuse';
import { amongIds, oneOf, pageOf } from '../rows';
import type { World } from '../world';

/** What the orders of all kinds have in common. Each kind keeps what its detail shows besides. */
export interface KeptOrder extends Sale {
  id: number;
  orderNo: string;
  storeId: number;
  storeName: string;
  serviceSubjectId: number;
  serviceSubjectName: string;
  /** The device's virtual id. */
  deviceId: string;
  deviceNo: string;
  deviceIsRemoved?: boolean | number;
  mobile: string;
  status: number;
}

interface Listing<Order, Row> {
  /** Oldest first. */
  all: () => readonly Order[];
  isRunning: (order: Order) => boolean;
  /** What a row shows that not every kind shows. */
  rowOf?: (order: Order) => Row;
  /** What each tab holds, by the `queryType` that it sends, and the field that counts it. Without tabs the rows come alone. */
  tabs?: Record<number, { count: string; holds: (order: Order) => boolean }>;
  /** The category of this kind's complaints. */
  feedback: number;
  /** Which orders a request means that says more than all kinds say, such as `isBox`. */
  isMeant?: (order: Order, query: Pick<OrderQuery, 'isBox'>) => boolean;
}

/**
 * Answers what is alike for the orders of every kind: the list under its filters and tabs, and the counters of the
 * area's home. A kind calls it with its orders, as `washers/orders.ts` does, and joins the ledger with them.
 * Gives back the order that a request names, when its sender may see it: details, ends and refunds begin with it.
 */
export function orderLists<Order extends KeptOrder, Row extends object = object>(
  api: Api,
  world: World,
  kind: DeviceKind,
  { all, isRunning, rowOf, tabs, feedback, isMeant = () => true }: Listing<Order, Row>,
) {
  const seenBy = ({ operator }: Call) => {
    const stores = world.the(Places).storeIdsFor(operator);
    return all().filter(({ storeId }) => stores.has(storeId));
  };

  api.post<OrderQuery>(
    `order/${kind}/list`,
    { needs: ['startTime', 'endTime', 'limit', ...(tabs ? (['queryType'] as const) : [])] },
    (query, call) => {
      const { userMobile, serviceSubjectId: subjects, storeId: stores, startTime, endTime } = query;
      // Some lists say what they look for, and "_".
      const text = userMobile.replace(/^(mobileDeviceIdOrderId|serialNumber)_/, '');
      const found = seenBy(call).filter(
        order =>
          isMeant(order, query) &&
          order.createAt * 1000 >= startTime &&
          order.createAt * 1000 <= endTime &&
          amongIds(subjects, order.serviceSubjectId) &&
          amongIds(stores, order.storeId) &&
          (!text || [order.mobile, order.deviceId, order.orderNo].includes(text)),
      );
      const rows = (orders: Order[]) =>
        pageOf(orders.reverse(), query).map(order => ({ ...listed(order), ...rowOf?.(order) }));
      if (!tabs) return rows(found);

      const type = query.queryType!;
      const holds = type === -1 ? () => true : (tabs[type]?.holds ?? refuse('未知的订单类型', 1400));
      const counts = Object.values(tabs).map(tab => [tab.count, found.filter(tab.holds).length]);
      const page = rows(found.filter(holds));
      return { orderList: page.length ? page : null, ...Object.fromEntries(counts) };
    },
  );

  api.post<OrderCountQuery>(
    `order/${kind}/all/count`,
    { needs: ['serviceSubjectId'] },
    (query, call): OrderCount[] => {
      const orders = seenBy(call).filter(
        order => isMeant(order, query) && amongIds(query.serviceSubjectId, order.serviceSubjectId),
      );
      const midnight = dayjs(world.now()).startOf('day').unix();
      const today = orders.filter(order => order.createAt >= midnight);
      return [
        { text: '今日订单', value: today.length },
        { text: '进行中订单', value: orders.filter(isRunning).length },
        { text: '今日退款单', value: today.filter(({ isCashBack }) => isCashBack).length },
        // Nobody complains about boxes.
        ...(query.isBox
          ? []
          : [{ text: '问题反馈', value: world.the(Waiting).complaints(call.operator, feedback) }]),
      ];
    },
  );

  return (id: OrderKey['id'], call: Call): Order => oneOf(seenBy(call), 'id', id, '订单');
}

function listed(order: KeptOrder): ListedOrder {
  const { id, storeName, serviceSubjectName, deviceNo, payment, mobile, status, createAt } = order;
  return {
    id,
    storeName,
    serviceSubjectName,
    deviceNo,
    payPrice: payment,
    userMobile: mobile,
    status,
    createAt,
  };
}
