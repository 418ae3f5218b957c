import { inject } from '@angular/core';
import type { WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import type { DeviceRecord } from '@devices/detail/device-record';
import { replaceQrCode } from '@devices/detail/relabel';
import { command } from '@ui/flow/command';
import { delay } from 'rxjs';

/** What a drinking-water device does when the operator says so. */
export function waterCommands(record: DeviceRecord<WaterDevice>) {
  const client = inject(WaterService);

  const drain = command(() => {
    // The word and what is sent belong together, whatever the record says when he confirms.
    const { virtualId, isDraining } = record.device()!;
    const name = isDraining ? '停止排水' : '开始排水';
    return {
      ask: { header: '温馨提示', message: `确定执行【${name}】操作吗？`, confirm: '确定', mustAnswer: true },
      busy: `正在执行【${name}】操作`,
      // Its record follows a moment later.
      ...record.setting(
        { isDraining: !isDraining },
        client.drainWater({ deviceId: virtualId, mode: isDraining ? 2 : 1 }).pipe(delay(500)),
      ),
      said: () => `执行【${name}】操作成功`,
    };
  });

  /** One by one or together: each goes its own way. */
  const resetFilter = command(
    (filter: string) => {
      const { virtualId } = record.device()!;
      return {
        send: () => client.resetFilter({ virtualId, filter }),
        reload: () => record.follow(),
        said: () => `${filter}复位成功`,
      };
    },
    { besides: filter => filter },
  );

  return {
    drain,
    resetFilter,
    replaceTapCodes: replaceQrCode(record, {
      save: (qrcode, { virtualId, tapModes = [] }) =>
        client.updateQrcode({ deviceId: virtualId, qrCodes: tapModes.map(tap => ({ ...tap, qrcode })) }),
      has: ({ tapModes }, code) => !!tapModes?.length && tapModes.every(({ qrcode }) => qrcode === code),
      saved: '二维码更换成功',
    }),
  };
}
