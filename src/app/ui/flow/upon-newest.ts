import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { BAD_LINE, type Reply } from '@core/request.service';
import { StorageService } from '@core/storage.service';
import { ToastService } from '@core/toast.service';
import { watchSession } from '@core/token';
import { defer, firstValueFrom, of, switchMap } from 'rxjs';

/** The last save of each page, until it has ended. */
const underWay = new Map<string, Promise<unknown>>();

/**
 * For what depends on how a record stands: the question to the operator can stand for minutes, and his colleagues go on
 * working. Sends what is made of its newest state; what comes out as a text says why nothing is sent. It goes on when he
 * leaves meanwhile; drafts over the record have followed it by then. Back on the same page before the answer, he can save
 * again: that waits for the first, or the one that arrives last would undo the other.
 */
export function uponNewest() {
  const toast = inject(ToastService);
  const storage = inject(StorageService);
  const router = inject(Router);
  return <Data, Answer>(
    record: { again: () => Reply<Data>; update?: (change: () => Data) => void },
    send: (newest: Data) => Reply<Answer> | string,
  ): Reply<Answer> => {
    const sent = record.again().pipe(
      switchMap(({ code, data }): Reply<Answer> => {
        if (code !== 0) return of({ code });
        if (data) record.update?.(() => data);
        const next = data ? send(data) : BAD_LINE;
        if (typeof next !== 'string') return next;
        toast.showToast(next);
        return of({ code: -1 });
      }),
    );
    // Without a record to save there is only a command, and that must not wait.
    if (!record.update) return sent;
    return defer(() => {
      const isOver = watchSession(storage);
      return inTurn(router.url, async () => {
        if (isOver()) throw new Error('The session of this save is over');
        return firstValueFrom(sent);
      });
    });
  };
}

function inTurn<Answer>(page: string, save: () => Promise<Answer>) {
  const saved = Promise.resolve(underWay.get(page)).then(save);
  const over = saved
    .catch(() => undefined)
    .then(() => {
      if (underWay.get(page) === over) underWay.delete(page);
    });
  underWay.set(page, over);
  return saved;
}
