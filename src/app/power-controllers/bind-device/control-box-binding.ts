import { inject } from '@angular/core';
import type { BindControlBoxRequest } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import type { BoundDevice } from '@api/device-kind.records';
import type { Reply, ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { BleConnectService } from '@device-link/ble-connect.service';
import { BoundDeviceService } from '@devices/bind/bound-device.service';
import { certainBind, standsAsAsked } from '@devices/bind/certain-bind';
import { defer, firstValueFrom } from 'rxjs';

type Controller = Omit<BindControlBoxRequest, 'source'>;

/** The two ways to bind a power controller. `code` 0 means that it is bound, and failures are reported. */
export function controlBoxBinding() {
  const client = inject(ControlBoxService);
  const bluetooth = inject(BleConnectService);
  const devices = inject(BoundDeviceService);
  const toast = inject(ToastService);
  const certain = certainBind(client);

  const overBluetooth = async (params: Controller): Promise<ReplyEnvelope<BoundDevice>> => {
    const { qrCode, qrCodeSn, no, storeId } = params;
    const request = { qrCode, qrCodeSn, source: 1, no, storeId } as const;
    const { code, data: sign } = await firstValueFrom(client.bleCheckAndSign(request));
    if (code !== 0) return { code };
    if (!sign?.signValue) {
      toast.showToast('验签值不存在');
      return { code: -1 };
    }
    const { signValue, virtualId } = sign;
    const isDone = async () => {
      const { data } = await firstValueFrom(devices.standing(qrCode, client));
      return !!data && standsAsAsked(params)(data);
    };
    const about = { bleType: 'controlBox', optionType: 'bind', signValue, deviceId: virtualId } as const;
    const result = await firstValueFrom(bluetooth.perform({ ...about, params, isDone }));
    return { code: result.code, data: { virtualId } };
  };

  return {
    /** Bears one code, which stands for the device too. */
    overNetwork: (controller: Controller): Reply<BoundDevice> =>
      certain(
        controller.qrCode,
        client.bindDevice({ ...controller, qrCodeSn: controller.qrCode, source: 1 }),
        standsAsAsked(controller),
      ),
    overBluetooth: (controller: Controller): Reply<BoundDevice> => defer(() => overBluetooth(controller)),
  };
}
