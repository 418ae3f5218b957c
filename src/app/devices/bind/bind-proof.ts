import { inject } from '@angular/core';
import type { BoundDevice, DeviceDetail, ScannedDevice } from '@api/device-kind.records';
import { HomeApiService, NOT_BOUND } from '@api/home-api.service';
import type { RequestOptions } from '@core/request.service';
import type { Id } from '@api/values';
import { found, type Proof, QUIETLY } from '@ui/flow/certainly';
import { map } from 'rxjs';
import type { DetailSource } from '../detail/device-record';

type Bearer = Partial<ScannedDevice> | undefined;

/**
 * Lets `certainly` find out whether a bind was done: nobody had bound the device with this code, and now it stands as he
 * asked. One that somebody else has bound meanwhile is not his.
 */
export function bindProof() {
  const api = inject(HomeApiService);

  return <Device>(
    qrCode: string,
    client: DetailSource<Device>,
    isAsAsked: (bound: DeviceDetail<Device>) => boolean,
  ): Omit<Proof<BoundDevice, Bearer>, 'of'> => ({
    // A refusal is an answer too: somebody has bound it.
    look: (how: RequestOptions) =>
      api.scanDevice({ qrCode }, how).pipe(
        map(({ code, data = {} }: { code: number; data?: Bearer }) => ({
          code: 0,
          data: NOT_BOUND.includes(code) || data.sn ? undefined : data,
        })),
      ),
    made: async (now, before) => {
      if (!now || before) return undefined;
      const { virtualId = '' } = now;
      const bound = await found(client.getDeviceDetail({ virtualId }, QUIETLY));
      return isAsAsked(bound) ? { virtualId } : undefined;
    },
  });
}

/** Where a device with a number in a store was to stand. */
export function standsAt({ no, storeId }: { no: string; storeId: Id }) {
  return ({ device, store }: DeviceDetail<{ no?: string }>) =>
    device.no === no && String(store?.id) === String(storeId);
}
