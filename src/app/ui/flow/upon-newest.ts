import { inject } from '@angular/core';
import { BAD_LINE, type Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import type { Latest } from './latest';
import { of, switchMap } from 'rxjs';

/**
 * For saving a record: sends what is made of its newest state, so that a colleague's changes stay. It goes on when the
 * operator leaves meanwhile; drafts over the record have followed it by then.
 */
export function uponNewest() {
  const toast = inject(ToastService);
  return <Data, Answer>(
    record: Pick<Latest<unknown, Data>, 'again' | 'update'>,
    send: (newest: Data) => Reply<Answer>,
  ): Reply<Answer> =>
    record.again().pipe(
      switchMap(({ code, data }) => {
        if (code === 0 && data) {
          record.update(() => data);
          return send(data);
        }
        if (code === 0) void toast.showFailure(BAD_LINE);
        return of({ code: -1 });
      }),
    );
}
