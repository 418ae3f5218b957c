/*
 * Reads and records how much water the outlets of a water machine give. Its three endpoints share
 * one permission and find the machine through machineOf, which refuses devices without one. The
 * calibrations array of the machine is the shared state: getCalibrateInfo returns it and
 * calibrateWaterVolume replaces it.
 */
import type { DeviceIdKey } from '../../src/app/api/device-kind.records';
import type { Api } from '../api';
import { refuse } from '../refuse';
import { sameId } from '../rows';
import type { World } from '../world';
import { machineOf } from './machine-of';

/** How much an outlet of a water machine really gives, as operators measure it. */
export function machineCalibration(api: Api, world: World) {
  api.post<DeviceIdKey>(
    'device/getCalibrateInfo',
    { rights: 'waterDeviceWaterQuantity', needs: ['deviceId'] },
    ({ deviceId }, call) => ({
      tapInfos: machineOf(world, deviceId, call).machine.calibrations,
    }),
  );

  api.post<DeviceIdKey & { tapNo: number }>(
    'device/takeWater',
    { rights: 'waterDeviceWaterQuantity', needs: ['deviceId', 'tapNo'] },
    ({ deviceId }, call) => {
      if (machineOf(world, deviceId, call).device.offlineSince) refuse('设备离线，指令下发失败');
    },
  );

  api.post<DeviceIdKey & { tapNo: number; volumes: number[] }>(
    'device/calibrateWaterVolume',
    { rights: 'waterDeviceWaterQuantity', needs: ['deviceId', 'tapNo', 'volumes'] },
    ({ deviceId, tapNo, volumes }, call) => {
      if (volumes.length < 3 || !volumes.every(volume => volume > 0)) refuse('取样数据不正确', 1400);
      const { machine } = machineOf(world, deviceId, call);
      // The outlet's old row is dropped before the new one goes to the end, so recalibrating
      // outlet 2 leaves one row for it, not two.
      machine.calibrations = [
        ...machine.calibrations.filter(row => !sameId(row.tapNo, tapNo)),
        { tapNo, time: world.now(), operator: call.operator.username },
      ];
    },
  );
}
