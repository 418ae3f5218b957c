import { type Announces, listen, nativePlugin, type PluginAnswer } from './plugin';

/** A device as it advertises itself. `deviceId` is the phone's own handle, not the platform's id. */
export interface BluetoothDevice {
  deviceId: string;
  /** Many neighbours have none. */
  localName?: string | null;
  /** The advertisement as byte values, and as hexadecimal text. */
  advertisData?: number[] | null;
  advertisHexStr?: string | null;
  /** Android only. */
  rawData?: string | null;
}

export interface DirectConnection {
  macAddress: string;
  signValue: string;
  /** Whether the device advertises its MAC address from the last byte to the first. */
  isReverse: boolean;
  localName: string;
  timeout: number;
}

interface Device {
  deviceId: string;
}

interface Service extends Device {
  serviceId: string;
}

interface Characteristic extends Service {
  characteristicId: string;
}

/** Values of characteristics are hexadecimal texts, two digits a byte. */
export interface BluetoothPlugin extends Announces {
  openBluetoothAdapter(): Promise<PluginAnswer>;
  closeBluetoothAdapter(): Promise<PluginAnswer>;
  getBluetoothAdapterState(): Promise<PluginAnswer>;
  offBluetoothAdapterStateChange(): Promise<PluginAnswer>;

  startBluetoothDevicesDiscovery(options: {
    services: string[];
    allowDuplicatesKey: boolean;
  }): Promise<PluginAnswer>;
  stopBluetoothDevicesDiscovery(): Promise<PluginAnswer>;
  offBluetoothDeviceFound(): Promise<PluginAnswer>;
  getBluetoothDevices(): Promise<PluginAnswer>;
  getConnectedBluetoothDevices(): Promise<PluginAnswer>;

  /** Finds a device by its address and connects it, in one step. */
  createBLEDirectConnection(options: DirectConnection): Promise<PluginAnswer<BluetoothDevice>>;
  offBLEDirectConnection(options: Device): Promise<PluginAnswer>;
  createBLEConnection(options: Device): Promise<PluginAnswer>;
  closeBLEConnection(options: Device): Promise<PluginAnswer>;
  offBLEConnectionStateChange(): Promise<PluginAnswer>;

  getBLEDeviceServices(options: Device): Promise<PluginAnswer>;
  getBLEDeviceCharacteristics(
    options: Service,
  ): Promise<PluginAnswer & { characteristics?: { uuid: string }[] }>;
  readBLECharacteristicValue(
    options: Characteristic & { isSync: boolean },
  ): Promise<PluginAnswer<{ value: string }>>;
  /** `address` is the MAC address, given with acknowledgements only. */
  writeBLECharacteristicValue(
    options: Characteristic & { value: string; address?: string },
  ): Promise<PluginAnswer>;
  notifyBLECharacteristicValueChange(options: Characteristic & { state: boolean }): Promise<PluginAnswer>;
  offBLECharacteristicValueChange(): Promise<PluginAnswer>;
}

export const bluetooth = nativePlugin<BluetoothPlugin>('ZelmorBluetoothlePlugin', () =>
  import('./stand-ins/bluetooth').then(it => it.bluetooth),
);

/** Each of these tells of its events until the function that it gives back is called. */
export const onBluetoothDeviceFound = (handler: (event: { devices: BluetoothDevice[] }) => void) =>
  listen(bluetooth, 'onBluetoothDeviceFound', handler);

export const onBLECharacteristicValueChange = (
  handler: (event: { result: { characteristicId: string; value: string } }) => void,
) => listen(bluetooth, 'onBLECharacteristicValueChange', handler);

export const onBluetoothAdapterStateChange = (handler: (event: unknown) => void) =>
  listen(bluetooth, 'onBluetoothAdapterStateChange', handler);

export const onBLEConnectionStateChange = (handler: (event: unknown) => void) =>
  listen(bluetooth, 'onBLEConnectionStateChange', handler);
