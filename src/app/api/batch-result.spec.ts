/*
 * Feeds ready-made replies through `doneWhenCounted` and checks that the resulting code follows
 * from the two counts alone, so a success without data becomes -1.
 */
import type { BatchResult } from './device-kind.records';
import { of } from 'rxjs';
import { doneWhenCounted } from './batch-result';

it.each([
  ['a refusal that counts', 1, { success: 2, failed: 1 }, 0],
  ['a refusal with nothing in it', 1, {}, -1],
  ['a success that counts nothing', 0, null, -1],
])('takes %s for what it says', (_, code, data, expected) => {
  const seen: number[] = [];
  of({ code, data: data as BatchResult })
    .pipe(doneWhenCounted)
    .subscribe(reply => seen.push(reply.code));
  expect(seen).toEqual([expected]);
});
