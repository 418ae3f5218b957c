/*
 * Plays the platform's side of Bluetooth commands to washers, power controllers and showers. A
 * handler checks the request, stores a talk with the expected answer and a deferred change, and
 * returns what the phone passes to the device. The change to the records runs only when a later
 * request brings the matching answer. Framed talks must first be opened by a reported random
 * number; the Nordic paths start a talk directly. All of them share one map of talks, in which a
 * new talk replaces the earlier one under the same key.
 */
import type {
  BleCommand,
  DevicePackages,
  FrameReport,
  NordicBind,
  NordicReport,
} from '../../src/app/api/ble-api.service';
import type { BindControlBoxRequest } from '../../src/app/api/control-box.records';
import type { BindWasherRequest, WasherCommand } from '../../src/app/api/washer.records';
import { hexOf, textOf, toPackages, wordOf } from '../../src/app/native/stand-ins/simulated-frames';
import type { Api, Call } from '../api';
import { BluetoothDevices } from './bluetooth-devices';
import { Controllers } from '../power-controllers/controllers';
import { refuse } from '../refuse';
import { oneOf } from '../rows';
import { Showers } from '../showers/showers';
import { Surroundings } from '../surroundings';
import { BoxedWashers, type Place } from '../washers/binding';
import { Washers } from '../washers/washers';
import type { World } from '../world';

/** What a device was told and has not yet done. */
interface Talk {
  /** The random number that opened it; the device may say it again. */
  opening?: string;
  /**
   * What the answer is compared with: command text in framed talks, a hex value in Nordic ones.
   * Absent while a talk has only been opened.
   */
  told?: string;
  /**
   * The change to the records, held back until the device has answered.
   */
  obey(): void;
}

/** The platform's half of every talk over Bluetooth. What a device was told is true once it has answered. */
export function bluetooth(api: Api, world: World) {
  const devices = world.the(BluetoothDevices);
  const washers = world.the(Washers);
  const boxes = world.the(BoxedWashers);
  // The key is the MAC address, except for binding and unbinding Nordic washers, which use the
  // virtual id because their check sends only that.
  const talks = new Map<string, Talk>();
  world.the(Surroundings).devices.push(() => devices.nearby());

  /** Takes a frame: the random number that opens a talk, or the answer to a command. Tells whether all is done. */
  const hear = ({ macAddress, packages }: FrameReport) => {
    const text = textOf(packages) ?? refuse('设备数据不完整');
    if (text.startsWith('random') && text.endsWith(macAddress)) {
      // The same opening heard again must not wipe a command that is still waiting for its answer.
      // A different one starts afresh and drops that command.
      if (talks.get(macAddress)?.opening !== text) {
        talks.set(macAddress, { opening: text, obey: () => undefined });
      }
      return { isOver: 0 };
    }
    const talk = talks.get(macAddress);
    // After `unbind C8F080219901` was told, only `done unbind C8F080219901` is accepted. A talk
    // that was merely opened has no command to answer and is refused too.
    if (!talk?.told || text !== `done ${talk.told}`) return refuse('设备应答与指令不符');
    finish(talk);
    return { isOver: 1 };
  };

  const finish = (talk: Talk) => {
    const { obey } = talk;
    // Emptied before the change runs, so the same answer reported twice is accepted again but
    // changes nothing the second time.
    talk.obey = () => undefined;
    obey();
  };

  // Needs an opened talk and keeps its opening, so that hear can recognise a repeat. A second
  // command replaces one that is still unanswered, whose change then never runs.
  const tell = (macAddress: string, command: string, obey: () => void): DevicePackages => {
    const { opening } = talks.get(macAddress) ?? refuse('请先上报设备随机数');
    const told = `${command} ${macAddress}`;
    talks.set(macAddress, { opening, told, obey });
    return { packages: toPackages(talks.size, told) };
  };

  // Washers

  const unbindWasher = (macAddress: string, call: Call) => {
    // The lookup and the check run at once, when the command is asked for; only the returned
    // function, run after the answer, moves the washer back among the boxed ones.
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
        // The place is checked before anything is told, so a bad place is refused while the device
        // is still untouched. The washer is looked up among the boxed ones, since it is not bound
        // yet.
        boxes.checkPlace(place);
        const washer = oneOf(boxes.all, 'macAddress', macAddress, '待绑定设备');
        return tell(macAddress, cmdType, () => boxes.bind(washer, place));
      }
      // The argument is evaluated first: a washer that may not be removed is refused before its
      // talk changes.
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
      // The two halves must join to the address, as C8F080 and 219902 do for C8F080219902, and the
      // scanned code must be that of the same washer. Otherwise the answer is an empty object, not
      // a refusal.
      const isMeant = washer?.sn === qrCodeSn && sna + snb === macAddress;
      if (!washer || !isMeant) return {};
      boxes.checkPlace(place);
      const psk2 = hexOf(`key ${washer.virtualId}`);
      // No opening is needed here: the talk is created whole and waits for the verify path, which
      // must bring back psk2.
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
      // Nothing is unbound yet; that happens when verify receives this same value.
      talks.set(virtualId, { told: sign, obey: unbindWasher(macAddress, call) });
      return { sign };
    },
  );

  api.post<{ virtualId: string; checkValue: string; operationType: 1 | 2 }>(
    'device/washer/ble/nordic/verify',
    { needs: ['virtualId', 'checkValue', 'operationType'] },
    ({ virtualId, checkValue }) => {
      const talk = talks.get(virtualId);
      // Serves both binding and unbinding: the stored talk knows which change to make, so the
      // operation type is not consulted.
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
      // A status that matches no waiting command is passed over in silence, where verify would
      // refuse.
      if (talk && talk.told === deviceStatus) finish(talk);
    },
  );

  api.post<BleCommand>(
    'device/washer/ble/nordic/control',
    { needs: ['cmdType', 'macAddress'] },
    ({ cmdType, macAddress }, call) => {
      const washer = washers.named('macAddress', macAddress, call);
      // The last three digits of the clock go into the value, so a repeated command usually gets a
      // new one: at a time ending in 456 the text ends in 456, at one ending in 042 it ends in 42.
      const told = hexOf(`${cmdType} ${world.now() % 1000}`);
      talks.set(macAddress, { told, obey: () => washers.obey(washer, cmdType as WasherCommand) });
      return told;
    },
  );

  // Power controllers

  const controllers = world.the(Controllers);

  api.post<FrameReport>('device/power_controller/ble/report', { needs: ['macAddress', 'packages'] }, hear);

  api.post<BleCommand & BindControlBoxRequest>(
    'device/power_controller/ble/control',
    { needs: ['cmdType', 'macAddress'] },
    ({ cmdType, macAddress, deviceIndex = 1, storeId, ...setup }, call) => {
      if (cmdType === 'psk2') {
        // Both the box and the customer code are tested before the device is told, as the binding
        // itself waits for the answer.
        const box = controllers.unbound('macAddress', macAddress);
        controllers.checkCustomerCode(setup.qrCode);
        return tell(macAddress, cmdType, () => controllers.bind(box, storeId, setup));
      }
      const controller = controllers.named('macAddress', macAddress, call);
      if (cmdType === 'unbind') {
        // An order on any port blocks the removal, and does so before the command goes out.
        if (controller.ports.some(({ order }) => order)) refuse('此设备存在订单，无法删除');
        return tell(macAddress, cmdType, () => controllers.take(controller));
      }
      // The port number is part of the text, so an answer for port 1 cannot complete a command for
      // port 2. Without a number, port 1 is meant.
      return tell(macAddress, `${cmdType} ${deviceIndex}`, () =>
        controllers.hear(controller, cmdType, deviceIndex),
      );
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
      // Valve types count from 1: type 2 gives 500. Types such as 0 or 5 fall outside the list and
      // are refused before the device is told anything.
      const pulse = [680, 500, 635, 560][valveType - 1] ?? refuse('设备型号错误', 1400);
      return tell(macAddress, 'bind', () => {
        // This request carries no customer code, hence the explicit undefined. The pulse is set on
        // the shower that bind returns.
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
      // The list is taken now, but the command is added only once the shower has answered.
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
      // The data must be the hex form of the whole told text, address included, without the `done`
      // that a framed answer carries.
      if (!talk?.told || data !== hexOf(talk.told)) return refuse('设备未执行指令');
      return finish(talk);
    },
  );

  api.post<{ deviceId: string; bleVersion: string }>(
    'device/shower/ble/version',
    { needs: ['deviceId', 'bleVersion'] },
    ({ deviceId, bleVersion }, call) => {
      // The sign path hands out the virtual id as deviceId, so it is looked up as such here. No
      // talk is involved; the version is stored at once.
      showers.named('virtualId', deviceId, call).bleVersion = wordOf(bleVersion);
    },
  );
}
