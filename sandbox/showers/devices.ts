/*
 * Serves bound showers to the app: lists with tips, details, commands and settings. It also joins
 * them to the shared device list, the scannable codes and the network events of the sandbox.
 * Routes find a shower through showerOf, which looks it up on behalf of the caller, or through
 * reached, which in addition refuses one that is offline. Changes are made directly on the shared
 * shower objects, so the next list or detail shows them.
 */
import type {
  BatchResult,
  ChangePasswordRequest,
  DeviceDetail,
  DeviceIdKey,
  DeviceKey,
  DisuseRequest,
} from '../../src/app/api/device-kind.records';
import { ModuleType } from '../../src/app/api/device.constants';
import type {
  BatchFreeRequest,
  BatchOfflineFreeRequest,
  KeySensitivity,
  ListedShower,
  Shower,
  ShowerCalibration,
  ShowerPayMode,
} from '../../src/app/api/shower.records';
import type { Api, Call } from '../api';
import { incomeOf, onlineStatus } from '../devices/device-figures';
import { deviceLists } from '../devices/device-lists';
import { Devices } from '../devices/devices';
import { SimCards } from '../finance/sim-cards';
import { Prices } from '../prices/prices';
import { refuse } from '../refuse';
import { amongIds } from '../rows';
import { Places } from '../stores/places';
import { Surroundings } from '../surroundings';
import type { World } from '../world';
import { type BoundShower, isOnNetwork, SHOWER_TYPES, Showers } from './showers';

/**
 * In milliseconds, like the world's clock.
 */
const DAY = 24 * 3_600_000;

/** Showers in lists and details, their commands and settings. */
export function showerDevices(api: Api, world: World) {
  const showers = world.the(Showers);
  const places = world.the(Places);
  // The kind is worked out from the room: a shower with a roomId counts as showerRoom, one without
  // as showerPublic.
  world.the(Devices).join(
    () => showers.all,
    ({ roomId }) => (roomId ? 'showerRoom' : 'showerPublic'),
  );
  world
    .the(Surroundings)
    .codes.push(() =>
      showers.all
        .filter(({ storeId, qrCode }) => qrCode && storeId === places.stores[0].storeId)
        .map(({ deviceNo, qrCode }) => ({ name: `淋浴 ${deviceNo}号`, code: qrCode })),
    );
  // Brings an offline shower back when its macAddress joins the network. A shower that is already
  // online is left alone, so a repeated join can't reset its status.
  world.the(Surroundings).joins.push(macAddress => {
    const shower = showers.all.find(row => row.macAddress === macAddress && row.offlineSince);
    if (!shower) return;
    shower.offlineSince = undefined;
    showers.setStatus(shower, 'idle');
  });

  const showerOf = (id: unknown, call: Call) => showers.named('virtualId', id, call);
  // For commands the shower itself must receive. Routes that use showerOf instead also work on an
  // offline shower.
  const reached = (id: unknown, call: Call) => {
    const shower = showerOf(id, call);
    return shower.offlineSince ? refuse('设备离线，指令下发失败') : shower;
  };

  // Takes the last match, which relies on orders being kept oldest first. A shower without orders
  // gives 0.
  const lastOrder = ({ virtualId }: BoundShower) =>
    showers.orders.findLast(({ deviceId }) => deviceId === virtualId)?.createAt ?? 0;

  deviceLists(api, world, 'shower', {
    all: () => showers.all,
    rowOf: (shower): ListedShower => ({
      virtualId: shower.virtualId,
      no: shower.deviceNo,
      name: SHOWER_TYPES[shower.subTypeId],
      status: shower.status,
      errorCode: shower.errorCode,
      isFlowErr: shower.hasFlowError,
      isValveErr: shower.hasValveError,
      flowWarnTime: 60,
      valveWarnTime: 5,
      valveWarnOrders: 3,
      moduleType: shower.moduleType,
      onlineStatus: onlineStatus(world, shower),
      duration: world.now() - shower.since,
      consumeMonth: incomeOf(world, showers.orders, shower).month,
      // The first generation says 1 for free through the network, 2 for free without it, 3 for both.
      isFree: (shower.isFree ? 1 : 0) + (shower.isFreeOffline ? 2 : 0),
      subTypeId: shower.subTypeId,
      deviceTypeId: shower.deviceTypeId,
    }),
    tips: [
      { text: '疑似出水故障', tag: 'flowError', highlight: true, holds: row => !!row.hasFlowError },
      { text: '疑似阀体异常', tag: 'valveError', highlight: true, holds: row => !!row.hasValveError },
      { text: '免费用水', tag: 'free', holds: row => row.isFree || row.isFreeOffline },
      {
        text: '7天无订单',
        tag: 'longUnused7Days',
        // Order times are in seconds, hence the factor. A shower that has never had an order gives
        // 0 and so counts as unused too.
        holds: row => lastOrder(row) * 1000 < world.now() - 7 * DAY,
      },
    ],
    tests: { machineTypeIds: ({ subTypeId }, ids) => amongIds(ids, subTypeId) },
  });

  api.get('device/shower/scanDevice', { needs: ['qrCode'] }, ({ qrCode }, call) => {
    // Accepts either the customer's code or the sn. The shower found here is looked up again
    // through showerOf, so that the caller's rights apply to a scan as well.
    const shower = showers.all.find(row => row.qrCode === qrCode || row.sn === qrCode);
    return { virtualId: showerOf(shower?.virtualId, call).virtualId };
  });

  // One shower

  api.get('device/shower/detail', { needs: ['virtualId'] }, ({ virtualId }, call): DeviceDetail<Shower> => {
    // Removed showers still have a detail page. They are looked for first and need their own check
    // of the store, as they don't pass through showerOf.
    const gone = showers.removed.find(row => row.virtualId === virtualId && call.sees(row.storeId));
    const shower = gone ?? showerOf(virtualId, call);
    const store = places.storeOf(shower);
    const subject = places.subjectOf(store);
    const order = showers.running(shower);
    const [price] = world.the(Prices).at({ kind: 'shower', storeId: store.storeId });
    const isMesh = shower.moduleType === ModuleType.TYPE_WIFI_MESH;
    // Status is a summary: 3 for disabled, which wins over a running order, then 1 for an order
    // and 0 for the rest, faults included; deviceStatus keeps the exact word. The two free flags
    // differ on purpose: isFree is 0 or 1, isFreeOffline 0 or 2, matching the sum used in the
    // list.
    return {
      device: {
        virtualId: shower.virtualId,
        no: shower.deviceNo,
        sn: shower.sn,
        qrCode: shower.qrCode,
        deviceTypeId: shower.deviceTypeId,
        deviceTypeName: SHOWER_TYPES[shower.subTypeId],
        subDeviceType: shower.subTypeId,
        serviceSubjectId: subject.serviceSubjectId,
        serviceSubjectName: subject.name,
        storeId: shower.storeId,
        roomName: showers.roomOf(shower)?.name,
        priceType: Number(price?.useType ?? 1),
        meshVersion: isMesh ? 'V3.1.0' : undefined,
        bleVersion: shower.bleVersion,
        deviceStatus: shower.status,
        status: shower.status === 'disable' ? 3 : order ? 1 : 0,
        errorCode: shower.errorCode,
        orderNo: order?.orderNo,
        orderId: order?.id,
        online: shower.offlineSince ? 0 : 1,
        moduleType: shower.moduleType,
        macAddr: shower.macAddress,
        isDisabled: shower.status === 'disable' ? 1 : 0,
        isRemoved: gone ? 1 : 0,
        isFree: shower.isFree ? 1 : 0,
        isFreeOffline: shower.isFreeOffline ? 2 : 0,
        isSupportKeySensitivity: !shower.isOld,
        pulse: shower.pulse,
        flowRatio: shower.flowRatio,
      },
      store: { id: store.storeId, name: store.name, serviceObjectName: subject.name },
      simcard: { moduleType: shower.moduleType, ...world.the(SimCards).paidFor(shower) },
    };
  });

  api.get(
    'device/shower/income',
    { rights: 'showerDeviceIncome', needs: ['virtualId'] },
    ({ virtualId }, call) => incomeOf(world, showers.orders, showerOf(virtualId, call)),
  );

  api.get('device/shower/sim', { needs: ['virtualId'] }, ({ virtualId }, call) => {
    // Showers without a 4G module answer with an empty object rather than a refusal.
    if (showerOf(virtualId, call).moduleType !== ModuleType.TYPE_4G) return {};
    return { imei: `8675461${virtualId}`, imsi: `4600813${virtualId}` };
  });

  api.get('device/shower/signal', { needs: ['virtualId'] }, ({ virtualId }, call) => {
    const { moduleType } = reached(virtualId, call);
    const mesh = {
      signalStrengthParent: 196,
      layer: 2,
      signalStrengthRouter: 188,
      totalNodeNum: 6,
      wifiChannel: 6,
    };
    const lte = {
      signalStrength: 179,
      linkQuality: 241,
      signalECL: 0,
      signalCellID: 90211,
      signalPCI: 238,
      signalSNR: 267,
    };
    // The answer is JSON as text, which the receiver has to parse. Module types other than 4G get
    // the mesh figures.
    return JSON.stringify(moduleType === ModuleType.TYPE_4G ? lte : mesh);
  });

  api.get('device/shower/queryOrderByDeviceId', { needs: ['virtualId'] }, ({ virtualId }, call) => ({
    status: showers.running(showerOf(virtualId, call))?.status,
  }));

  // Commands

  api.post<DeviceKey & { deviceNo: string }>(
    'device/shower/updateDeviceNo',
    { rights: 'showerDeviceUpdateNo', needs: ['virtualId', 'deviceNo'] },
    ({ virtualId, deviceNo }, call) => {
      const shower = showerOf(virtualId, call);
      // Checked before the number is written, so a refused number leaves the old one in place.
      showers.checkPlace({ storeId: shower.storeId, no: deviceNo }, shower);
      shower.deviceNo = deviceNo;
    },
  );

  api.post<DisuseRequest>(
    'device/shower/disuse',
    { rights: 'showerDeviceDisuse', needs: ['virtualId', 'disuse'] },
    ({ virtualId, disuse }, call) => {
      const shower = showerOf(virtualId, call);
      // Only disabling is barred during an order. Enabling sets idle whatever the status was
      // before.
      if (disuse && showers.running(shower)) refuse('设备使用中，不可停用');
      showers.setStatus(shower, disuse ? 'disable' : 'idle');
    },
  );

  api.post<DeviceIdKey & { moduleType: number }>(
    'device/shower/reboot',
    { rights: 'showerDeviceRestart', needs: ['deviceId', 'moduleType'] },
    ({ deviceId }, call) => {
      const shower = reached(deviceId, call);
      // A reboot clears a fault only; a disabled shower stays disabled.
      if (shower.status === 'fault') showers.setStatus(shower, 'idle');
    },
  );

  api.post<DeviceKey>('device/shower/resetFlowErr', { needs: ['virtualId'] }, ({ virtualId }, call) => {
    showerOf(virtualId, call).hasFlowError = false;
  });
  api.post<DeviceKey>('device/shower/resetValveErr', { needs: ['virtualId'] }, ({ virtualId }, call) => {
    showerOf(virtualId, call).hasValveError = false;
  });

  // Free water

  api.post<ShowerPayMode>(
    'device/shower/freeWater',
    { rights: 'showerDeviceFreeWater', needs: ['virtualId', 'mode'] },
    ({ virtualId, mode }, call) => {
      // Mode 1 turns free water on and any other value turns it off.
      reached(virtualId, call).isFree = mode === 1;
    },
  );

  api.post<BatchFreeRequest>(
    'device/shower/freeWaterBatch',
    { rights: 'showerDeviceFreeWater', needs: ['deviceIds', 'isFree'] },
    ({ deviceIds, isFree }, call) => {
      if (![0, 1].includes(isFree) || !deviceIds.length) refuse('参数错误', 1400);
      // The whole list is looked up before the loop begins, so one id that is refused stops the
      // batch with nothing changed. Showers that aren't on the network are passed over without a
      // word in the answer.
      for (const shower of deviceIds.map(id => showerOf(id, call))) {
        if (isOnNetwork(shower)) shower.isFree = isFree === 1;
      }
    },
  );

  api.post<BatchOfflineFreeRequest>(
    'device/shower/freeWaterOfflineBatch',
    { rights: 'showerDeviceFreeWater', needs: ['deviceIds', 'isFree'] },
    ({ deviceIds, isFree }, call): BatchResult => {
      // The values differ from the batch above: here 2 turns free water on and 1 turns it off,
      // while there it is 1 and 0.
      if (![1, 2].includes(isFree) || !deviceIds.length) refuse('参数错误', 1400);
      const asked = deviceIds.map(id => showerOf(id, call));
      // Showers that can't take the setting are counted, not refused. If five are asked for, one
      // of them offline and another with subTypeId 1, the answer is 3 successes and 2 failures.
      const able = asked.filter(row => row.subTypeId > 2 && !row.stubborn && !row.offlineSince);
      for (const shower of able) shower.isFreeOffline = isFree === 2;
      return { success: able.length, failed: asked.length - able.length };
    },
  );

  // Settings

  api.post<ShowerCalibration>(
    'device/shower/calibration',
    { rights: 'showerDeviceWaterQuantity', needs: ['deviceId', 'pulses', 'outRatios'] },
    ({ deviceId, pulses: [pulse], outRatios: [ratio] }, call) => {
      // Only the first pulse and the first ratio are read, and the two halves of that ratio must
      // be equal, because a single flowRatio is kept.
      if (!pulse || !ratio || ratio.ratio !== ratio.outRatio) refuse('参数错误', 1400);
      Object.assign(showerOf(deviceId, call), { pulse: pulse.pulse, flowRatio: ratio.ratio });
    },
  );

  // It is a number here: leading zeros are lost on the way.
  api.post<DeviceIdKey>(
    'device/shower/getPassword',
    { rights: 'showerDevicePasswordManage', needs: ['deviceId'] },
    ({ deviceId }, call) => {
      const { password } = showerOf(deviceId, call);
      return { password };
    },
  );

  api.post<ChangePasswordRequest>(
    'device/shower/updatePassword',
    { rights: 'showerDevicePasswordManage', needs: ['deviceId', 'newPassword'] },
    ({ deviceId, oldPassword, newPassword }, call) => {
      // Being offline is refused first, then a wrong old password, then a new one that isn't
      // exactly eight digits; the password changes only after all three.
      const shower = reached(deviceId, call);
      if (oldPassword !== shower.password) refuse('原始密码错误');
      if (!/^\d{8}$/.test(newPassword)) refuse('密码格式错误', 1400);
      shower.password = newPassword;
    },
  );

  api.post<DeviceIdKey>(
    'device/shower/keySensitivityQuery',
    { rights: 'showerDeviceKeySensitivityQuery', needs: ['deviceId'] },
    ({ deviceId }, call) => reached(deviceId, call).sensitivity,
  );

  api.post<DeviceIdKey & { keySensitivity: KeySensitivity }>(
    'device/shower/keySensitivityUpdate',
    { rights: 'showerDeviceKeySensitivityQuery', needs: ['deviceId', 'keySensitivity'] },
    ({ deviceId, keySensitivity }, call) => {
      // Written as a negated range so that undefined and NaN are refused too, since comparisons
      // with them are false. Both 0 and 48 are allowed.
      if (Object.values(keySensitivity).some(value => !(value >= 0 && value <= 48)))
        refuse('灵敏度范围0-48', 1400);
      const shower = reached(deviceId, call);
      // Merges into a new object, so keys missing from the request keep their former values.
      shower.sensitivity = { ...shower.sensitivity, ...keySensitivity };
    },
  );
}
