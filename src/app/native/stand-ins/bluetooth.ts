import type { BluetoothPlugin } from '../bluetooth';
import type { PluginAnswer } from '../plugin';
import { isGranted } from './permission';
import { phone, played } from './phone';
import { devices, type SimulatedDevice } from './simulated-devices';

const PLUGIN = 'ZelmorBluetoothlePlugin';
const DONE: PluginAnswer = { errorCode: '0' };
const SWITCHED_OFF: PluginAnswer = { errorCode: '10001', errorMessage: '蓝牙未打开，请打开蓝牙' };
const NOT_FOUND: PluginAnswer = { errorCode: '10002', errorMessage: '没有找到指定设备' };

const done = async () => DONE;
const adapter = async () => (isGranted('bluetoothleOpen') ? DONE : SWITCHED_OFF);
let discovery: ReturnType<typeof setInterval> | undefined;

/** Lets the app meet the simulated devices as it would meet real ones. */
export const bluetooth = played<BluetoothPlugin>(PLUGIN, {
  openBluetoothAdapter: adapter,
  closeBluetoothAdapter: done,
  getBluetoothAdapterState: adapter,
  offBluetoothAdapterStateChange: done,

  async startBluetoothDevicesDiscovery() {
    clearInterval(discovery);
    discovery = setInterval(
      () => phone.emit(PLUGIN, 'onBluetoothDeviceFound', { devices: devices.map(reportOf) }),
      500,
    );
    return adapter();
  },
  async stopBluetoothDevicesDiscovery() {
    clearInterval(discovery);
    return DONE;
  },
  offBluetoothDeviceFound: done,
  getBluetoothDevices: done,
  getConnectedBluetoothDevices: done,

  async createBLEDirectConnection({ macAddress, localName }) {
    if (!isGranted('bluetoothleOpen')) return { errorCode: '10001' };
    // A device that is still to be bound is sought by its name alone.
    const device = devices.find(
      it => it.localName === localName && (!macAddress || it.macAddress === macAddress),
    );
    return device ? { errorCode: '0', result: reportOf(device) } : { errorCode: '10002' };
  },
  offBLEDirectConnection: done,
  createBLEConnection: async ({ deviceId }) => (find(deviceId) ? DONE : NOT_FOUND),
  closeBLEConnection: done,
  offBLEConnectionStateChange: done,

  getBLEDeviceServices: async ({ deviceId }) => (find(deviceId) ? DONE : NOT_FOUND),
  async getBLEDeviceCharacteristics({ deviceId, serviceId }) {
    const characteristics = find(deviceId)?.characteristics[serviceId];
    return characteristics
      ? { ...DONE, characteristics: characteristics.map(uuid => ({ uuid })) }
      : { errorCode: '10004' };
  },
  async readBLECharacteristicValue({ deviceId, characteristicId }) {
    const device = find(deviceId);
    return device
      ? { errorCode: '0', result: { value: await device.read(characteristicId) } }
      : { errorCode: '10006' };
  },
  async writeBLECharacteristicValue({ deviceId, characteristicId, value }) {
    const notify = (characteristic: string, answer: string) =>
      phone.emit(PLUGIN, 'onBLECharacteristicValueChange', {
        result: { characteristicId: characteristic, value: answer },
      });
    find(deviceId)?.write(characteristicId, value, notify);
    return find(deviceId) ? DONE : { errorCode: '10006' };
  },
  notifyBLECharacteristicValueChange: done,
  offBLECharacteristicValueChange: done,
});

const find = (deviceId: string) => devices.find(device => device.deviceId === deviceId);

function reportOf({ deviceId, localName, advertisData, advertisHexStr, rawData }: SimulatedDevice) {
  return { deviceId, localName, advertisData, advertisHexStr, rawData };
}
