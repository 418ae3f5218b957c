import { inject } from '@angular/core';
import type { OrderKey } from '@api/device-kind.records';
import { isWasherOrderOver } from '@api/order.constants';
import type { WasherOrder } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import type { Latest } from '@ui/flow/latest';
import { of, switchMap } from 'rxjs';

/**
 * A washer obeys whatever order it works for. So before a command goes to it, the order is loaded anew: when it is over,
 * nothing is sent, for the next customer may be washing already.
 */
export function unlessOver(details: Latest<OrderKey, WasherOrder>) {
  const client = inject(WasherService);
  const toast = inject(ToastService);

  return ({ id }: WasherOrder, send: (order: WasherOrder) => Reply): Reply =>
    client.getOrderDetail({ id }).pipe(
      switchMap(reply => {
        const { code, data: order } = reply;
        if (code !== 0) return of(reply);
        if (order) details.update(() => order);
        if (order && !isWasherOrderOver(order.status)) return send(order);
        toast.showToast('订单已结束');
        return of({ code: -1 });
      }),
    );
}
