/*
 * Offers both ways to bind as functions that take the same controller and leave the form to the
 * caller. The network way is one request, while the Bluetooth way first has the platform sign the
 * codes, number and store, then passes the signature on with the command.
 */
import { inject } from '@angular/core';
import type { BindControlBoxRequest } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import type { BoundDevice } from '@api/device-kind.records';
import type { ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { BleConnectService } from '@device-link/ble-connect.service';
import { watchPresence } from '@ui/flow/presence';
import { firstValueFrom } from 'rxjs';

type Controller = Omit<BindControlBoxRequest, 'source'>;

/** The two ways to bind a power controller. `code` 0 means that it is bound, and failures are reported. */
export function controlBoxBinding() {
  const client = inject(ControlBoxService);
  const bluetooth = inject(BleConnectService);
  const toast = inject(ToastService);
  const presence = watchPresence();

  return {
    /** Bears one code, which stands for the device too. */
    overNetwork: (controller: Controller) =>
      client.bindDevice({ ...controller, qrCodeSn: controller.qrCode, source: 1 }),
    overBluetooth: async (params: Controller): Promise<ReplyEnvelope<BoundDevice>> => {
      // Taken before the first wait, so that the question after signing refers to the page as it
      // was at the start.
      const isHere = presence();
      const { qrCode, qrCodeSn, no, storeId } = params;
      const signing = client.bleCheckAndSign({ qrCode, qrCodeSn, source: 1, no, storeId });
      const { code, data: sign } = await firstValueFrom(signing);
      // A good signature for a page that is gone must not return 0, which would mean bound: 0
      // becomes -1, while a failure such as 7 stays 7.
      if (code !== 0 || !isHere()) return { code: code || -1 };
      if (!sign?.signValue) {
        toast.showToast('验签值不存在');
        return { code: -1 };
      }
      const { signValue, virtualId } = sign;
      const about = { bleType: 'controlBox', optionType: 'bind', signValue, deviceId: virtualId } as const;
      const result = await firstValueFrom(bluetooth.perform({ ...about, params }));
      // The code is that of the Bluetooth command, but the id comes from the signing.
      return { code: result.code, data: { virtualId } };
    },
  };
}
