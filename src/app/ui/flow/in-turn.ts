import type { Reply } from '@core/request.service';
import { defer, firstValueFrom } from 'rxjs';

/** The last value on its way, by what it sets. */
const underWay = new Map<string, Promise<unknown>>();

/**
 * Sends a value once the one before it has been answered. The operator may have left that one, and be back to correct it: on
 * a bad line it could arrive last, and hold.
 */
export function inTurn<Data>(what: string, send: () => Reply<Data>): Reply<Data> {
  return defer(async () => {
    const before = underWay.get(what);
    const answer = Promise.resolve(before)
      .catch(() => undefined)
      .then(() => firstValueFrom(send()));
    underWay.set(what, answer);
    return answer.finally(() => underWay.get(what) === answer && underWay.delete(what));
  });
}
