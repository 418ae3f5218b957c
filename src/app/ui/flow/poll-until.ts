import { DestroyRef, inject } from '@angular/core';
import type { Reply, ReplyEnvelope } from '@core/request.service';

export interface Poll<Data> {
  /** Milliseconds between two questions. One is left out while the answer to another is still on its way. */
  every: number;
  /** Milliseconds before the first question; `every` when absent. */
  after?: number;
  /** Questions at the most, and on a slow line no longer than so many take; no limit when absent. */
  tries?: number;
  ask: () => Reply<Data>;
  /** Whether this answer is the one waited for. */
  reached: (data: Data) => boolean;
  /** What the screen shows of each answer on the way. */
  seen?: (data: Data) => void;
}

/**
 * Asks again and again until the answer is the one waited for. A run gives that answer, or undefined when its tries ran
 * out; a failed question counts as a try. A new run takes the place of the one before, and what waits for that never goes
 * on. Neither does what waits for a run when the screen that made this has gone, unless runs are `outliving` it.
 */
export function pollUntil<Target, Data>(plan: (target: Target) => Poll<Data>, { outliving = false } = {}) {
  let current = 0;
  const stop = () => {
    current++;
  };
  const destroyRef = inject(DestroyRef);
  if (!outliving) destroyRef.onDestroy(stop);

  const run = (target: Target) => {
    const { every, after = every, tries = Infinity, ask, reached, seen } = plan(target);
    if (destroyRef.destroyed && !outliving) return new Promise<Data | undefined>(() => undefined);
    const mine = ++current;
    let left = tries;
    let waiting = false;

    return new Promise<Data | undefined>(resolve => {
      const end = (answer?: Data) => {
        stop();
        resolve(answer);
      };
      const hear = (reply?: ReplyEnvelope<Data>) => {
        if (mine !== current) return;
        waiting = false;
        const data = reply?.code === 0 ? reply.data : undefined;
        if (data !== undefined) seen?.(data);
        if (data !== undefined && reached(data)) end(data);
        else if (!left) end();
      };
      const tick = () => {
        if (mine !== current) return;
        if (!left) return end();
        left--;
        if (!waiting) {
          waiting = true;
          ask().subscribe({ next: hear, error: () => hear() });
        }
        setTimeout(tick, every);
      };
      setTimeout(tick, after);
    });
  };

  return Object.assign(run, { stop });
}
