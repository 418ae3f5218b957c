import { inject } from '@angular/core';
import type { BoundDevice, DeviceDetail, ScannedDevice } from '@api/device-kind.records';
import { HomeApiService } from '@api/home-api.service';
import type { Reply, RequestOptions } from '@core/request.service';
import type { Id } from '@api/values';
import { firstValueFrom, map } from 'rxjs';
import type { DetailSource } from '../detail/device-record';

/**
 * Lets `certainly` find out whether a bind was done: no device of his bore this code before, and now one does that stands
 * as he asked. One that somebody else has bound meanwhile is not his.
 */
export function bindProof() {
  const api = inject(HomeApiService);

  return <Device>(
    qrCode: string,
    client: DetailSource<Device>,
    isAsAsked: (bound: DeviceDetail<Device>) => boolean,
  ): Omit<Proof<BoundDevice, ScannedDevice | undefined>, 'of'> => ({
    // Refused where nobody has bound the code, or somebody else. A serial number comes with what waits to be bound.
    look: () =>
      api
        .scanDevice({ qrCode })
        .pipe(map(({ code, data }) => ({ code: 0, data: code === 0 && !data?.sn ? data : undefined }))),
    made: async (now, before) => {
      if (!now || before) return undefined;
      const { virtualId } = now;
      const bound = await found(client.getDeviceDetail({ virtualId }));
      return isAsAsked(bound) ? { virtualId } : undefined;
    },
  });
}

/** Whether a device with this code stands as he asked. One that a colleague has bound elsewhere is not what he has bound. */
export async function isBoundAsAsked({ look, made }: ReturnType<ReturnType<typeof bindProof>>) {
  const { data } = await firstValueFrom(look());
  return !!(await made(data, undefined));
}

/** Where a device with a number in a store was to stand. */
export function standsAt({ no, storeId }: { no: string; storeId: Id }) {
  return ({ device, store }: DeviceDetail<{ no?: string }>) =>
    device.no === no && String(store?.id) === String(storeId);
}
