import { inject } from '@angular/core';
import type { WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { EventsBusService } from '@core/events-bus.service';
import type { DeviceRecord } from '@devices/detail/device-record';
import { replaceQrCode } from '@devices/detail/relabel';
import { command } from '@ui/flow/command';
import { delay } from 'rxjs';

/** What a drinking-water device does when the operator says so. */
export function waterCommands(record: DeviceRecord<WaterDevice>) {
  const client = inject(WaterService);
  const events = inject(EventsBusService);
  const renewLists = () => events.$emit('clearWaterDeviceListRefresh');

  const drain = command(() => {
    const { virtualId, isDraining } = record.device()!;
    const name = isDraining ? '停止排水' : '开始排水';
    return {
      ask: { header: '温馨提示', message: `确定执行【${name}】操作吗？`, confirm: '确定', mustAnswer: true },
      busy: `正在执行【${name}】操作`,
      // Its record follows a moment later.
      send: () => client.drainWater({ deviceId: virtualId, mode: isDraining ? 2 : 1 }).pipe(delay(500)),
      changed: renewLists,
      said: () => `执行【${name}】操作成功`,
      reload: () => record.reload(),
    };
  });

  const resetFilter = command((filter: string) => {
    const { virtualId } = record.device()!;
    return {
      send: () => client.resetFilter({ virtualId, filter }),
      changed: renewLists,
      said: () => `${filter}复位成功`,
      reload: () => record.reload(),
    };
  });

  return {
    drain,
    resetFilter,
    replaceTapCodes: replaceQrCode(record, {
      save: (qrcode, { virtualId, tapModes = [] }) =>
        client.updateQrcode({ deviceId: virtualId, qrCodes: tapModes.map(tap => ({ ...tap, qrcode })) }),
      saved: '二维码更换成功',
    }),
  };
}
