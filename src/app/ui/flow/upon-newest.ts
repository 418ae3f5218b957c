import { inject } from '@angular/core';
import { BAD_LINE, type Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { of, switchMap } from 'rxjs';
import { savesInTurn } from './saves-in-turn';

/**
 * For what depends on how a record stands: the question to the operator can stand for minutes, and his colleagues go on
 * working. Sends what is made of its newest state; what comes out as a text says why nothing is sent. It goes on when he
 * leaves meanwhile; drafts over the record have followed it by then.
 */
export function uponNewest() {
  const toast = inject(ToastService);
  const waiting = savesInTurn();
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
    return record.update ? waiting(sent) : sent;
  };
}
