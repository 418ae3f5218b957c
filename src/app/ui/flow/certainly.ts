import type { Reply } from '@core/request.service';
import { isSessionOver } from '@core/token';
import { defer, firstValueFrom } from 'rxjs';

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
