/*
 * Carries out what operators order a drinking-water device to do and changes its settings, codes
 * and binding. Handlers find the device through deviceOf and change that shared object, so lists
 * and details show the result. Switching, draining, free water and the signal need a device that
 * is online; the other endpoints work offline too. Switching and the end of a drain happen later,
 * through world.later, after the request has been answered.
 */
import type {
  DeviceIdKey,
  DeviceKey,
  DisuseRequest,
  ModuleInfo,
} from '../../src/app/api/device-kind.records';
import type { WaterSignal, WaterTapCode } from '../../src/app/api/water.records';
import type { Api, Call } from '../api';
import { refuse } from '../refuse';
import type { World } from '../world';
import { type BoundWater, Waters } from './waters';

/** What operators tell a drinking-water device to do, and how they keep it. */
export function waterCommands(api: Api, world: World) {
  const waters = world.the(Waters);
  const deviceOf = (id: unknown, call: Call) => waters.named(id, call);
  const checkOnline = ({ offlineSince }: BoundWater) => {
    if (offlineSince) refuse('设备离线，指令下发失败');
  };

  // The device hears of it a few seconds later.
  api.post<DeviceKey & { mode: 0 | 1 }>(
    'device/water/shutdown',
    { rights: 'waterDeviceRemoteBoot', needs: ['virtualId', 'mode'] },
    ({ virtualId, mode }, call) => {
      const device = deviceOf(virtualId, call);
      checkOnline(device);
      // The request still succeeds, but the status stays as it was.
      if (device.whenSwitched === 'ignores it') return;
      // For these four seconds the device keeps its old status, so a caller has to ask again to
      // see the change.
      world.later(4000, () => {
        // Here mode no longer matters. Setting offlineSince along with the status makes
        // checkOnline refuse the commands that follow.
        if (device.whenSwitched === 'goes offline') {
          waters.setStatus(device, 'offline');
          device.offlineSince = world.now();
        } else waters.setStatus(device, mode ? 'idle' : 'shutdown');
      });
    },
  );

  api.post<DeviceIdKey & { mode: 1 | 2 }>(
    'device/water/drainWater',
    { rights: 'waterDeviceRemoteDrainage', needs: ['deviceId', 'mode'] },
    ({ deviceId, mode }, call) => {
      const device = deviceOf(deviceId, call);
      checkOnline(device);
      // This check comes before the mode is read, so a device that is shut down refuses a stop as
      // well as a start.
      if (device.status === 'shutdown') refuse('设备关机，无法排水');
      device.isDraining = mode === 1;
      // Stopping ends here: the log and the timer below belong to a start.
      if (!device.isDraining) return;
      // Takes the last matching order in the array, which therefore has to be in order of time.
      const last = waters.orders.findLast(order => order.deviceId === deviceId)?.createAt ?? 0;
      // Hours since that order. createAt is in seconds and the clock in milliseconds; an order
      // 7200 seconds old gives 2, and no order gives 0.
      const duration = last ? (world.now() / 1000 - last) / 3600 : 0;
      const { username: manager } = call.operator;
      // Newest entry first.
      device.drainLog.unshift({ drainType: 1, createdAt: world.now(), duration, manager });
      // A water machine goes to sleep when it is empty.
      world.later(device.machine ? 170_000 : 30 * 60_000, () => {
        // If the drain is already stopped when the timer fires, nothing happens and a water
        // machine is not put to sleep.
        if (!device.isDraining) return;
        device.isDraining = false;
        if (device.machine) waters.setStatus(device, 'shutdown');
      });
    },
  );
  api.post<DeviceIdKey>('device/water/drainWaterStatus', { needs: ['deviceId'] }, ({ deviceId }, call) => ({
    drainStatus: deviceOf(deviceId, call).isDraining ? 1 : 0,
  }));

  api.post<DeviceKey & { mode: 1 | 2 }>(
    'device/water/freeWater',
    { rights: 'waterDeviceFreeWater', needs: ['virtualId', 'mode'] },
    ({ virtualId, mode }, call) => {
      const device = deviceOf(virtualId, call);
      checkOnline(device);
      device.isFree = mode === 1;
    },
  );

  api.post<DisuseRequest>(
    'device/water/disuse',
    { rights: 'waterDeviceDisuse', needs: ['virtualId', 'disuse'] },
    ({ virtualId, disuse }, call) => {
      const device = deviceOf(virtualId, call);
      // A running order blocks taking the device out of use, but not putting it back.
      if (disuse && waters.currentOrder(device)) refuse('设备使用中，不可停用');
      waters.setStatus(device, disuse ? 'disable' : 'idle');
    },
  );

  api.post<DeviceKey & { deviceNo: string }>(
    'device/water/updateDeviceNo',
    { rights: 'waterDeviceNumber', needs: ['virtualId', 'deviceNo'] },
    ({ virtualId, deviceNo }, call) => {
      const device = deviceOf(virtualId, call);
      // The device goes along as the third argument because it already holds a number in this
      // store; binding has no device to pass yet.
      waters.checkNo(device.storeId, deviceNo, device);
      device.deviceNo = deviceNo;
    },
  );

  api.post<DeviceIdKey & { qrCodes: (WaterTapCode & { tapNo?: number })[] }>(
    'device/water/updateQrcode',
    { needs: ['deviceId', 'qrCodes'] },
    ({ deviceId, qrCodes }, call) => {
      const device = deviceOf(deviceId, call);
      for (const { tapNo, qrcode } of qrCodes) {
        // A code held by another outlet of the same device is allowed, so two outlets can swap
        // codes in one request.
        const holder = waters.all.find(other => other.taps.some(tap => tap.tapQrCode === qrcode));
        if (holder && holder !== device) refuse('该二维码已绑定其他设备');
        // The comparison is strict: a row without tapNo matches an outlet that has no number
        // either.
        const tap = device.taps.find(row => row.tapNo === tapNo) ?? refuse('出水口不存在', 1400);
        tap.tapQrCode = qrcode;
      }
    },
  );

  api.post<DeviceKey & { filter: string }>(
    'device/water/resetFilter',
    { rights: 'waterFilterInfo', needs: ['virtualId', 'filter'] },
    ({ virtualId, filter }, call) => {
      // The empty default makes a device without filter elements fail the check below, so the
      // write reaches the device's own object.
      const { filterElement = {} } = deviceOf(virtualId, call);
      if (!(filter in filterElement)) refuse('滤芯不存在', 1400);
      // Back to full life in percent, above the limit of 30 under which devices.ts counts a filter
      // as due.
      filterElement[filter] = 100;
    },
  );

  api.post<DeviceKey>('device/water/resetFlowErr', { needs: ['virtualId'] }, ({ virtualId }, call) => {
    deviceOf(virtualId, call).isFlowErr = false;
  });

  api.post<DeviceKey & { sn: string }>(
    'device/water/unbind',
    { rights: 'waterDeviceUnbind', needs: ['virtualId', 'sn'] },
    ({ virtualId, sn }, call) => {
      const device = deviceOf(virtualId, call);
      // The caller has to repeat the device code exactly, so the id alone does not unbind
      // anything.
      if (device.qrCode !== sn) refuse('设备二维码不正确', 1400);
      if (waters.currentOrder(device)) refuse('设备使用中，不可删除');
      waters.remove(device);
    },
  );

  api.get('device/water/moduleInfo', { needs: ['virtualId'] }, ({ virtualId }, call): ModuleInfo => {
    const { offlineSince } = deviceOf(virtualId, call);
    // An offline device gives its imei but no imsi.
    return { imei: `8675460${virtualId}`, imsi: offlineSince ? undefined : `4600812${virtualId}` };
  });

  api.get('device/water/signal', { needs: ['virtualId'] }, ({ virtualId }, call): WaterSignal => {
    const device = deviceOf(virtualId, call);
    checkOnline(device);
    // Brand 13, the FACE_SCREEN of binding.ts, reports its signal in other fields than the rest.
    if (device.brandId === 13) return { '4Ginfo': 4, asu: 45, dBm: -95 };
    return {
      signalStrength: -71,
      linkQuality: 24,
      signalECL: 0,
      signalCellID: 182731,
      signalPCI: 238,
      signalSNR: 17,
    };
  });
}
