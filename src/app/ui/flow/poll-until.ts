import { DestroyRef, inject } from '@angular/core';
import type { Reply } from '@core/request.service';

export interface Poll<Data> {
  /** Milliseconds between a reply and the next question. */
  every: number;
  /** Milliseconds before the first question; `every` when absent. */
  after?: number;
  /** Questions at the most; no limit when absent. */
  tries?: number;
  ask: () => Reply<Data>;
  /** Whether this answer is the one waited for. */
  reached: (data: Data) => boolean;
  /** What the screen shows of each answer on the way. */
  seen?: (data: Data) => void;
  /** A refused or lost answer ends the run, and this is what follows; without it, it counts as a try. */
  refused?: () => void;
}

/**
 * Asks again and again until the answer is the one waited for. A run gives that answer, or undefined when its tries
 * ran out; a failed question counts as a try. Runs end with the screen that made this, and a new run ends the one
 * before: what waits for an ended run never goes on.
 */
export function pollUntil<Target, Data>(plan: (target: Target) => Poll<Data>) {
  let current = 0;
  const stop = () => {
    current++;
  };
  inject(DestroyRef).onDestroy(stop);

  const run = (target: Target) => {
    const { every, after = every, tries = Infinity, ask, reached, seen, refused } = plan(target);
    const mine = ++current;
    return new Promise<Data | undefined>(resolve => {
      const askIn = (wait: number, left: number) => {
        if (left <= 0) return resolve(undefined);
        setTimeout(() => {
          if (mine !== current) return;
          const again = () => askIn(every, left - 1);
          const fail = () => {
            if (mine !== current) return;
            if (!refused) return again();
            stop();
            refused();
          };
          ask().subscribe({
            next: ({ code, data }) => {
              if (mine !== current) return;
              if (code !== 0) return fail();
              if (data === undefined) return again();
              seen?.(data);
              if (reached(data)) resolve(data);
              else again();
            },
            error: fail,
          });
        }, wait);
      };
      askIn(after, tries);
    });
  };

  return Object.assign(run, { stop });
}
