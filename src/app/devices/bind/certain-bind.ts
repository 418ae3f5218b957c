import { inject } from '@angular/core';
import type { BoundDevice } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { defer, firstValueFrom } from 'rxjs';
import { BoundDeviceService } from './bound-device.service';

/**
 * Sends the bind of the device with this code, and gives a success whenever the device is bound. Without an answer it may
 * be bound all the same; and a refusal may only mean that the first try has bound it, for the browser itself repeats a
 * request that was broken off. Where the platform had found the code free, the device that bears it now is this one; else
 * `isIt` tells.
 */
export function certainBind() {
  const devices = inject(BoundDeviceService);
  const toast = inject(ToastService);

  return (
    qrCode: string,
    bind: Reply<BoundDevice>,
    isIt: (device: BoundDevice) => Promise<boolean> = async () => true,
  ): Reply<BoundDevice> =>
    defer(async () => {
      const answer = await firstValueFrom(bind).catch((error: unknown) => ({ error }));
      if ('code' in answer && answer.code === 0) return answer;

      const isLost = 'error' in answer;
      if (isLost) toast.showLoading('正在确认绑定结果');
      const device = await devices.find(qrCode);
      const isBound = !!device && device !== 'none' && (await isIt(device));
      if (isLost) toast.hideLoading();
      if (isBound) return { code: 0, data: device };
      if (isLost) throw answer.error;
      return answer;
    });
}
