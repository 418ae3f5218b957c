import { inject } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import { ScanService } from '@core/scan.service';
import { ToastService } from '@core/toast.service';
import { AlertController } from '@ionic/angular';
import { command } from '@ui/flow/command';
import { promptText } from '@ui/popups/prompt-text';
import { wrongDeviceNo } from '../device-no';
import type { DeviceRecord } from './device-record';

interface Renumbering<Device> {
  /** What is wrong with a number; nothing when it is right. */
  wrong?: (no: string) => string;
  save: (no: string, device: Device) => Reply;
  saved?: string;
  /** After a success, also when the operator has left. */
  changed?: () => void;
}

/** Changes a device's number. What could not be saved stands in the prompt again. */
export function renumber<Device extends DeviceKey & { no?: string }>(
  record: DeviceRecord<Device>,
  { wrong = wrongDeviceNo, save, saved = '修改成功！', changed }: Renumbering<Device>,
) {
  const alerts = inject(AlertController);
  const toast = inject(ToastService);
  let unsaved: string | undefined;

  return command(async () => {
    const device = record.device()!;
    const no = await promptText(alerts, {
      header: '修改设备编号',
      value: unsaved ?? device.no,
      maxLength: 6,
      digits: true,
    });
    unsaved = no;
    if (no === undefined) return undefined;
    if (wrong(no)) return wrong(no);
    return {
      send: () => save(no, device),
      changed: () => {
        unsaved = undefined;
        record.renumber(no);
        changed?.();
      },
      done: () => toast.showToast(saved),
      away: () => toast.showToast(saved),
      failed: () => record.renew(),
    };
  });
}

interface Recoding<Device> {
  save: (qrCode: string, device: Device) => Reply;
  saved?: string;
}

/** Gives a device the code of a new sticker, which the operator scans. */
export function replaceQrCode<Device extends DeviceKey>(
  record: DeviceRecord<Device>,
  { save, saved = '修改成功！' }: Recoding<Device>,
) {
  const scanner = inject(ScanService);
  const toast = inject(ToastService);

  return command(async () => {
    const device = record.device()!;
    const qrCode = await scanner.scanQRCode();
    if (!qrCode) return undefined;
    return {
      send: () => save(qrCode, device),
      reload: () => record.renew(),
      done: () => toast.showToast(saved),
      away: () => toast.showToast(saved),
    };
  });
}
