import type { BluetoothDevice } from '../bluetooth';

/** A device that can be met over Bluetooth in a browser. Values are hexadecimal texts, as in the plugin. */
export interface SimulatedDevice extends BluetoothDevice {
  localName: string;
  /** 12 upper-case hexadecimal digits. */
  macAddress: string;
  /** UUIDs by the UUID of their service. */
  characteristics: Record<string, string[]>;
  read(characteristicId: string): string | Promise<string>;
  /** Takes what the app writes; `notify` sends a value back, at once or later. */
  write(
    characteristicId: string,
    value: string,
    notify: (characteristicId: string, value: string) => void,
  ): void;
}

/** Everything within reach. */
export const devices: SimulatedDevice[] = [];
