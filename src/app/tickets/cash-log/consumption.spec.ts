/*
 * Runs the consumption list against a fake service that holds thirteen orders on each side of the
 * boundary. The clock stands at 20 May 2026, which puts the boundary at the start of 1 February.
 * Each test loads a span of days, steps through the pages and compares what is drawn, what is
 * offered and which requests went out.
 */
import { Injector, runInInjectionContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { TicketConsumption, TicketConsumptionQuery } from '@api/ticket.records';
import { of, throwError } from 'rxjs';
import { Consumption } from './consumption';

/**
 * Noon in local time, well away from the edges of the day.
 */
const at = (day: string) => Date.parse(`${day}T12:00:00`);

describe('What tickets paid for', () => {
  // Only Date is faked. The timers stay real, so whatever waits through them still goes on.
  beforeEach(() => vi.useFakeTimers({ now: at('2026-05-20'), toFake: ['Date'] }));
  afterEach(() => vi.useRealTimers());

  const setUp = () => {
    const asked: Pick<TicketConsumptionQuery, 'skip' | 'beforeThreeMonths'>[] = [];
    // Read at each request, so a test can cut the line between two of them.
    const line = { isDown: false };
    const ask = ({ skip, beforeThreeMonths }: TicketConsumptionQuery) => {
      asked.push({ skip, beforeThreeMonths });
      if (line.isDown) return throwError(() => new Error('offline'));
      // Thirteen orders on each side.
      const side = beforeThreeMonths ? 'old' : 'new';
      // Skip 0 gives ten rows and skip 10 gives the last three.
      const rows = Array.from({ length: Math.min(10, 13 - skip) }, (_, row) => ({
        orderNo: side + (skip + row),
      }));
      return of({ code: 0, data: rows as TicketConsumption[] });
    };
    const orders = runInInjectionContext(TestBed.inject(Injector), () => new Consumption(ask));
    const load = (from: string, to: string) => {
      const days = { startTime: at(from), endTime: at(to) };
      orders.load({ ...days, keywords: '', serviceSubjectId: [], userId: 0, product: 0 });
    };
    const drawn = (count: number) =>
      vi.waitFor(() => {
        // No component is drawn here, so pending effects need this push at each attempt.
        TestBed.tick();
        expect(orders.drawn().length).toBe(count);
        expect(orders.busy()).toBe(false);
      });
    return { asked, line, orders, load, drawn };
  };

  it('offers those before the boundary once all others are shown, and again when asking for them has failed', async () => {
    const { asked, line, orders, load, drawn } = setUp();
    // These days lie on both sides of 1 February, so older orders have to be offered at the end.
    load('2026-01-20', '2026-02-15');
    await drawn(10);
    expect(orders.offersOlder()).toBe(false);
    orders.more();
    await drawn(13);
    expect(orders.offersOlder()).toBe(true);
    expect(orders.noMore()).toBe(false);
    // Does nothing while the older orders are on offer; the list of requests below has no entry
    // for it.
    orders.more();
    line.isDown = true;
    orders.goOn();
    // The second call finds the offer gone and asks for nothing. Of the two entries for old 0
    // below, one is the failed request and the other its retry.
    orders.goOn();
    expect(orders.failed()).toBe(true);
    line.isDown = false;
    orders.retry();
    await drawn(23);
    orders.more();
    await drawn(26);
    expect(orders.noMore()).toBe(true);
    expect(
      asked.map(({ skip, beforeThreeMonths }) => `${beforeThreeMonths ? 'old' : 'new'} ${skip}`),
    ).toEqual(['new 0', 'new 10', 'old 0', 'old 0', 'old 10']);
    // Whatever begins anew begins on this side.
    orders.reload();
    await drawn(10);
    expect(asked.at(-1)).toEqual({ skip: 0, beforeThreeMonths: false });
  });

  it('offers nothing older while the newer ones have not come', async () => {
    const { line, orders, load, drawn } = setUp();
    load('2026-04-20', '2026-05-20');
    await drawn(10);
    orders.more();
    await drawn(13);
    line.isDown = true;
    // The days reach back, but the recent side has failed, and that alone withholds the offer.
    load('2026-01-20', '2026-02-15');
    expect([orders.failed(), orders.offersOlder()]).toEqual([true, false]);
  });

  it.each([
    ['2026-04-20', '2026-05-20', false],
    ['2026-01-01', '2026-01-31', true],
  ])('asks for one side alone from %s to %s', async (from, to, beforeThreeMonths) => {
    const { asked, orders, load, drawn } = setUp();
    load(from, to);
    await drawn(10);
    orders.more();
    await drawn(13);
    expect(orders.offersOlder()).toBe(false);
    expect(asked.every(query => query.beforeThreeMonths === beforeThreeMonths)).toBe(true);
  });
});
