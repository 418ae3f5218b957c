/*
 * Builds the commands that the detail page offers for its device. Each takes the current device
 * from the record when it starts, sends one request and shares the same follow-up: a refresh event
 * for the device list and a reload of the record.
 */
import { inject } from '@angular/core';
import type { WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { EventsBusService } from '@core/events-bus.service';
import { ScanService } from '@core/scan.service';
import type { DeviceRecord } from '@devices/detail/device-record';
import { command } from '@ui/flow/command';
import { delay } from 'rxjs';

/** What a drinking-water device does when the operator says so. */
export function waterCommands(record: DeviceRecord<WaterDevice>) {
  const client = inject(WaterService);
  const events = inject(EventsBusService);
  const scanner = inject(ScanService);
  const afterwards = {
    changed: () => events.$emit('clearWaterDeviceListRefresh'),
    reload: () => record.reload(),
  };

  const drain = command(() => {
    // The flag is read once, so question, request and messages agree: a draining device gets 停止排水
    // with mode 2, any other 开始排水 with mode 1. The device must be loaded by now.
    const { virtualId, isDraining } = record.device()!;
    const name = isDraining ? '停止排水' : '开始排水';
    return {
      ask: { header: '温馨提示', message: `确定执行【${name}】操作吗？`, confirm: '确定', mustAnswer: true },
      busy: `正在执行【${name}】操作`,
      // The device's record follows a moment after the reply.
      send: () => client.drainWater({ deviceId: virtualId, mode: isDraining ? 2 : 1 }).pipe(delay(500)),
      said: () => `执行【${name}】操作成功`,
      ...afterwards,
    };
  });

  const resetFilter = command((filter: string) => {
    const { virtualId } = record.device()!;
    return {
      send: () => client.resetFilter({ virtualId, filter }),
      said: () => `${filter}复位成功`,
      ...afterwards,
    };
  });

  /** All outlets get the same code. */
  const replaceTapCodes = command(async (_: void, given) => {
    const { virtualId, tapModes = [] } = record.device()!;
    // The request is built from the scanned code, so the scan has to come first. Each outlet keeps
    // its other fields and just gets the new qrcode.
    const qrcode = await given(scanner.scanQRCode());
    const qrCodes = tapModes.map(tap => ({ ...tap, qrcode }));
    return {
      send: () => client.updateQrcode({ deviceId: virtualId, qrCodes }),
      said: () => '二维码更换成功',
      ...afterwards,
    };
  });

  return { drain, resetFilter, replaceTapCodes };
}
