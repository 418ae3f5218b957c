import type { OrderKey } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import type { Latest } from '@ui/flow/latest';
import { orderCommand } from './order-command';

/** The calls; the clients of showers and of drinking water have them. */
interface WaterOrders {
  closeOrder(order: OrderKey): Reply;
  refundOrder(order: OrderKey): Reply;
}

/** From this status on an order is over, however it ended. */
const OVER = 50;
const isOver = ({ status }: { status: number | string }) => Number(status) >= OVER;

interface Rules<Order> {
  canEnd: (order: Order) => boolean;
  canRefund: (order: Order) => boolean;
}

/** Ends the water order of a detail page before its time, or gives the customer his money back, and goes back. */
export function endAndRefund<Query, Order extends OrderKey & { status: number | string }>(
  details: Latest<Query, Order>,
  client: WaterOrders,
  { canEnd, canRefund }: Rules<Order>,
) {
  return {
    end: orderCommand(details, order => ({
      header: '谨慎操作',
      question: '提前结束，可以立即结束订单，但由于无法接收流量/时长信号上报，该订单将会免费结束。',
      busy: '提前结束中...',
      // One that took too long keeps that mark when it is over: what he wants to end is the running order.
      still: now => canEnd(now) && (isOver(order) || !isOver(now)),
      otherwise: '订单已结束',
      send: ({ id }) => client.closeOrder({ id }),
      success: '订单结束成功',
    })),
    refund: orderCommand(details, () => ({
      question: '是否退款？',
      isMoney: true,
      busy: '退款中...',
      still: canRefund,
      otherwise: '订单已退款',
      send: ({ id }) => client.refundOrder({ id }),
      success: '订单退款成功',
    })),
  };
}
