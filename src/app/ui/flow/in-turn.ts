import { inject } from '@angular/core';
import { Router } from '@angular/router';
import type { Reply } from '@core/request.service';
import { StorageService } from '@core/storage.service';
import { watchSession } from '@core/token';
import { defer, firstValueFrom } from 'rxjs';

/** The last save of each page, until it has ended. */
const underWay = new Map<string, Promise<unknown>>();

/**
 * Lets a save wait for the one before it on the same page, which he has left and come back to before the answer: the one
 * that arrives last would undo the other.
 */
export function inTurn() {
  const storage = inject(StorageService);
  const router = inject(Router);
  return <Data>(save: Reply<Data>): Reply<Data> =>
    defer(() => {
      const { url } = router;
      const isOver = watchSession(storage);
      const saved = Promise.resolve(underWay.get(url)).then(() => {
        if (isOver()) throw new Error('The session of this save is over');
        return firstValueFrom(save);
      });
      const over = saved
        .catch(() => undefined)
        .then(() => {
          if (underWay.get(url) === over) underWay.delete(url);
        });
      underWay.set(url, over);
      return saved;
    });
}
