import { inject } from '@angular/core';
import { Router } from '@angular/router';
import type { Reply } from '@core/request.service';
import { StorageService } from '@core/storage.service';
import { watchSession } from '@core/token';
import { defer, firstValueFrom } from 'rxjs';

/** The last save of each page or setting, until it has ended. */
const underWay = new Map<string, Promise<unknown>>();

/**
 * Lets a save wait for the one before it on the same page, which he has left and come back to before the answer: the one
 * that arrives last would undo the other. `setting` names what is saved at more than one address.
 */
export function savesInTurn(setting?: string) {
  const storage = inject(StorageService);
  const router = inject(Router);
  return <Data>(save: Reply<Data>): Reply<Data> =>
    defer(() => {
      const key = setting ?? router.url;
      const isOver = watchSession(storage);
      const saved = Promise.resolve(underWay.get(key)).then(() => {
        if (isOver()) throw new Error('The session of this save is over');
        return firstValueFrom(save);
      });
      const over = saved
        .catch(() => undefined)
        .then(() => {
          if (underWay.get(key) === over) underWay.delete(key);
        });
      underWay.set(key, over);
      return saved;
    });
}
