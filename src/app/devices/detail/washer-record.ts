import { inject } from '@angular/core';
import { isWasherOrderOver } from '@api/order.constants';
import type { Washer } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { firstValueFrom, forkJoin, of, switchMap } from 'rxjs';
import { DeviceRecord } from './device-record';

/** Holds a request back when a customer has begun to wash. */
export type WhileFree = ReturnType<WasherRecord['whileFree']>;

/** The washer, dryer, shoe washer or box that a detail page is about, and whether somebody uses it. */
export class WasherRecord extends DeviceRecord<Washer> {
  private readonly toast = inject(ToastService);

  constructor(private readonly washers = inject(WasherService)) {
    super(washers);
  }

  /** The washer as it is now, with the status of its running order; undefined when the platform did not tell both. */
  async look(virtualId: string) {
    const [washer, order] = await Promise.all([this.reload(), this.runningOrder(virtualId)]);
    return washer && order !== undefined ? { washer, order } : undefined;
  }

  /** The status of the order that runs on a washer: 0 when there is none, undefined when the platform did not tell. */
  async runningOrder(virtualId: string) {
    const call = firstValueFrom(this.washers.getOrderStatusByDeviceId({ virtualId }));
    const reply = await call.catch(() => undefined);
    if (reply?.code !== 0) return undefined;
    const status = Number(reply.data?.status ?? 0);
    return isWasherOrderOver(status) ? 0 : status;
  }

  /**
   * For what may be done to a washer that nobody uses. A customer may be paying while the operator reads the question:
   * `send` first looks again, and sends nothing when somebody has begun to wash, or a colleague has started a washer that
   * was idle when the question was `asked`.
   */
  whileFree(virtualId: string) {
    return <Data>(send: () => Reply<Data>, asked?: Washer) =>
      (): Reply<Data> =>
        forkJoin([this.detail.again(), this.runningOrder(virtualId)]).pipe(
          switchMap(([{ code, data }, order]) => {
            if (code !== 0 || order === undefined) return of({ code: -1 });
            const now = data?.device;
            const isStarted = asked?.deviceStatus === 'idle' && now?.deviceStatus === 'work';
            // One that waits for its washer to start was there before.
            const isKnown = !!asked?.orderId && now?.orderId === asked.orderId;
            // An order that a fault has ended is no customer who has just begun.
            const isBegun = order > 0 && order < 50 && !isKnown;
            if (!isBegun && !isStarted) return send();
            this.toast.showToast('用户正在使用中，请重新操作');
            return of({ code: -1 });
          }),
        );
  }

  /**
   * For what ends the order that runs on a washer: looks again once the operator has confirmed, and leaves the order of
   * the next customer alone.
   */
  whileServing<Data>({ virtualId, orderId }: Washer, send: () => Reply<Data>) {
    return (): Reply<Data> =>
      forkJoin([this.detail.again(), this.runningOrder(virtualId)]).pipe(
        switchMap(([{ code, data }, order]) => {
          if (code !== 0 || order === undefined) return of({ code: -1 });
          if (order && data?.device?.orderId === orderId) return send();
          this.toast.showToast(order ? '用户正在使用中，请重新操作' : '订单已结束');
          return of({ code: -1 });
        }),
      );
  }
}
