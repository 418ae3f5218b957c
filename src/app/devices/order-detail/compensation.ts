import { inject } from '@angular/core';
import type { Fen } from '@api/values';
import type { CompensationRequest } from '@api/washer.records';
import type { Reply } from '@core/request.service';
import { UserInfoService } from '@core/user-info.service';
import type { Latest } from '@ui/flow/latest';
import { orderCommand } from './order-command';

/** What an order tells of its payment. */
export interface PaidOrder {
  isCashBack?: boolean;
  isCouponBack?: boolean;
  payFlag?: number;
  couponPrice?: Fen;
}

const NOT_REFUNDABLE = 3;

export function canRefund({ isCashBack, payFlag }: PaidOrder) {
  return !isCashBack && payFlag !== NOT_REFUNDABLE;
}

/** Whoever paid a washer with a coupon gets none back. */
export function canGiveCoupon({ isCouponBack, payFlag, couponPrice = 0 }: PaidOrder) {
  return !isCouponBack && payFlag !== NOT_REFUNDABLE && !(couponPrice > 0);
}

/** The calls; the clients of washers, boxes and power controllers have them. */
interface CompensatedOrders {
  compensateMoney(order: CompensationRequest): Reply;
  compensateCoupon(order: CompensationRequest): Reply;
}

/**
 * Refunds the customer, in money or with a coupon, for the order of a detail page, and goes back. The buttons stay with the
 * page: who sees them, and when, differs. They look dead where `canRefund` or `canGiveCoupon` says no.
 */
export function compensation<Query, Order extends PaidOrder & { id: number }>(
  details: Latest<Query, Order>,
  client: CompensatedOrders,
) {
  const userInfo = inject(UserInfoService);
  const request = ({ id }: Order): CompensationRequest => ({
    orderId: id,
    managerId: userInfo.getUserInfo()?.managerId,
  });

  return {
    refund: orderCommand(
      details,
      (order: Order) =>
        canRefund(order) && {
          question: '是否退款？',
          busy: '退款中...',
          send: () => client.compensateMoney(request(order)),
          success: '订单退款成功',
        },
    ),
    giveCoupon: orderCommand(
      details,
      (order: Order) =>
        canGiveCoupon(order) && {
          question: '是否返券？',
          busy: '返券中...',
          send: () => client.compensateCoupon(request(order)),
          success: '订单退券成功！',
        },
    ),
  };
}
