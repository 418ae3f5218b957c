import { effect, inject, type Signal } from '@angular/core';
import type { DeviceDetail, DeviceKey } from '@api/device-kind.records';
import type { WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import type { Reply } from '@core/request.service';
import type { Setting } from '@ui/flow/certainly';
import { latest } from '@ui/flow/latest';
import { DevicesDetailsService } from '@ui/holders/devices-details.service';
import { map, of } from 'rxjs';

/**
 * The device whose settings a page changes. Its detail has just handed it over; opened by its bare address, the page
 * asks the platform. What the page does to it stays on the page.
 */
export function heldDevice(virtualId: Signal<string>) {
  const client = inject(WaterService);
  const holder = inject(DevicesDetailsService);

  const device = latest((key: DeviceKey): Reply<WaterDevice> => {
    const held = holder.getInfo<WaterDevice>();
    if (held.virtualId === key.virtualId) return of({ code: 0, data: structuredClone(held) as WaterDevice });
    return client.getDeviceDetail(key).pipe(map(({ data, ...reply }) => ({ ...reply, data: data?.device })));
  });
  effect(() => {
    if (virtualId()) void device.load({ virtualId: virtualId() });
  });

  return {
    ...device,
    /** How `certainly` finds out whether a setting has reached the device. */
    shows: (isSet: (device: WaterDevice) => boolean): Setting<DeviceDetail<WaterDevice>> => {
      const key = { virtualId: device.value()!.virtualId };
      return {
        look: how => client.getDeviceDetail(key, how),
        isSet: now => !!now?.device && isSet(now.device),
      };
    },
  };
}
