import { effect, inject, type Signal } from '@angular/core';
import type { DeviceDetail, DeviceKey } from '@api/device-kind.records';
import type { WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { type Reply, type RequestOptions, withData } from '@core/request.service';
import type { Setting } from '@ui/flow/certainly';
import { latest } from '@ui/flow/latest';
import { DevicesDetailsService } from '@ui/holders/devices-details.service';
import { catchError, concat, EMPTY, filter, of, retry } from 'rxjs';
import { OBEYS_WITHIN_MS, onDeviceChanges } from '../device-changes.service';

/**
 * The device whose settings a page changes. Its detail has just handed it over; opened by its bare address, the page
 * asks the platform. What the page does to it stays on the page, which has to keep what is typed when the device comes anew.
 */
export function heldDevice(virtualId: Signal<string>) {
  const client = inject(WaterService);
  const holder = inject(DevicesDetailsService);

  const ask = (key: DeviceKey): Reply<WaterDevice> =>
    client.getDeviceDetail(key).pipe(withData(data => data?.device));
  const device = latest((key: DeviceKey): Reply<WaterDevice> => {
    const held = holder.getInfo<WaterDevice>();
    if (held.virtualId !== key.virtualId) return ask(key);
    // It may be minutes old, and a colleague's settings since then are not to be saved over.
    const now = ask(key, { quiet: true }).pipe(
      filter(({ data }) => !!data),
      catchError(() => EMPTY),
    );
    return concat(of({ code: 0, data: structuredClone(held) as WaterDevice }), now);
  });
  effect(() => {
    if (virtualId()) void device.load({ virtualId: virtualId() });
  });
  const renew = () => {
    const look = ask({ virtualId: virtualId() }, { quiet: true });
    device.beside(look.pipe(retry({ count: 3, delay: OBEYS_WITHIN_MS })));
  };

  return {
    ...device,
    /** As the platform has it now: what was handed over is no answer. */
    again: () => ask({ virtualId: virtualId() }),
    /** How `certainly` finds out whether a setting has reached the device. */
    shows: (isSet: (device: WaterDevice) => boolean): Setting<DeviceDetail<WaterDevice>> => {
      const key = { virtualId: device.value()!.virtualId };
      return {
        look: () => client.getDeviceDetail(key),
        isSet: now => !!now?.device && isSet(now.device),
      };
    },
  };
}
