import type {
  BleCommand,
  DevicePackages,
  FrameReport,
  NordicBind,
  NordicReport,
} from '../../src/app/api/ble-api.service';
import type { BindWasherRequest, WasherCommand } from '../../src/app/api/washer.records';
import { hexOf, textOf, toPackages } from '../../src/app/native/stand-ins/simulated-frames';
import type { Api, Call } from '../api';
import { type BluetoothDevice, BluetoothDevices } from './bluetooth-devices';
import { Places } from '../stores/places';
import { refuse } from '../refuse';
import { oneOf, sameId } from '../rows';
import { Showers } from '../showers/showers';
import { Surroundings } from '../surroundings';
import { BoxedWashers, type Place } from '../washers/binding';
import { Washers } from '../washers/washers';
import type { World } from '../world';

/** What a device was told and has not yet done. */
interface Talk {
  told?: string;
  obey(): void;
}

/** The platform's half of every talk over Bluetooth. What a device was told is true once it has answered. */
export function bluetooth(api: Api, world: World) {
  const devices = world.the(BluetoothDevices);
  const washers = world.the(Washers);
  const boxes = world.the(BoxedWashers);
  const places = world.the(Places);
  const talks = new Map<string, Talk>();
  world.the(Surroundings).devices.push(() => devices.nearby());
  world.the(Surroundings).codes.push(() => devices.codes());

  /** Takes a frame: the random number that opens a talk, or the answer to a command. Tells whether all is done. */
  const hear = ({ macAddress, packages }: FrameReport) => {
    const text = textOf(packages) ?? refuse('设备数据不完整');
    if (text.startsWith('random') && text.endsWith(macAddress)) {
      talks.set(macAddress, { obey: () => undefined });
      return { isOver: 0 };
    }
    const talk = talks.get(macAddress);
    if (!talk?.told || text !== `done ${talk.told}`) return refuse('设备应答与指令不符');
    finish(talk);
    return { isOver: 1 };
  };

  const finish = (talk: Talk) => {
    const { obey } = talk;
    talk.obey = () => undefined;
    obey();
  };

  const tell = (macAddress: string, command: string, obey: () => void): DevicePackages => {
    if (!talks.has(macAddress)) refuse('请先上报设备随机数');
    const told = `${command} ${macAddress}`;
    talks.set(macAddress, { told, obey });
    return { packages: toPackages(talks.size, told) };
  };

  // Washers

  const unbindWasher = (macAddress: string, call: Call) => {
    const washer = washers.named('macAddress', macAddress, call);
    washers.checkFree(washer, '删除');
    return () => boxes.take(washer);
  };

  api.post<BindWasherRequest>(
    'device/washer/ble/checkAndSign',
    { rights: 'washerDeviceBind', needs: ['qrCode', 'qrCodeSn', 'no', 'storeId'] },
    place => {
      boxes.checkPlace(place);
      const { moduleType, virtualId, macAddress } = boxes.find(place.qrCodeSn);
      return { moduleType, virtualId, signValue: macAddress.slice(-8) };
    },
  );

  api.post<FrameReport>('device/washer/ble/report', { needs: ['macAddress', 'packages'] }, hear);

  api.post<BleCommand & BindWasherRequest>(
    'device/washer/ble/control',
    { needs: ['cmdType', 'macAddress'] },
    ({ cmdType, macAddress, ...place }, call) => {
      if (cmdType === 'psk2') {
        boxes.checkPlace(place);
        const washer = oneOf(boxes.all, 'macAddress', macAddress, '待绑定设备');
        return tell(macAddress, cmdType, () => boxes.bind(washer, place));
      }
      if (cmdType === 'unbind') return tell(macAddress, cmdType, unbindWasher(macAddress, call));
      const washer = washers.named('macAddress', macAddress, call);
      return tell(macAddress, cmdType, () => washers.obey(washer, cmdType as WasherCommand));
    },
  );

  // Washers with a Nordic module. They prove what they did by the value that they were told.

  api.post<NordicBind>(
    'device/washer/ble/nordic/bind',
    {
      rights: 'washerDeviceBind',
      needs: ['sna', 'snb', 'macAddress', 'qrCode', 'qrCodeSn', 'no', 'storeId'],
    },
    ({ sna, snb, macAddress, qrCodeSn, ...place }) => {
      const washer = boxes.all.find(row => row.macAddress === macAddress);
      const isMeant = washer?.sn === qrCodeSn && sna + snb === macAddress;
      if (!washer || !isMeant) return {};
      boxes.checkPlace(place);
      const psk2 = hexOf(`key ${washer.virtualId}`);
      talks.set(washer.virtualId, { told: psk2, obey: () => boxes.bind(washer, place) });
      return { franchiseeId: hexOf('owner 1'), psk2 };
    },
  );

  api.post<{ macAddress: string }>(
    'device/washer/ble/nordic/unbind',
    { rights: 'washerDeviceUnbind', needs: ['macAddress'] },
    ({ macAddress }, call) => {
      const { virtualId } = washers.named('macAddress', macAddress, call);
      const sign = hexOf(`free ${virtualId}`);
      talks.set(virtualId, { told: sign, obey: unbindWasher(macAddress, call) });
      return { sign };
    },
  );

  api.post<{ virtualId: string; checkValue: string; operationType: 1 | 2 }>(
    'device/washer/ble/nordic/verify',
    { needs: ['virtualId', 'checkValue', 'operationType'] },
    ({ virtualId, checkValue }) => {
      const talk = talks.get(virtualId);
      if (!talk || talk.told !== checkValue) return refuse('设备校验失败');
      return finish(talk);
    },
  );

  api.post<NordicReport>(
    'device/washer/ble/nordic/report',
    { needs: ['macAddress', 'random', 'bleVersion'] },
    ({ macAddress, deviceStatus }, call) => {
      washers.named('macAddress', macAddress, call);
      const talk = talks.get(macAddress);
      if (talk && talk.told === deviceStatus) finish(talk);
    },
  );

  api.post<BleCommand>(
    'device/washer/ble/nordic/control',
    { needs: ['cmdType', 'macAddress'] },
    ({ cmdType, macAddress }, call) => {
      const washer = washers.named('macAddress', macAddress, call);
      const told = hexOf(`${cmdType} ${world.now() % 1000}`);
      talks.set(macAddress, { told, obey: () => washers.obey(washer, cmdType as WasherCommand) });
      return told;
    },
  );

  // Power controllers

  const others = (kind: BluetoothDevice['kind']) => {
    const all = devices.others.filter(device => device.kind === kind);
    const seen = (macAddress: string, { sees }: Call) => {
      const device = oneOf(all, 'macAddress', macAddress, '设备');
      return device.storeId && sees(device.storeId) ? device : refuse('设备未绑定', 1204);
    };
    const boxed = (key: 'sn' | 'macAddress', value: string) => {
      const device = oneOf(all, key, value, '设备');
      return device.storeId ? refuse('该设备已被绑定') : device;
    };
    const unbind = (macAddress: string, call: Call) => {
      const device = seen(macAddress, call);
      return () => {
        const room = places.rooms.find(({ id }) => sameId(id, device.roomId));
        if (room) room.categoryType = 0;
        Object.assign(device, { storeId: undefined, roomId: undefined, no: undefined, qrCode: undefined });
      };
    };
    return { all, seen, boxed, unbind };
  };

  const controllers = others('power controller');
  places.countDevices(
    (store, business) =>
      controllers.all.filter(({ storeId }) => business === 'controlBox' && sameId(storeId, store.storeId))
        .length,
  );

  api.post<Place & { qrCodeSn: string }>(
    'device/power_controller/ble/checkAndSign',
    { rights: 'powerControllerDeviceBind', needs: ['qrCode', 'qrCodeSn', 'no', 'storeId'] },
    ({ qrCodeSn }) => {
      const { virtualId, macAddress } = controllers.boxed('sn', qrCodeSn);
      return { virtualId, signValue: macAddress.slice(-8) };
    },
  );

  api.post<FrameReport>('device/power_controller/ble/report', { needs: ['macAddress', 'packages'] }, hear);

  api.post<BleCommand & Place>(
    'device/power_controller/ble/control',
    { needs: ['cmdType', 'macAddress'] },
    ({ cmdType, macAddress, deviceIndex, qrCode, no, storeId }, call) => {
      if (cmdType === 'psk2') {
        const controller = controllers.boxed('macAddress', macAddress);
        return tell(macAddress, cmdType, () => Object.assign(controller, { qrCode, no, storeId }));
      }
      if (cmdType === 'unbind') return tell(macAddress, cmdType, controllers.unbind(macAddress, call));
      const { synchronised } = controllers.seen(macAddress, call);
      const question = `${cmdType} ${deviceIndex}`;
      return tell(macAddress, question, () => synchronised.push(question));
    },
  );

  // Showers

  const showers = world.the(Showers);
  const showerWith = (macAddress: string, call: Call) => showers.named('macAddress', macAddress, call);

  api.post<{ qrCode: string }>(
    'device/shower/ble/sign',
    { rights: 'showerDeviceBind', needs: ['qrCode'] },
    ({ qrCode }) => {
      const { virtualId, macAddress } = showers.unbound('sn', qrCode);
      return { deviceId: virtualId, sign: macAddress.slice(-8) };
    },
  );

  api.post<FrameReport>('device/shower/ble/report', { needs: ['macAddress', 'packages'] }, hear);

  api.post<Omit<Place, 'qrCode'> & { macAddress: string; roomId: number; valveType: number }>(
    'device/shower/ble/shower/bind',
    { rights: 'showerDeviceBind', needs: ['macAddress', 'roomId', 'storeId', 'no', 'valveType'] },
    ({ macAddress, valveType, ...place }) => {
      const shower = showers.unbound('macAddress', macAddress);
      showers.checkPlace(place);
      const pulse = [680, 500, 635, 560][valveType - 1] ?? refuse('设备型号错误', 1400);
      return tell(macAddress, 'bind', () => {
        showers.bind(shower, { ...place, qrCode: undefined }).pulse = pulse;
      });
    },
  );

  api.post<{ macAddress: string }>(
    'device/shower/ble/shower/unbind',
    { rights: 'showerDeviceUnbind', needs: ['macAddress'] },
    ({ macAddress }, call) => {
      const shower = showerWith(macAddress, call);
      return tell(macAddress, 'unbind', () => showers.take(shower));
    },
  );

  api.post<{ macAddr: string; cmd: string }>(
    'device/shower/ble/control',
    { needs: ['macAddr', 'cmd'] },
    ({ macAddr, cmd }, call) => {
      const { synchronised } = showerWith(macAddr, call);
      return tell(macAddr, cmd, () => synchronised.push(cmd));
    },
  );

  // A shower that says nothing still keeps what it was told.
  api.post<{ macAddr: string; data: string; action: string }>(
    'device/shower/ble/pskStatus',
    { needs: ['macAddr', 'data', 'action'] },
    ({ macAddr, data }) => {
      const talk = talks.get(macAddr);
      if (!talk?.told || data !== hexOf(talk.told)) return refuse('设备未执行指令');
      return finish(talk);
    },
  );

  api.post<{ deviceId: string; bleVersion: string }>(
    'device/shower/ble/version',
    { needs: ['deviceId', 'bleVersion'] },
    ({ deviceId, bleVersion }, call) => {
      showers.named('virtualId', deviceId, call).bleVersion = bleVersion;
    },
  );
}
