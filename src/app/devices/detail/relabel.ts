import { inject } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import { ScanService } from '@core/scan.service';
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
  let unsaved: string | undefined;

  /** The number with a sign of the operator's: an empty one is an answer, too. */
  const ask = async (before?: string) => {
    const no = await promptText(alerts, {
      header: '修改设备编号',
      value: unsaved ?? before,
      maxLength: 6,
      digits: true,
    });
    unsaved = no;
    return no === undefined ? undefined : { no };
  };

  return command(async (_: void, given) => {
    const device = record.device()!;
    const { no } = await given(ask(device.no));
    if (wrong(no)) return wrong(no);
    return {
      send: () => save(no, device),
      changed: () => {
        unsaved = undefined;
        record.renumber(no);
        changed?.();
      },
      // The list shows the number, too, and he may be back there.
      reload: failed => failed && record.follow(),
      said: () => saved,
    };
  });
}

interface Recoding<Device> {
  save: (qrCode: string, device: Device) => Reply;
  /** Whether a device with outlets has this code: they tell. */
  has?: (device: Device, qrCode: string) => boolean;
  saved?: string;
}

/** Gives a device the code of a new sticker, which the operator scans. */
export function replaceQrCode<Device extends DeviceKey & { qrCode?: string }>(
  record: DeviceRecord<Device>,
  { save, has, saved = '修改成功！' }: Recoding<Device>,
) {
  const scanner = inject(ScanService);

  return command(async (_: void, given) => {
    const device = record.device()!;
    const qrCode = await given(scanner.scanQRCode());
    return {
      send: () => save(qrCode, device),
      reload: failed => (failed || has) && record.follow(),
      // On a slow line he would else copy the old code.
      changed: () => has || record.confirm({ qrCode } as Partial<Device>),
      said: () => saved,
    };
  });
}
