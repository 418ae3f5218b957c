/*
 * Registers the endpoints for bound washers and washing boxes: lists, scanning, details, remote
 * commands, upkeep and coin prices. Most requests find their washer through washerOf, which passes
 * the call along to the lookup, then read or change that live object. Orders and status changes go
 * through Washers, while BoxedWashers checks new stickers and takes back washers that are unbound.
 * At the start the washers and boxes also join the shared device registry and the list of codes to
 * scan.
 */
import type {
  DeviceDetail,
  DeviceIdKey,
  DeviceKey,
  DisuseRequest,
} from '../../src/app/api/device-kind.records';
import { ModuleType } from '../../src/app/api/device.constants';
import { nameOfDeviceType, hasBluetooth, hasBluetoothOnly } from '../../src/app/api/washer.constants';
import type {
  ListedWasher,
  SetCoinPriceRequest,
  Washer,
  WasherCommand,
  WasherProgram,
} from '../../src/app/api/washer.records';
import type { Api, Call } from '../api';
import { incomeOf, onlineStatus } from '../devices/device-figures';
import { deviceLists } from '../devices/device-lists';
import { Devices } from '../devices/devices';
import { SimCards } from '../finance/sim-cards';
import { Launchers } from '../launchers/launchers';
import { Places } from '../stores/places';
import { refuse } from '../refuse';
import { amongIds, oneOf } from '../rows';
import { Surroundings } from '../surroundings';
import { WasherBatches } from './batches';
import { BoxedWashers } from './binding';
import { type BoundWasher, Ended, isBox, WASHER_TYPES, Washers } from './washers';
import type { World } from '../world';

const DAY = 24 * 3_600_000;

/** Washers in lists and details, their commands and their upkeep. */
export function washerDevices(api: Api, world: World) {
  const washers = world.the(Washers);
  const places = world.the(Places);
  const boxes = world.the(BoxedWashers);
  world.the(Devices).join(
    () => washers.all,
    () => 'washer',
  );
  world.the(Devices).join(() => washers.boxes);

  // Offers the codes of the first store for scanning. They are collected at each call, so a
  // changed number or sticker shows up.
  world.the(Surroundings).codes.push(() =>
    [...washers.all, ...washers.boxes]
      .filter(({ storeId }) => storeId === places.stores[0].storeId)
      .map(({ deviceNo, deviceTypeId, qrCode }) => ({
        name: `${nameOfDeviceType(deviceTypeId)} ${deviceNo}号`,
        code: qrCode,
      })),
  );

  const washerOf = (id: unknown, call: Call) => washers.named('virtualId', id, call);

  const isOfType = ({ deviceTypeId }: BoundWasher, ids: unknown[]) => amongIds(ids, deviceTypeId);

  deviceLists(api, world, 'washer', {
    all: () => [...washers.all, ...washers.boxes],
    // Washers and boxes share one endpoint. Without a filter on isBox the list is about washers,
    // and with one it is about boxes.
    isMeant: (device, filters) => isBox(device) === filters.some(({ field }) => field === 'isBox'),
    rowOf: (washer): ListedWasher => ({
      virtualId: washer.virtualId,
      no: washer.deviceNo,
      name: nameOfDeviceType(washer.deviceTypeId),
      status: washer.status,
      errorCode: washer.errorCode,
      duration: world.now() - washer.since,
      deviceTypeId: washer.deviceTypeId,
      moduleType: washer.moduleType,
      onlineStatus: onlineStatus(world, washer),
      incomeMonth: incomeOf(world, washers.ordersOf(washer), washer).month,
      isScrapped: washer.isScrapped,
      isSlotMachine: !!washer.coinPrices,
    }),
    tips: [
      { text: '主板参数异常', tag: 'scrapped', highlight: true, holds: row => !!row.isScrapped },
      {
        text: '7天无订单',
        tag: 'longUnused7Days',
        // Orders count in seconds, hence the factor 1000. A washer without an order counts from 0
        // and so gets this tip as well.
        holds: row => (washers.latestOrder(row)?.createAt ?? 0) * 1000 < world.now() - 7 * DAY,
      },
      { text: '可投币', tag: 'slotMachine', holds: row => !!row.coinPrices },
    ],
    tests: {
      deviceTypeId: isOfType,
      machineTypeIds: isOfType,
      // The comparison is strict, so the flag must arrive as a boolean and not as text.
      isBox: (device, [flag]) => isBox(device) === flag,
    },
  });

  api.get('device/washer/scanDevice', { needs: ['qrCode'] }, ({ qrCode }, call) => {
    const known = [...washers.all, ...washers.boxes];
    // Either code will do: the sticker for customers or the serial code of the device.
    const washer = known.find(row => row.qrCode === qrCode || row.sn === qrCode);
    // The second lookup applies the call to the washer found. A code that matches nothing passes
    // undefined on, so it ends like an unknown id.
    return { virtualId: washerOf(washer?.virtualId, call).virtualId };
  });

  // One washer

  const launcherOf = (washer: BoundWasher): Washer['isRelatedDevice'] => {
    // Without a launcher beside the washer both flags are false and the id is empty.
    const launcher = world.the(Launchers).beside(washer);
    // Ownership is compared by franchisee, found from the row through its store and the subject of
    // that store. Two different stores can therefore have the same owner.
    const ownerOf = (row: { storeId: number }) => places.subjectOf(places.storeOf(row)).franchiseeId;
    return {
      isBindWashingPartner: !!launcher,
      isWasherOwner: !!launcher && ownerOf(launcher) === ownerOf(washer),
      washingPartnerId: launcher?.virtualId ?? '',
    };
  };

  api.get('device/washer/detail', { needs: ['virtualId'] }, ({ virtualId }, call): DeviceDetail<Washer> => {
    const washer = washerOf(virtualId, call);
    const store = places.storeOf(washer);
    const subject = places.subjectOf(store);
    // There may be no current order, and then the order number and id stay undefined.
    const order = washers.currentOrder(washer);
    // Most fields are copied, some are derived: a disabled washer has status 3 and any other 1,
    // and the help link exists only with an error code. The signal is absent for Bluetooth alone,
    // 3 for a deaf washer and 24 otherwise. The SIM card figures are spread last, so they win over
    // fields of the same name.
    return {
      device: {
        virtualId: washer.virtualId,
        no: washer.deviceNo,
        sn: washer.sn,
        qrCode: washer.qrCode,
        deviceTypeId: washer.deviceTypeId,
        readableName: nameOfDeviceType(washer.deviceTypeId),
        serviceSubjectId: subject.serviceSubjectId,
        deviceStatus: washer.status,
        duration: world.now() - washer.since,
        status: washer.status === 'disable' ? '3' : '1',
        remarks: washer.remarks,
        firstBindTime: washer.boundAt,
        moduleType: washer.moduleType,
        macAddress: washer.macAddress,
        online: !washer.offlineSince,
        bleVersion: hasBluetooth(washer.moduleType) ? 'V2.3.1' : undefined,
        errorCode: washer.errorCode,
        helpLink: washer.errorCode && `help/fault-${washer.errorCode}`,
        orderNo: order?.orderNo,
        orderId: order?.id,
        runTimes: washer.runTimes,
        remainTime: washer.remainTime,
        isDraining: washer.isDraining,
        isSlotMachine: !!washer.coinPrices,
        supportSlot: washer.supportSlot,
        isRelatedDevice: launcherOf(washer),
      },
      store: { id: store.storeId, name: store.name, serviceObjectName: subject.name },
      simcard: {
        moduleType: washer.moduleType,
        signal: hasBluetoothOnly(washer.moduleType) ? undefined : washer.deaf ? 3 : 24,
        ...world.the(SimCards).paidFor(washer),
      },
    };
  });

  api.get(
    'device/washer/income',
    { rights: 'washerDeviceIncome', needs: ['virtualId'] },
    ({ virtualId }, call) => {
      // Uses the same calculation as the monthly income in the list, so the two agree.
      const washer = washerOf(virtualId, call);
      return incomeOf(world, washers.ordersOf(washer), washer);
    },
  );

  api.get('device/washer/model', { needs: ['sn'] }, ({ sn }) => {
    const washer = oneOf(washers.all, 'sn', sn, '设备');
    // For type 8 and the serial code ABCD12345678 this gives the series XQ-81234 and the board
    // code ABCD12345.
    return { series: `XQ-${washer.deviceTypeId}${sn.slice(4, 8)}`, pcBordCode: sn.slice(0, 9) };
  });

  api.get(
    'device/washer/programs',
    { needs: ['deviceTypeId', 'serviceSubjectId'] },
    ({ deviceTypeId }): { list: WasherProgram[] } => ({
      list: WASHER_TYPES[Number(deviceTypeId)].programs.map(({ name, command }) => ({ name, command })),
    }),
  );

  api.get('device/washer/sim', { needs: ['virtualId'] }, ({ virtualId }, call) => {
    // A washer with Bluetooth alone has no SIM card, so the answer is an empty object and not a
    // refusal.
    if (hasBluetoothOnly(washerOf(virtualId, call).moduleType)) return {};
    // Seven fixed digits and an id of eight make fifteen, the usual length of both numbers.
    return { imei: `8675460${virtualId}`, imsi: `4600812${virtualId}` };
  });

  // Counts the questions for each washer id between one reading and the next.
  const asked = new Map<string, number>();
  api.get('device/washer/signal', { needs: ['virtualId'] }, ({ virtualId }, call) => {
    const washer = washerOf(virtualId, call);
    // A mesh module answers at the first question and takes no part in the counting below.
    if (washer.moduleType === ModuleType.TYPE_WIFI_MESH) {
      return JSON.stringify({
        signalStrengthParent: 196,
        layer: 2,
        signalStrengthRouter: 188,
        wifiChannel: 6,
      });
    }
    // The module reads its signal anew for each question, and needs a while for it.
    const times = (asked.get(virtualId) ?? 0) + 1;
    // Two questions get an empty object and the third gets the reading. The count is then back at
    // 0, so the fourth question waits again. A deaf washer is counted too but never gives a
    // reading.
    asked.set(virtualId, times % 3);
    if (washer.deaf || times < 3) return {};
    return JSON.stringify({
      signalStrength: -71,
      signalECL: 0,
      signalPCI: 238,
      signalSNR: 17,
      linkQuality: 24,
    });
  });

  api.get('device/washer/queryOrderByDeviceId', { needs: ['virtualId'] }, ({ virtualId }, call) => ({
    status: washers.latestOrder(washerOf(virtualId, call))?.status,
  }));

  api.post<DeviceIdKey>('order/washer/lastFaultOrder', { needs: ['deviceId'] }, ({ deviceId }, call) => {
    const { virtualId } = washerOf(deviceId, call);
    // Searches from the end of the list, so it relies on orders being kept oldest first. Without a
    // faulty order the answer is undefined.
    const order = washers.orders.findLast(row => row.deviceId === virtualId && row.errorCode);
    return order && { id: order.id };
  });

  // Commands

  const control = (command: WasherCommand, rights: string) =>
    api.post<DeviceIdKey>(
      `device/washer/control/${command}`,
      { rights, needs: ['deviceId'] },
      ({ deviceId }, call) => {
        const washer = washerOf(deviceId, call);
        // An offline washer is refused openly. A deaf one gets past this check, and the request
        // then ends without an error although nothing happened, so the caller cannot tell from the
        // answer.
        if (washer.offlineSince) refuse('设备离线，指令下发失败');
        if (washer.deaf) return;
        washers.obey(washer, command);
        // This command also leaves a batch record with a single washer, so that it appears in the
        // history next to the big starts. The other commands leave none.
        if (command === 'highTempSelfClean') world.the(WasherBatches).keep(call.operator, command, [washer]);
      },
    );

  // The right can differ from the command name: switching off asks for the restart right, and both
  // kinds of cleaning share one.
  control('switchOff', 'washerDeviceRestart');
  control('setIdle', 'washerDeviceSetIdle');
  control('selfClean', 'washerDeviceSelfClean');
  control('highTempSelfClean', 'washerDeviceSelfClean');
  control('continueWash', 'washerDeviceContinueWash');
  control('drain', 'washerDeviceDrain');

  // The washer hears of it a few seconds later.
  api.post<DeviceKey>(
    'device/washer/reset',
    { rights: 'washerDeviceSetIdle', needs: ['virtualId'] },
    ({ virtualId }, call) => {
      const washer = washerOf(virtualId, call);
      // Deafness is judged now, but the washer stops three seconds later. The answer does not wait
      // for it, so a detail read at once can still show the old state.
      if (!washer.deaf) world.later(3000, () => washers.stop(washer, Ended.byOperator));
    },
  );

  // Upkeep

  api.post<DeviceIdKey & { deviceNo: string }>(
    'device/washer/modifyNo',
    { rights: 'washerDeviceUpdateNo', needs: ['deviceId', 'deviceNo'] },
    ({ deviceId, deviceNo }, call) => {
      const washer = washerOf(deviceId, call);
      // The washer goes along as the third argument, which the check for a new binding leaves out
      // because there is no bound washer yet.
      washers.checkNo(washer.storeId, deviceNo, washer);
      washer.deviceNo = deviceNo;
    },
  );

  api.post<DeviceIdKey & { qrCode: string }>(
    'device/washer/modifyQrCode',
    { rights: 'washerDeviceUpdateQrCode', needs: ['deviceId', 'qrCode'] },
    ({ deviceId, qrCode }, call) => {
      const washer = washerOf(deviceId, call);
      // The check makes no exception for the washer itself, so sending the code that a bound
      // washer already has is refused as taken.
      boxes.checkSticker(qrCode);
      washer.qrCode = qrCode;
    },
  );

  api.post<DisuseRequest>(
    'device/washer/disuse',
    { rights: 'washerDeviceDisuse', needs: ['virtualId', 'disuse'] },
    ({ virtualId, disuse, remarks }, call) => {
      const washer = washerOf(virtualId, call);
      // Only disabling asks for a free washer. Enabling skips the check, since the washer is then
      // expected to be disabled.
      if (disuse) washers.checkFree(washer, '停用');
      washers.setStatus(washer, disuse ? 'disable' : 'idle');
      // The remarks are replaced in both directions, so enabling a washer without remarks clears
      // the old reason.
      washer.remarks = remarks;
    },
  );

  api.post<DeviceKey>(
    'device/washer/unbind',
    { rights: 'washerDeviceUnbind', needs: ['virtualId'] },
    ({ virtualId }, call) => {
      const washer = washerOf(virtualId, call);
      // The check must come before take, which removes the washer from its store without looking
      // at its state.
      washers.checkFree(washer, '删除');
      boxes.take(washer);
    },
  );

  api.post<DeviceIdKey>(
    'device/washer/forceDelete',
    { rights: 'washerDeviceForceDelete', needs: ['deviceId'] },
    ({ deviceId }, call) => {
      const washer = washerOf(deviceId, call);
      // Where unbind checks whether the washer is free, this ends what is running and goes on. The
      // stop comes first, while the washer still belongs to its store.
      washers.stop(washer, Ended.byOperator);
      boxes.take(washer);
    },
  );

  // Coin box

  api.post<DeviceKey>(
    'device/washer/getCoinPrice',
    { rights: 'washerDeviceInfo', needs: ['virtualId'] },
    ({ virtualId }, call) => washerOf(virtualId, call).coinPrices ?? refuse('未接入投币机'),
  );

  api.post<SetCoinPriceRequest>(
    'device/washer/setCoinPrice',
    { rights: 'washerDeviceInfo', needs: ['virtualId', 'prices'] },
    ({ virtualId, prices }, call) => {
      // Prices replace the earlier ones as a whole. Having them is also what marks a washer as
      // coin operated in the list and the detail.
      washerOf(virtualId, call).coinPrices = prices;
    },
  );

  api.get(
    'device/washer/deleteCoinPrice',
    { rights: 'washerDeviceInfo', needs: ['virtualId'] },
    ({ virtualId }, call) => {
      // With the prices gone the washer no longer counts as coin operated, and asking for its
      // prices is refused until new ones are set.
      washerOf(virtualId, call).coinPrices = undefined;
    },
  );
}
