import { inject } from '@angular/core';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { QUIETLY } from '@ui/flow/certainly';
import type { Latest } from '@ui/flow/latest';
import { of, switchMap, tap } from 'rxjs';

export interface Condition<Order> {
  /** What the order must be for this to make sense. */
  still: (order: Order) => boolean;
  /** What the operator hears when it no longer is. */
  otherwise: string;
}

/**
 * A device obeys whatever order it works for, and the order on the screen may have been refunded since it was loaded. So
 * it is loaded anew before anything is sent: nothing ends the next customer's order, and nobody is paid twice. After a
 * failure it is loaded once more: nobody knows what became of a lost request, and a refusal may only mean that the browser
 * itself has sent it twice.
 */
export function ifStill<Query, Order>(details: Latest<Query, Order>) {
  const toast = inject(ToastService);
  const lookAgain = () => void details.reload(QUIETLY);

  return ({ still, otherwise }: Condition<Order>, send: (order: Order) => Reply): Reply =>
    details.again().pipe(
      switchMap(reply => {
        const { code, data: order } = reply;
        if (code !== 0) return of(reply);
        if (!order) {
          toast.showToast('操作失败，请重试');
          return of({ code: -1 });
        }
        details.update(() => order);
        if (still(order)) {
          return send(order).pipe(tap({ next: ({ code }) => code && lookAgain(), error: lookAgain }));
        }
        toast.showToast(otherwise);
        return of({ code: -1 });
      }),
    );
}
