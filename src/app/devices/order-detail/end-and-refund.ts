/*
 * Builds the two commands with `orderCommand`, which asks first, then sends and leaves the page.
 * Call it where `inject` works, as `orderCommand` injects its services at once.
 */
import type { DeviceKindRecords, OrderKey } from '@api/device-kind.records';
import type { WaterAndShowerService } from '@api/device-kind.service';
import type { Latest } from '@ui/flow/latest';
import { orderCommand } from './order-command';

const REFUNDED = 2;

/** Ends the water order of a detail page before its time, or refunds it, and goes back. */
export function endAndRefund<Query, Order extends OrderKey & { payFlag?: number }>(
  details: Latest<Query, Order>,
  client: WaterAndShowerService<DeviceKindRecords>,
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
          // Reached only while `payFlag` isn't 2; otherwise the plan is false and no question
          // comes. An order without the flag can be refunded.
          send: () => client.refundOrder({ id }),
          success: '订单退款成功',
        },
    ),
  };
}
