import { defer, interval, map, Observable, takeWhile } from 'rxjs';

const SECONDS = 60;

/**
 * The wait between two SMS codes: yields 0 to 59, one a second, the first after a second.
 * It goes by the clock: a phone that slept meanwhile skips numbers and still ends on time.
 */
export function countDown(): Observable<number> {
  return defer(() => {
    const start = Date.now();
    return interval(1000).pipe(
      map(() => Math.min(Math.round((Date.now() - start) / 1000), SECONDS) - 1),
      takeWhile(second => second < SECONDS - 1, true),
    );
  });
}
