import type { WasherOrder } from '@api/washer.records';
import { canGiveCoupon, canRefund, canSetIdle, canStart } from './order-rules';

const order = (fields: Partial<WasherOrder>) => fields as WasherOrder;

describe('what can be done about an order', () => {
  it.each([
    [20, true, false],
    ['21', true, true],
    [24, true, false],
    [27, true, true],
    [39, true, false],
    [40, false, false],
    [50, false, false],
  ])('with status %s: start %s, set idle %s', (status, start, idle) => {
    const it = order({ status: status as number });
    expect([canStart(it), canSetIdle(it)]).toEqual([start, idle]);
  });

  it.each([
    ['paid', {}, true, true],
    ['refunded', { isCashBack: true }, false, true],
    ['compensated', { isCouponBack: true }, true, false],
    ['paid partly with a coupon', { couponPrice: 1 }, true, false],
    ['paid in a way that gives nothing back', { payFlag: 3 }, false, false],
  ])('%s', (_, fields, refund, coupon) => {
    expect([canRefund(order(fields)), canGiveCoupon(order(fields))]).toEqual([refund, coupon]);
  });
});
