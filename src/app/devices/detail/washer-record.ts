import { inject } from '@angular/core';
import { isWasherOrderOver } from '@api/order.constants';
import type { Washer } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Reply } from '@core/request.service';
import { uponNewest } from '@ui/flow/upon-newest';
import { firstValueFrom, forkJoin, map } from 'rxjs';
import { DeviceRecord } from './device-record';

const IN_USE = '用户正在使用中，请重新操作';

/** The washer, dryer, shoe washer or box that a detail page is about, and whether somebody uses it. */
export class WasherRecord extends DeviceRecord<Washer> {
  private readonly uponNewest = uponNewest();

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
   * nothing is sent when somebody has begun to wash, or a colleague has started a washer that was idle when the question
   * was `asked`.
   */
  whileFree<Data>(virtualId: string, send: () => Reply<Data>, asked?: Washer) {
    return this.asTheyAre(virtualId, (now, order) => {
      const isStarted = asked?.deviceStatus === 'idle' && now.deviceStatus === 'work';
      // One that waits for its washer to start was there before.
      const isKnown = !!asked?.orderId && now.orderId === asked.orderId;
      // An order that a fault has ended is no customer who has just begun.
      const isBegun = order > 0 && order < 50 && !isKnown;
      return isBegun || isStarted ? IN_USE : send();
    });
  }

  /** For what ends the order that runs on a washer: leaves the order of the next customer alone. */
  whileServing<Data>({ virtualId, orderId }: Washer, send: () => Reply<Data>) {
    return this.asTheyAre(virtualId, (now, order) => {
      if (order && now.orderId === orderId) return send();
      return order ? IN_USE : '订单已结束';
    });
  }

  /** Looks again once the operator has confirmed, at the washer and at the order that runs on it. */
  private asTheyAre<Data>(virtualId: string, send: (now: Washer, order: number) => Reply<Data> | string) {
    const both = () =>
      forkJoin([this.detail.again(), this.runningOrder(virtualId)]).pipe(
        map(([{ code, data }, order]) =>
          order === undefined ? { code: -1 } : { code, data: data && { now: data.device, order } },
        ),
      );
    return () => this.uponNewest({ again: both }, ({ now, order }) => send(now, order));
  }
}
