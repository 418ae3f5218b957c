/*
 * Runs `canStart` and `canSetIdle` over the statuses at the edges of their ranges, once as a
 * string, and compares both answers together.
 */
import type { WasherOrder } from '@api/washer.records';
import { canSetIdle, canStart } from './order-rules';

describe('what can be done about an order', () => {
  it.each([
    [20, true, false],
    ['21', true, true],
    [24, true, false],
    [27, true, true],
    [39, true, false],
    [40, false, false],
  ])('with status %s: start %s, set idle %s', (status, start, idle) => {
    const order = { status } as WasherOrder;
    expect([canStart(order), canSetIdle(order)]).toEqual([start, idle]);
  });
});
