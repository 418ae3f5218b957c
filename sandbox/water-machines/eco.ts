/*
 * Switches the eco mode of a water machine and stores its temperatures. The switch and the
 * temperatures are separate state, isEco and eco, so setting one leaves the other alone.
 * queryEcoConf joins both with the device's timers of job types 5 and 6, which this code reads but
 * does not write.
 */
import type { DeviceIdKey } from '../../src/app/api/device-kind.records';
import type { EcoSettings, SetEcoTemperaturesRequest } from '../../src/app/api/water.records';
import type { Api } from '../api';
import { refuse } from '../refuse';
import type { World } from '../world';
import { machineOf } from './machine-of';

/** The eco mode of water machines. Its timers are kept with the others of the device. */
export function machineEco(api: Api, world: World) {
  api.post<DeviceIdKey>('device/water/queryEcoConf', { needs: ['deviceId'] }, ({ deviceId }, call) => {
    const { device, machine } = machineOf(world, deviceId, call);
    // Going type by type puts the timers of type 5 before those of type 6 in cron, whatever their
    // order on the device.
    const timers = [5, 6].flatMap(type => device.timers.filter(({ jobType }) => jobType === type));
    return {
      ecoMode: machine.isEco ? 1 : 0,
      cron: timers.map(({ disabled, spec }) => ({ disabled, spec })),
      conf: machine.eco ? JSON.stringify(machine.eco) : '',
    } satisfies EcoSettings;
  });

  api.post<DeviceIdKey & { ecoMode: 0 | 1 }>(
    'device/water/setEco',
    { rights: 'waterEnergySaving', needs: ['deviceId', 'ecoMode'] },
    ({ deviceId, ecoMode }, call) => {
      const { device, machine } = machineOf(world, deviceId, call);
      if (device.offlineSince) refuse('设备离线，指令下发失败');
      machine.isEco = ecoMode === 1;
    },
  );

  api.post<SetEcoTemperaturesRequest>(
    'device/water/setEcoConf',
    {
      rights: 'waterEnergySaving',
      needs: ['deviceId', 'heatingTemperature', 'holdingTemperature', 'waterLevel'],
    },
    ({ deviceId, heatingTemperature, holdingTemperature, waterLevel }, call) => {
      // The two must lie at least 10 apart: heating at 90 allows holding at 80 and refuses 81.
      if (holdingTemperature > heatingTemperature - 10) refuse('保温温度过高', 1400);
      machineOf(world, deviceId, call).machine.eco = {
        ecoHeatingTemperature: heatingTemperature,
        ecoHoldingTemperature: holdingTemperature,
        ecoWaterLevel: waterLevel,
      };
    },
  );
}
