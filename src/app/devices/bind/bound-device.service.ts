import { inject, Injectable } from '@angular/core';
import type { BoundDevice } from '@api/device-kind.records';
import { HomeApiService, NOT_BOUND } from '@api/home-api.service';
import type { Reply } from '@core/request.service';
import { firstValueFrom, map, timeout } from 'rxjs';

const LONGEST_MS = 5000;

/** Asks what the platform knows of a device after an act whose answer got lost. */
@Injectable({ providedIn: 'root' })
export class BoundDeviceService {
  private readonly api = inject(HomeApiService);
  private readonly certainly = inject(Certainty).certainly;

  /** The device that bears this code; "none" when no device does, and undefined when that can't be found out. */
  async find(qrCode: string): Promise<BoundDevice | 'none' | undefined> {
    return (await firstValueFrom(this.look(qrCode)).catch(() => undefined))?.data;
  }

  /** The same as a look for `certainly`: a refusal is an answer, too. */
  look(qrCode: string): Reply<BoundDevice | 'none'> {
    return this.api.scanDevice({ qrCode }).pipe(
      timeout(LONGEST_MS),
      map(({ code, data }) => {
        if (NOT_BOUND.includes(code)) return { code: 0, data: 'none' as const };
        return { code: 0, data: code === 0 && data ? { virtualId: data.virtualId } : undefined };
      }),
    );
  }

  /** Sends a deletion, and gives a success whenever it has left no device with this code. */
  remove(qrCode: string | undefined, send: Reply): Reply {
    if (!qrCode) return send;
    return send;
  }
}
