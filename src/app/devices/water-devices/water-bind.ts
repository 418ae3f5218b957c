import { inject } from '@angular/core';
import type { BoundDevice } from '@api/device-kind.records';
import type { BindWaterRequest } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { NavController } from '@ionic/angular';
import type { CommandSteps } from '@ui/flow/command';

/** What the button "开始绑定" of a drinking-water device does once its form is right: binds, and shows the result. */
export function waterBind() {
  const client = inject(WaterService);
  const nav = inject(NavController);

  return (request: BindWaterRequest): CommandSteps<BoundDevice> => ({
    busy: '设备绑定中...',
    send: () => client.bindClearWaterDevices(request),
    done: device => {
      const { virtualId, bindMsg } = device ?? {};
      return nav.navigateForward('/clearwater-home/bind-result', { queryParams: { virtualId, bindMsg } });
    },
  });
}
