import { inject } from '@angular/core';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import type { Latest } from '@ui/flow/latest';
import { of, switchMap } from 'rxjs';

export interface Condition<Order> {
  /** What the order must be for this to make sense. */
  still: (order: Order) => boolean;
  /** What the operator hears when it no longer is. */
  otherwise: string;
}

/**
 * A device obeys whatever order it works for, and the order on the screen may have been refunded since it was loaded. So
 * it is loaded anew before anything is sent: nothing ends the next customer's order, and nobody is paid twice. `look` is
 * the order where it has just been asked for.
 */
export function ifStill<Query, Order>(details: Latest<Query, Order>) {
  const toast = inject(ToastService);

  return (
    { still, otherwise }: Condition<Order>,
    send: (order: Order) => Reply,
    look = details.again(),
  ): Reply =>
    look.pipe(
      switchMap(reply => {
        const { code, data: order } = reply;
        if (code !== 0) return of(reply);
        if (!order) {
          toast.showToast('操作失败，请重试');
          return of({ code: -1 });
        }
        details.update(() => order);
        if (still(order)) return send(order);
        toast.showToast(otherwise);
        return of({ code: -1 });
      }),
    );
}
