import { effect, inject, type Signal } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import type { WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { type Reply, withData } from '@core/request.service';
import { latest } from '@ui/flow/latest';
import { DevicesDetailsService } from '@ui/holders/devices-details.service';
import { of } from 'rxjs';

/**
 * The device whose settings a page changes: as its detail has just handed it over. A page that was opened by its bare
 * address asks the platform.
 */
export function heldDevice(virtualId: Signal<string>) {
  const client = inject(WaterService);
  const holder = inject(DevicesDetailsService);

  const device = latest((key: DeviceKey): Reply<WaterDevice> => {
    const held = holder.getInfo<WaterDevice>();
    return held.virtualId === key.virtualId
      ? of({ code: 0, data: structuredClone(held) as WaterDevice })
      : client.getDeviceDetail(key).pipe(withData(data => data?.device));
  });
  effect(() => {
    if (virtualId()) void device.load({ virtualId: virtualId() });
  });
  return device;
}
