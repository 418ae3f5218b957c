/*
 * Plays the phone's Bluetooth for simulated devices, from discovery through connection to reading
 * and writing. A connection puts a device into `held`, which the other calls consult: discovery
 * leaves held devices out, and services, reads and writes need them there. Discovery reports and
 * the devices' answers to writes don't come back as return values but as events sent through
 * `phone.emit`.
 */
import type { BluetoothPlugin } from '../bluetooth';
import type { PluginAnswer } from '../plugin';
import { isGranted } from './permission';
import { phone, played } from './phone';
import { devicesNearby, type SimulatedDevice } from './simulated-devices';

const PLUGIN = 'ZelmorBluetoothlePlugin';
const DONE: PluginAnswer<never> = { errorCode: '0' };
const NOTHING_OPEN: PluginAnswer<never> = { errorCode: '10000', errorMessage: '未初始化蓝牙适配器' };
const SWITCHED_OFF: PluginAnswer<never> = { errorCode: '10001', errorMessage: '蓝牙未打开，请打开蓝牙' };
const NOT_FOUND: PluginAnswer<never> = { errorCode: '10002', errorMessage: '没有找到指定设备' };
const NO_SERVICE: PluginAnswer<never> = { errorCode: '10004', errorMessage: '没有找到指定服务' };
const NOT_CONNECTED: PluginAnswer<never> = { errorCode: '10006', errorMessage: '当前连接已断开' };

const done = async () => DONE;
/**
 * Asks anew at each call, so switching Bluetooth off shows in the next answer.
 */
const adapter = async () => (isGranted('bluetoothleOpen') ? DONE : SWITCHED_OFF);
let discovery: ReturnType<typeof setInterval> | undefined;

/** By the phone's handle. A device that is held neither advertises itself nor can be found again. */
const held = new Map<string, SimulatedDevice>();
/** Those that were found and connected in one step; a call of their own lets them go. */
const direct = new Set<string>();

/**
 * Takes the first free device that `isMeant` accepts, or gives undefined. Nothing waits between
 * the search and the entry in `held`, so two overlapping calls can't both get the same device.
 */
export async function connect(
  isMeant: (device: SimulatedDevice) => boolean,
): Promise<SimulatedDevice | undefined> {
  const device = (await devicesNearby()).find(it => !held.has(it.deviceId) && isMeant(it));
  if (device) held.set(device.deviceId, device);
  return device;
}

/**
 * A device that isn't held, such as one closed a second time, answers with code 10000.
 */
export async function letGo({ deviceId }: { deviceId: string }): Promise<PluginAnswer> {
  return held.delete(deviceId) ? DONE : NOTHING_OPEN;
}

/** Lets the app meet the simulated devices as it would meet real ones. */
export const bluetooth = played<BluetoothPlugin>(PLUGIN, {
  openBluetoothAdapter: adapter,
  closeBluetoothAdapter: done,
  getBluetoothAdapterState: adapter,
  offBluetoothAdapterStateChange: done,

  async startBluetoothDevicesDiscovery() {
    clearInterval(discovery);
    const nearby = await devicesNearby();
    // The devices are fetched once for each start, but `held` is consulted at each tick: a device
    // that was let go turns up again within half a second.
    discovery = setInterval(() => {
      const devices = nearby.filter(({ deviceId }) => !held.has(deviceId)).map(reportOf);
      phone.emit(PLUGIN, 'onBluetoothDeviceFound', { devices });
    }, 500);
    return adapter();
  },
  async stopBluetoothDevicesDiscovery() {
    clearInterval(discovery);
    return DONE;
  },
  offBluetoothDeviceFound: done,
  getBluetoothDevices: done,
  getConnectedBluetoothDevices: done,

  async createBLEDirectConnection({ macAddress, signValue, localName }) {
    if (!isGranted('bluetoothleOpen')) return SWITCHED_OFF;
    // With an empty `macAddress` the sign decides: "A1B2" takes a device whose address ends in
    // A1B2. An empty `localName` fits every name.
    const device = await connect(it => {
      // A device that is still to be bound shows by the end of its address that the sign is meant for it.
      const isMeant = macAddress ? it.macAddress === macAddress : it.macAddress.endsWith(signValue);
      return isMeant && it.localName.includes(localName);
    });
    if (!device) return NOT_FOUND;
    direct.add(device.deviceId);
    return { errorCode: '0', result: reportOf(device) };
  },
  // A device connected through `createBLEConnection` isn't in `direct`, so this call answers 10000
  // and leaves it held.
  offBLEDirectConnection: async device => (direct.delete(device.deviceId) ? letGo(device) : NOTHING_OPEN),
  createBLEConnection: async ({ deviceId }) =>
    (await connect(it => it.deviceId === deviceId)) ? DONE : NOT_FOUND,
  closeBLEConnection: letGo,
  offBLEConnectionStateChange: done,

  getBLEDeviceServices: async ({ deviceId }) => (held.has(deviceId) ? DONE : NOT_CONNECTED),
  // A device that isn't held and a service that the device lacks both end in code 10004.
  async getBLEDeviceCharacteristics({ deviceId, serviceId }) {
    const characteristics = held.get(deviceId)?.characteristics[serviceId];
    return characteristics
      ? { ...DONE, characteristics: characteristics.map(uuid => ({ uuid })) }
      : NO_SERVICE;
  },
  async readBLECharacteristicValue({ deviceId, characteristicId }) {
    const value = held.get(deviceId)?.read(characteristicId);
    return value === undefined ? { errorCode: '10006' } : { errorCode: '0', result: { value } };
  },
  async writeBLECharacteristicValue({ deviceId, characteristicId, value }) {
    const device = held.get(deviceId);
    // The device may answer later and from another characteristic than the one written, so the
    // event carries `from`. An answer that arrives after the device was let go is dropped.
    device?.write(characteristicId, value, (from, answer) => {
      const result = { characteristicId: from, value: answer };
      if (held.has(deviceId)) phone.emit(PLUGIN, 'onBLECharacteristicValueChange', { result });
    });
    return device ? DONE : NOT_CONNECTED;
  },
  notifyBLECharacteristicValueChange: done,
  offBLECharacteristicValueChange: done,
});

function reportOf({ deviceId, localName, advertisData, advertisHexStr, rawData }: SimulatedDevice) {
  return { deviceId, localName, advertisData, advertisHexStr, rawData };
}
