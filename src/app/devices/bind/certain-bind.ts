import { inject } from '@angular/core';
import type { BoundDevice } from '@api/device-kind.records';
import type { Id } from '@api/values';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { certainly } from '@ui/flow/certainly';
import { firstValueFrom } from 'rxjs';
import type { DetailSource } from '../detail/device-record';
import { BoundDeviceService } from './bound-device.service';

/**
 * Sends the bind of the device with this code, and gives a success whenever the device is bound. Where the platform had
 * found the code free, the device that bears it now is this one; else `isIt` tells.
 */
export function certainBind() {
  const devices = inject(BoundDeviceService);
  const toast = inject(ToastService);

  return (
    qrCode: string,
    bind: Reply<BoundDevice>,
    isIt: (device: BoundDevice) => Promise<boolean> = async () => true,
  ): Reply<BoundDevice> =>
    certainly(bind, async isLost => {
      if (isLost) toast.showLoading('正在确认绑定结果');
      const device = await devices.find(qrCode);
      const isBound = !!device && device !== 'none' && (await isIt(device));
      if (isLost) toast.hideLoading();
      if (!isBound) return undefined;
      toast.takeBackFailure();
      return device;
    });
}

/**
 * The `isIt` for a code that may have been bound long ago: then the device bears another number than the form gave it, or
 * stands elsewhere.
 */
export function standsAsAsked(
  client: DetailSource<{ no?: string }>,
  { no, storeId }: { no: string; storeId: Id },
) {
  return async ({ virtualId }: BoundDevice) => {
    const record = client.getDeviceDetail({ virtualId }, { quiet: true });
    const found = (await firstValueFrom(record).catch(() => undefined))?.data;
    return found?.device?.no === no && String(found.store?.id) === String(storeId);
  };
}
