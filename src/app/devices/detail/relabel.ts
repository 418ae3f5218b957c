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
  /** Loads the device again; else its number alone changes on the page. */
  reload?: () => unknown;
}

/** Changes a device's number. */
export function renumber<Device extends DeviceKey & { no?: string }>(
  record: DeviceRecord<Device>,
  { wrong = wrongDeviceNo, save, saved = '修改成功！', changed, reload }: Renumbering<Device>,
) {
  const alerts = inject(AlertController);
  /** An empty number is an answer, too. */
  const ask = async (value?: string) => {
    const no = await promptText(alerts, { header: '修改设备编号', value, maxLength: 6, digits: true });
    return no === undefined ? undefined : { no };
  };

  return command(async (_: void, given) => {
    const device = record.device()!;
    const { no } = await given(ask(device.no));
    if (wrong(no)) return wrong(no);
    return {
      send: () => save(no, device),
      changed: () => {
        record.update({ no } as Partial<Device>);
        changed?.();
      },
      said: () => saved,
      reload,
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

  return command(async (_: void, given) => {
    const device = record.device()!;
    const qrCode = await given(scanner.scanQRCode());
    return { send: () => save(qrCode, device), said: () => saved, reload: () => record.reload() };
  });
}
