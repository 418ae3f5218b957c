/*
 * Presents drinking-water devices to the rest of the sandbox: in the shared device list, as codes
 * to scan, in the count of waiting filters and in the detail and income endpoints. All of it is
 * worked out from Waters when asked for, so changes made by binding and commands show up without
 * any update here. The helpers at the top count filters for both the list and the waiting work,
 * which keeps the figures in step.
 */
import type { DeviceCounts, DeviceDetail, ScannedDevice } from '../../src/app/api/device-kind.records';
import type { ListedWaterDevice, MachineConfiguration, WaterDevice } from '../../src/app/api/water.records';
import type { Api } from '../api';
import { incomeOf, onlineStatus } from '../devices/device-figures';
import { deviceLists } from '../devices/device-lists';
import { Devices, Labels } from '../devices/devices';
import { SimCards } from '../finance/sim-cards';
import { Waiting } from '../home/home';
import { amongIds, sameId } from '../rows';
import { Places } from '../stores/places';
import { Surroundings } from '../surroundings';
import type { World } from '../world';
import { type BoundWater, WATER_BRANDS, WATER_TYPES, Waters } from './waters';

/** Below this much life, in percent, a filter should be replaced. */
const FILTER_IS_DUE = 30;

/**
 * Adds two kinds of filters: elements with a life in percent, and cartridges with a status.
 * Elements at 29 and 30 plus one expired cartridge give 2, since 30 itself is not yet due. The
 * result also serves as a filter condition, where 0 drops the device.
 */
const dueFilters = ({ filterElement = {}, machine }: BoundWater) =>
  Object.values(filterElement).filter(life => life < FILTER_IS_DUE).length +
  (machine?.cartridges ?? []).filter(({ status }) => status === 'expiring' || status === 'expired').length;
/**
 * Cartridges that wait for activation count here and not as due.
 */
const inactiveFilters = ({ machine }: BoundWater) =>
  (machine?.cartridges ?? []).filter(({ status }) => status === 'inactive').length;

/**
 * Indexed by tapMode, so the order is fixed by the modes 0, 1 and 2 that binding accepts.
 */
const TAP_NAMES = ['热水(净化)', '常温水(净化)', '生活热水'];

/** Drinking-water devices in lists and details. */
export function waterDevices(api: Api, world: World) {
  const waters = world.the(Waters);
  const places = world.the(Places);
  // Passed as a function, so devices bound later are included.
  world.the(Devices).join(
    () => waters.all,
    () => 'water',
  );
  // Offers the codes of the first store's devices, read again on each call; at least one store
  // must exist.
  world.the(Surroundings).codes.push(() =>
    waters.all
      .filter(({ storeId }) => storeId === places.stores[0].storeId)
      .map(({ brandId, deviceNo, qrCode }) => ({
        name: `${WATER_BRANDS[brandId]} ${deviceNo}号`,
        code: qrCode,
      })),
  );
  // Counts devices, not filters: one with three due filters adds 1. The operator limits it to the
  // devices that seenBy returns.
  world.the(Waiting).filters = operator => waters.seenBy(operator).filter(dueFilters).length;

  // A JSON string of wrapped values, such as [{"value":"01"},{"value":"2"}] for the first two.
  // machineInfo returns the same shape as plain objects. Devices without a machine give undefined.
  const configurationOf = ({ machine }: BoundWater) =>
    machine && JSON.stringify(machine.configuration.map(value => ({ value })) satisfies MachineConfiguration);

  deviceLists(api, world, 'water', {
    all: () => waters.all,
    // Flags are numbers or booleans depending on the field: online and isFlowErr are 0 or 1,
    // isFree is a boolean. duration is in milliseconds since the time kept in since.
    rowOf: (device): ListedWaterDevice => ({
      virtualId: device.virtualId,
      no: device.deviceNo,
      name: WATER_BRANDS[device.brandId],
      brandId: device.brandId,
      is112Device: !!device.machine,
      status: device.status,
      onlineStatus: onlineStatus(world, device),
      online: device.offlineSince ? 0 : 1,
      moduleType: device.moduleType,
      duration: world.now() - device.since,
      consumeMonth: incomeOf(world, waters.orders, device).month,
      isFree: !!device.isFree,
      temperature: device.temperature,
      isFlowErr: device.isFlowErr ? 1 : 0,
      checkFlowTime: 10,
      errCode: device.errorCode,
      filterElement: device.filterElement,
      machineConfiguration: configurationOf(device),
      filterCartridgeInfo: device.machine?.cartridges,
    }),
    tips: [
      { text: '出水故障', tag: 'flowErr', highlight: true, holds: row => !!row.isFlowErr },
      { text: '免费取水', tag: 'free', holds: row => !!row.isFree },
    ],
    tests: {
      // The ids come from the request and may be several; a row passes when its own value is among
      // them.
      machineTypeIds: ({ typeId }, ids) => amongIds(ids, typeId),
      deviceId: ({ virtualId }, ids) => amongIds(ids, virtualId),
    },
    // Works on the devices in found, not on all of Waters, so the figures follow that selection. A
    // newly bound machine with five inactive cartridges and another with two left give deviceCnt 2
    // and filterCnt 7. A boiler without cartridges adds nothing.
    moreCounts(found): Partial<DeviceCounts> {
      const due = found.filter(dueFilters);
      const waiting = found.filter(inactiveFilters);
      return {
        statusTab: { filterReplace: due.length },
        filterReplaceDevices: due.map(({ virtualId }) => virtualId),
        needActive: {
          deviceCnt: waiting.length,
          filterCnt: waiting.reduce((sum, device) => sum + inactiveFilters(device), 0),
          virtualIds: waiting.map(({ virtualId }) => virtualId),
        },
      };
    },
    pageOf: stores => ({ data: stores }),
  });

  api.get('device/water/scanDevice', { needs: ['qrCode'] }, ({ qrCode }, call): ScannedDevice => {
    const label = world.the(Labels).all.find(({ code }) => code === qrCode);
    // Labels come first because they cover codes that no device in Waters has yet, such as boxed
    // machines and loose cartridges. Their getter works out the answer at this moment.
    if (label) return label.found;
    // Either the code of the device or that of one of its outlets leads to the device.
    const device = waters.all.find(
      row => row.qrCode === qrCode || row.taps.some(tap => tap.tapQrCode === qrCode),
    );
    // An unknown code passes undefined on to waters.named, which thus answers for a missing device
    // as well as for the operator's access.
    return { category: 'water', virtualId: waters.named(device?.virtualId, call).virtualId };
  });

  api.get(
    'device/water/detail',
    { needs: ['virtualId'] },
    ({ virtualId }, call): DeviceDetail<WaterDevice> => {
      // Removed devices can still be opened, by operators who see their store. They are looked up
      // apart from waters.named and marked with isRemoved 1.
      const gone = waters.removed.find(row => sameId(row.virtualId, virtualId) && call.sees(row.storeId));
      const device = gone ?? waters.named(virtualId, call);
      const store = places.storeOf(device);
      const subject = places.subjectOf(store);
      // Without a current order, orderId and orderNo stay undefined.
      const order = waters.currentOrder(device);
      const { taps } = device;
      // Some fields differ in form for water machines: isDisabled and isDraining are 0 or 1 there
      // and booleans elsewhere. Outlets appear twice, in tapModes with the code as qrcode and in
      // tapInfos with it as tapQrCode. The left and right fields take the first two outlets: the
      // first must exist, while a device with one outlet has the right ones undefined. The last
      // spread adds measurements for water machines alone.
      return {
        device: {
          virtualId: device.virtualId,
          no: device.deviceNo,
          sn: device.qrCode,
          machineType: WATER_TYPES[device.typeId],
          machineTypeId: device.typeId,
          brandVersion: WATER_BRANDS[device.brandId],
          brandId: device.brandId,
          // Water machines have it the other way round.
          priceModeWater: device.byTime ? 1 : 0,
          serviceSubjectId: subject.serviceSubjectId,
          serviceSubjectName: subject.name,
          storeName: store.name,
          status: device.status,
          errorCode: device.errorCode,
          online: device.offlineSince ? 0 : 1,
          moduleType: device.moduleType,
          snModule: device.snModule,
          isDisabled: device.machine ? Number(device.status === 'disable') : device.status === 'disable',
          isFree: !!device.isFree,
          isFreeSupport: !!device.isFreeSupport,
          isDraining: device.machine ? Number(!!device.isDraining) : !!device.isDraining,
          isRemoved: gone ? 1 : 0,
          temperature: device.temperature,
          holdingTemperature: device.holdingTemperature,
          orderId: order?.id,
          orderNo: order?.orderNo,
          filterElement: device.filterElement,
          tapModes: taps.map(({ tapNo, tapMode, tapQrCode }) => ({ tapNo, tapMode, qrcode: tapQrCode })),
          tapInfos: taps.map(({ tapNo, tapMode, tapQrCode }) => ({ tapNo, tapMode, tapQrCode })),
          tapModeLeft: TAP_NAMES[taps[0].tapMode],
          tapModeRight: taps[1] && TAP_NAMES[taps[1].tapMode],
          qrCodeLeft: taps[0].tapQrCode,
          qrCodeRight: taps[1]?.tapQrCode,
          pulses: taps.map(({ tapNo, pulse }) => ({ tapNo, pulse })),
          outRatios: taps.map(({ tapNo, outRatio }) => ({ tapNo, outRatio })),
          timeRatios: taps.map(({ tapNo, timeRatio }) => ({ tapNo, timeRatio })),
          machineConfiguration: configurationOf(device),
          filterCartridgeInfo: device.machine?.cartridges,
          ...(device.machine && {
            waterTemperature: device.machine.waterTemperature,
            pressureVal: 23,
            productionCap: 8412,
          }),
        },
        store: { id: store.storeId, name: store.name, serviceObjectName: subject.name },
        simcard: { moduleType: device.moduleType, signal: 24, ...world.the(SimCards).paidFor(device) },
      };
    },
  );

  // Uses the same incomeOf as the month column of the list, so both figures come from the same
  // orders.
  api.get(
    'device/water/income',
    { rights: 'waterDeviceIncome', needs: ['virtualId'] },
    ({ virtualId }, call) => incomeOf(world, waters.orders, waters.named(virtualId, call)),
  );
}
