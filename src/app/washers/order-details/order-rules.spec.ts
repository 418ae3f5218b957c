import type { WasherOrder } from '@api/washer.records';
import { canSetIdle, canStart } from './order-rules';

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
});
