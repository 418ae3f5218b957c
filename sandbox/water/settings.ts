/*
 * Reads and changes what is set on a water device. Requests look for it among the devices their
 * operator sees and write straight onto the kept record, so the next request finds the change.
 * Heating a batch is the exception: its changes wait in the world's queue, and a second request
 * asks for their outcome by batch key.
 */
import type { ChangePasswordRequest, DeviceIdKey } from '../../src/app/api/device-kind.records';
import type {
  DeviceTimer,
  DrainLogEntry,
  WaterCalibration,
  WaterTemperatureRequest,
} from '../../src/app/api/water.records';
import type { Api, Call } from '../api';
import { refuse } from '../refuse';
import { pageOf, sameId } from '../rows';
import { idsFrom, type World } from '../world';
import { Waters } from './waters';

/** What is set on a drinking-water device: temperatures, timers, calibration, password. */
export function waterSettings(api: Api, world: World) {
  const waters = world.the(Waters);
  const deviceOf = (id: unknown, call: Call) => waters.named(id, call);

  // Temperatures

  const checkHeat = (temperature: number) => {
    // Written as a negation so that NaN, which fails both comparisons, is refused too; 20 and 100
    // themselves pass.
    if (!(temperature >= 20 && temperature <= 100)) refuse('加热温度超出范围', 1400);
  };

  api.post<WaterTemperatureRequest>(
    'device/water/temperature',
    { rights: 'waterTemperatureHeat', needs: ['virtualId', 'temperature'] },
    ({ virtualId, temperature, holdingTemperature }, call) => {
      checkHeat(temperature);
      // Without a `holdingTemperature` in the request the former one is cleared, as
      // `Object.assign` copies undefined too.
      Object.assign(deviceOf(virtualId, call), { temperature, holdingTemperature });
    },
  );

  const nextBatchId = idsFrom(1);
  const batches = new Map<string, Record<string, string>>();

  // One device after the other hears of it; the last of several is out of reach.
  api.post<{ deviceIds: string[]; temperature: number }>(
    'device/water/batchSetWaterTemperature',
    { rights: 'waterTemperatureHeat', needs: ['deviceIds', 'temperature'] },
    ({ deviceIds, temperature }, call) => {
      checkHeat(temperature);
      const states: Record<string, string> = {};
      const batchKey = `heat-${nextBatchId()}`;
      // The map holds the very object that the delayed steps fill in, so asking again shows how
      // far the batch has come.
      batches.set(batchKey, states);
      for (const [index, id] of deviceIds.entries()) {
        const device = deviceOf(id, call);
        // Empty while the device has yet to answer, then '1' for done or '0' for failed.
        states[id] = '';
        // Three devices answer after 2.5, 5 and 7.5 seconds, and the third fails and keeps its
        // temperature. A single device has index 0 and succeeds.
        world.later((index + 1) * 2500, () => {
          const fails = index > 0 && index === deviceIds.length - 1;
          states[id] = fails ? '0' : '1';
          if (!fails) device.temperature = temperature;
        });
      }
      return { batchKey };
    },
  );
  api.post<{ batchKey: string }>(
    'device/water/batchSetTemperatureRes',
    { needs: ['batchKey'] },
    ({ batchKey }) => batches.get(batchKey) ?? refuse('批次不存在', 1404),
  );

  // Timers

  api.get(
    'device/water/cronList',
    { rights: 'waterDeviceBootCron/waterDeviceRemoteDrainage', needs: ['virtualId'] },
    ({ virtualId }, call) => deviceOf(virtualId, call).timers,
  );
  api.post<{ parameters: DeviceTimer[] }>(
    'device/water/cronUpsert',
    { rights: 'waterDeviceBootCron/waterDeviceRemoteDrainage', needs: ['parameters'] },
    ({ parameters }, call) => {
      for (const timer of parameters) {
        // Counts the parts between single spaces, as in '0 30 2 * * ?'; what they say is not
        // checked.
        if (timer.spec.split(' ').length !== 6) refuse('定时格式不正确', 1400);
        const device = deviceOf(timer.deviceId, call);
        // A device has one timer for each `jobType`: the new one replaces its predecessor and goes
        // to the end.
        device.timers = [...device.timers.filter(({ jobType }) => jobType !== timer.jobType), timer];
      }
    },
  );

  api.post<DeviceIdKey & { skip: number; limit: number }>(
    'device/water/drainWaterLog',
    { rights: 'waterDeviceRemoteDrainage', needs: ['deviceId', 'skip', 'limit'] },
    ({ deviceId, ...page }, call): DrainLogEntry[] => pageOf(deviceOf(deviceId, call).drainLog, page),
  );

  // Measures

  api.post<WaterCalibration>(
    'device/water/calibration',
    { rights: 'waterDeviceWaterQuantity', needs: ['deviceId', 'pulses'] },
    ({ deviceId, pulses, outRatios = [], timeRatios = [] }, call) => {
      const device = deviceOf(deviceId, call);
      for (const tap of device.taps) {
        const own = <Row extends { tapNo: number }>(rows: Row[]) =>
          rows.find(row => sameId(row.tapNo, tap.tapNo));
        // An outlet without a row keeps its value: if `pulses` names only outlet 1, outlet 0 stays
        // as it was. A 0 that was sent is stored, since `??` passes over only null and undefined.
        tap.pulse = own(pulses)?.pulse ?? tap.pulse;
        tap.outRatio = own(outRatios)?.outRatio ?? tap.outRatio;
        tap.timeRatio = own(timeRatios)?.timeRatio ?? tap.timeRatio;
      }
    },
  );

  // Password

  api.post<DeviceIdKey>('device/water/getPassword', { needs: ['deviceId'] }, ({ deviceId }, call) => ({
    password: deviceOf(deviceId, call).password,
  }));
  api.post<ChangePasswordRequest>(
    'device/water/updatePassword',
    { needs: ['deviceId', 'newPassword'] },
    ({ deviceId, oldPassword, newPassword }, call) => {
      const device = deviceOf(deviceId, call);
      // `oldPassword` is not among the needs, but leaving it out ends here, as undefined equals no
      // password.
      if (oldPassword !== device.password) refuse('原始密码不正确');
      if (!/^\d{6,8}$/.test(newPassword)) refuse('密码格式不正确', 1400);
      device.password = newPassword;
    },
  );
}
