import { inject } from '@angular/core';
import type { WaterDevice } from '@api/water.records';
import { DevicesDetailsService } from '@ui/holders/devices-details.service';

/** The device whose settings a page changes, as its detail has just handed it over: a copy, for not all that is typed is saved. */
export const heldDevice = (): Partial<WaterDevice> =>
  structuredClone(inject(DevicesDetailsService).getInfo<WaterDevice>());
