import type { WasherOrderList } from '@api/washer.records';
import type { OrderTab } from './order-list';

/** The kinds of orders that washers and boxes are asked for. */
export const washerOrderTabs: OrderTab<WasherOrderList>[] = [
  { name: '进行中', queryType: 1, count: page => page.running },
  { name: '人工退款', queryType: 2, count: page => page.refunded },
  { name: '严重超时', queryType: 3, count: page => page.expired },
  { name: '返券订单数', queryType: 5, count: page => page.refundedCoupon },
];
