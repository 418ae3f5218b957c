import type { WasherOrder } from '@api/washer.records';
import { canSetIdle, canStart, hasStarted } from './order-rules';

const order = (fields: Partial<WasherOrder>) => fields as WasherOrder;

describe('what can be done about an order', () => {
  it.each([
    [20, true, false, false],
    ['21', true, true, true],
    [24, true, false, false],
    [27, true, true, true],
    [39, true, false, false],
    [40, false, false, true],
    [50, false, false, false],
    [70, false, false, false],
  ])('with status %s: start %s, set idle %s; has started %s', (status, start, idle, started) => {
    const it = order({ status: status as number });
    expect([canStart(it), canSetIdle(it), hasStarted(it)]).toEqual([start, idle, started]);
  });
});
