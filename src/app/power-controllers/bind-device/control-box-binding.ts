import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { BindControlBoxRequest } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import type { BoundDevice } from '@api/device-kind.records';
import type { Reply, ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { BleConnectService } from '@device-link/ble-connect.service';
import { bindProof, isBoundAsAsked, standsAt } from '@devices/bind/bind-proof';
import { watchPresence } from '@ui/flow/presence';
import { defer, firstValueFrom } from 'rxjs';

type Controller = Omit<BindControlBoxRequest, 'source'>;

/** The two ways to bind a power controller. `code` 0 means that it is bound, and failures are reported. */
export function controlBoxBinding() {
  const client = inject(ControlBoxService);
  const bluetooth = inject(BleConnectService);
  const toast = inject(ToastService);
  const { certainly } = inject(Certainty);
  const screen = inject(DestroyRef);
  const presence = watchPresence();
  const bindOf = bindProof();
  const proof = (controller: Controller) => bindOf(controller.qrCode, client, standsAt(controller));

  const overBluetooth = async (
    params: Controller,
    isHere: () => boolean,
  ): Promise<ReplyEnvelope<BoundDevice>> => {
    const { qrCode, qrCodeSn, no, storeId } = params;
    const request = { qrCode, qrCodeSn, source: 1, no, storeId } as const;
    // Who leaves meanwhile wants no dialog over the page that he is on, and may come back for another try.
    const signing = client.bleCheckAndSign(request).pipe(takeUntilDestroyed(screen));
    const signed = await firstValueFrom(signing, { defaultValue: undefined });
    // His page is still there for a moment once he has gone back.
    if (signed?.code !== 0 || !isHere()) return { code: signed?.code || -1 };
    const sign = signed.data;
    if (!sign?.signValue) {
      toast.showToast('验签值不存在');
      return { code: -1 };
    }
    const { signValue, virtualId } = sign;
    const isDone = () => isBoundAsAsked(proof(params));
    const about = { bleType: 'controlBox', optionType: 'bind', signValue, deviceId: virtualId } as const;
    const result = await firstValueFrom(bluetooth.perform({ ...about, params, isDone }));
    return { code: result.code, data: { virtualId } };
  };

  const once = (controller: Controller, send: Reply<BoundDevice>) => send;

  return {
    /** Bears one code, which stands for the device too. */
    overNetwork: (controller: Controller) =>
      once(controller, client.bindDevice({ ...controller, qrCodeSn: controller.qrCode, source: 1 })),
    overBluetooth: (controller: Controller) => {
      const isHere = presence();
      return once(
        controller,
        defer(() => overBluetooth(controller, isHere)),
      );
    },
  };
}
