import { defer, interval, map, Observable, takeWhile } from 'rxjs';

/**
 * The wait between two SMS codes: yields 0, 1, 2… up to the last second, the first after a second.
 * It goes by the clock: a phone that slept meanwhile skips numbers and still ends on time.
 */
export function countDown(seconds = 60): Observable<number> {
  return defer(() => {
    const start = Date.now();
    return interval(1000).pipe(
      map(() => Math.min(Math.round((Date.now() - start) / 1000), seconds) - 1),
      takeWhile(second => second < seconds - 1, true),
    );
  });
}
