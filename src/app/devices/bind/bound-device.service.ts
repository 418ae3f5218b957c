import { inject, Injectable } from '@angular/core';
import type { BoundDevice } from '@api/device-kind.records';
import { HomeApiService, NOT_BOUND } from '@api/home-api.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { certainly } from '@ui/flow/certainly';
import { defer, firstValueFrom, timeout } from 'rxjs';

const LONGEST_MS = 5000;

/** Asks what the platform knows of a device after an act whose answer got lost. */
@Injectable({ providedIn: 'root' })
export class BoundDeviceService {
  private readonly api = inject(HomeApiService);
  private readonly toast = inject(ToastService);

  /** The device that bears this code; "none" when no device does, and undefined when that can't be found out. */
  async find(qrCode: string): Promise<BoundDevice | 'none' | undefined> {
    const scan = this.api.scanDevice({ qrCode }).pipe(timeout(LONGEST_MS));
    const reply = await firstValueFrom(scan).catch(() => undefined);
    if (!reply) return undefined;
    if (NOT_BOUND.includes(reply.code)) return 'none';
    return reply.code === 0 && reply.data ? { virtualId: reply.data.virtualId } : undefined;
  }

  /** The same as a look for `certainly`. */
  look(qrCode: string): Reply<BoundDevice | 'none'> {
    return defer(async () => {
      const data = await this.find(qrCode);
      return data ? { code: 0, data } : { code: -1 };
    });
  }

  /** Sends a deletion, and gives a success whenever no device bears this code any more. */
  remove(qrCode: string | undefined, send: Reply): Reply {
    return certainly<unknown>(send, async () => {
      if (!qrCode || (await this.find(qrCode)) !== 'none') return undefined;
      this.toast.takeBackFailure();
      return true;
    });
  }
}
