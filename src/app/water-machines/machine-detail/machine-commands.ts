/*
 * Builds the commands that lead to draining a machine and that ask the service for a new dynamic
 * code. Both read the shared record when they run, not when they are built, so they work on the
 * device as it then stands. A bus event writes the end of draining back into that record. The
 * function injects its services and so has to be called in an injection context.
 */
import { DestroyRef, inject } from '@angular/core';
import type { WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import type { DeviceRecord } from '@devices/detail/device-record';
import { machineTraits } from '@devices/water-devices/machine-traits';
import { NavController } from '@ionic/angular';
import { command } from '@ui/flow/command';
import { delay } from 'rxjs';
import { settings } from '@settings';
import { wrongForDraining } from '../drain-water/drain-state';

const DRAIN_HELP = '52eb/7fa9/9fe3';

/** What a water machine does when the operator says so. */
export function machineCommands(record: DeviceRecord<WaterDevice>) {
  const client = inject(WaterService);
  const browser = inject(InAppBrowserService);
  const nav = inject(NavController);
  const stop = inject(EventsBusService).$on('drainingStopped', () => record.update({ isDraining: 0 }));
  inject(DestroyRef).onDestroy(stop);

  return {
    /** Opens the page that drains the machine, or tells how it is done by hand. */
    drain: command(async (_: void, given) => {
      const device = await given(record.current());
      // A text ends the command here, before a page or the browser is opened.
      const wrong = wrongForDraining(device);
      if (wrong) return wrong;
      if (!machineTraits(device.machineConfiguration).drainsRemotely) {
        browser.createBrowser(`${settings.helpPages}${DRAIN_HELP}`);
        return undefined;
      }
      const { virtualId: deviceId, isDraining, waterTemperature } = device;
      // A reading of 103 goes on as 100. A missing one or 0 passes unchanged: Math.min would make
      // NaN of undefined.
      const temperature = waterTemperature && Math.min(100, waterTemperature);
      const queryParams = { deviceId, isDraining, temperature };
      nav.navigateForward('/clearwater-home/norvu-machine-drainwater', { queryParams });
      return undefined;
    }),

    makeDynamicCode: command(() => ({
      busy: '生成中...',
      // The machine shows it a moment later.
      send: () => client.genDynamicCode({ deviceId: record.device()!.virtualId }).pipe(delay(300)),
      said: () => '动态码生成成功',
    })),
  };
}
