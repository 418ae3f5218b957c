import type { Reply, RequestOptions } from '@core/request.service';
import { isSessionOver } from '@core/token';
import { defer, firstValueFrom } from 'rxjs';

/** For looking what became of a call: the operator has been told already that something went wrong. */
export const QUIETLY: RequestOptions = { quiet: true, timeoutMs: 10_000 };

/** What a look brought. One that was refused says as little as one without an answer: it fails. */
export async function found<Data>(look: Reply<Data>): Promise<Data> {
  const { code, data } = await firstValueFrom(look);
  if (code !== 0 || !data) throw new Error('Nobody could find out');
  return data;
}

/**
 * Sends what must not be done twice, and gives a success whenever it was done. Without an answer it may be done all the
 * same; and a refusal may only mean that the first try has done it, for the browser itself repeats a request that was
 * broken off. So `find` looks for what there would be by now, and gives undefined when that is not there.
 */
export function certainly<Data>(
  send: Reply<Data>,
  find: (isLost: boolean) => Promise<Data | undefined>,
): Reply<Data> {
  return defer(async () => {
    const answer = await firstValueFrom(send).catch((error: unknown) => ({ error }));
    if ('code' in answer && answer.code === 0) return answer;
    const isLost = 'error' in answer;
    if (isLost && isSessionOver(answer.error)) throw answer.error;
    const data = await find(isLost).catch(() => undefined);
    if (data) return { code: 0, data };
    if (isLost) throw answer.error;
    return answer;
  });
}

/**
 * The same for what a list tells: a new record stands there, a deleted one no longer does. The list is asked before as
 * well: what was so already is not the work of this call, and a refusal of it is meant.
 */
export function certainlyDone<List>(
  send: Reply,
  ask: (how: RequestOptions) => Reply<List>,
  isDone: (list: List) => boolean,
): Reply {
  const look = async () => isDone(await found(ask(QUIETLY)));
  return defer(async () => {
    const wasDone = await look().catch(() => true);
    return firstValueFrom(wasDone ? send : certainly(send, async () => (await look()) || undefined));
  });
}
