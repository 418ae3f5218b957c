import { inject } from '@angular/core';
import type { BoundDevice } from '@api/device-kind.records';
import { HomeApiService } from '@api/home-api.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { defer, firstValueFrom } from 'rxjs';

/**
 * Binds a device, and finds out how it ended when that is not certain. Without an answer it may be bound all the same; and
 * a refusal may only mean that the first try has bound it, for the browser itself repeats a request that was broken off.
 * The platform had found the device's code free, so what a scan of it finds now is this device.
 */
export function certainBind() {
  const api = inject(HomeApiService);
  const toast = inject(ToastService);

  return (qrCode: string, bind: Reply<BoundDevice>): Reply<BoundDevice> =>
    defer(async () => {
      const answer = await firstValueFrom(bind).catch((error: unknown) => ({ error }));
      if ('code' in answer && answer.code === 0) return answer;

      const isLost = 'error' in answer;
      if (isLost) toast.showLoading('正在确认绑定结果');
      const found = await firstValueFrom(api.scanDevice({ qrCode })).catch(() => undefined);
      if (isLost) toast.hideLoading();
      if (found?.code === 0 && found.data) return { code: 0, data: { virtualId: found.data.virtualId } };
      if (isLost) throw answer.error;
      return answer;
    });
}
