import { inject } from '@angular/core';
import { isWasherOrderOver } from '@api/order.constants';
import type { Washer } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { firstValueFrom } from 'rxjs';
import { DeviceRecord } from './device-record';

/** The washer, dryer, shoe washer or box that a detail page is about, and whether somebody uses it. */
export class WasherRecord extends DeviceRecord<Washer> {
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
}
