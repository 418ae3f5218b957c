/*
 * Tries both rules on each order, since a refund given doesn't rule out a coupon, nor the other
 * way round.
 */
import { canGiveCoupon, canRefund } from './compensation';

describe('what a customer can get back for an order', () => {
  // Absent fields block nothing, so `{}` gets both.
  it.each([
    ['paid', {}, true, true],
    ['refunded', { isCashBack: true }, false, true],
    ['compensated', { isCouponBack: true }, true, false],
    ['paid partly with a coupon', { couponPrice: 1 }, true, false],
    ['paid in a way that gives nothing back', { payFlag: 3 }, false, false],
  ])('%s', (_, fields, refund, coupon) => {
    expect([canRefund(fields), canGiveCoupon(fields)]).toEqual([refund, coupon]);
  });
});
