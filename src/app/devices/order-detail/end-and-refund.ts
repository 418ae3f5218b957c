import type { OrderKey } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import type { Latest } from '@ui/flow/latest';
import { orderCommand } from './order-command';

/** The calls; the clients of showers and of drinking water have them. */
interface WaterOrders {
  closeOrder(order: OrderKey): Reply;
  refundOrder(order: OrderKey): Reply;
}

const REFUNDED = 2;

/** Ends the water order of a detail page before its time, or refunds it, and goes back. */
export function endAndRefund<Query, Order extends OrderKey & { payFlag?: number }>(
  details: Latest<Query, Order>,
  client: WaterOrders,
) {
  return {
    end: orderCommand(details, ({ id }: Order) => ({
      header: '谨慎操作',
      question: '提前结束，可以立即结束订单，但由于无法接收流量/时长信号上报，该订单将会免费结束。',
      send: () => client.closeOrder({ id }),
      success: '订单结束成功',
    })),
    refund: orderCommand(
      details,
      ({ id, payFlag }: Order) =>
        payFlag !== REFUNDED && {
          question: '是否退款？',
          send: () => client.refundOrder({ id }),
          success: '订单退款成功',
        },
    ),
  };
}
