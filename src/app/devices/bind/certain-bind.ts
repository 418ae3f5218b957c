import { inject } from '@angular/core';
import type { BoundDevice } from '@api/device-kind.records';
import { HomeApiService } from '@api/home-api.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { defer, firstValueFrom, timeout } from 'rxjs';

const LONGEST_SCAN_MS = 5000;

/**
 * Finds out how a bind ended when that is not certain. Without an answer the device may be bound all the same; and a
 * refusal may only mean that the first try has bound it, for the browser itself repeats a request that was broken off.
 * The platform had found the device's code free, so what a scan of it finds now is this device.
 */
export function certainBind() {
  const api = inject(HomeApiService);
  const toast = inject(ToastService);

  const find = async (qrCode: string): Promise<BoundDevice | undefined> => {
    const scan = api.scanDevice({ qrCode }).pipe(timeout(LONGEST_SCAN_MS));
    const { code, data } = await firstValueFrom(scan).catch(() => ({ code: -1, data: undefined }));
    return code === 0 && data ? { virtualId: data.virtualId } : undefined;
  };

  /** Sends the bind of the device with this code: gives a success whenever the device is bound. */
  const send = (qrCode: string, bind: Reply<BoundDevice>): Reply<BoundDevice> =>
    defer(async () => {
      const answer = await firstValueFrom(bind).catch((error: unknown) => ({ error }));
      if ('code' in answer && answer.code === 0) return answer;

      const isLost = 'error' in answer;
      if (isLost) toast.showLoading('正在确认绑定结果');
      const data = await find(qrCode);
      if (isLost) toast.hideLoading();
      if (data) return { code: 0, data };
      if (isLost) throw answer.error;
      return answer;
    });

  return { find, send };
}
