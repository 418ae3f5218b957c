import type { BluetoothDevice } from '../bluetooth';
import { phone } from './phone';
import { askSandbox } from './sandbox';
import { hexOf, textOf, toPackages } from './simulated-frames';

/** What the sandbox tells of a device within reach of the phone. */
export interface NearbyDevice {
  kind: 'washer' | 'nordic washer' | 'power controller' | 'shower' | 'mesh module';
  /** 12 upper-case hexadecimal digits. */
  macAddress: string;
  /** Mesh modules only: what the platform knows them by. */
  meshSN?: string;
}

type Notify = (characteristicId: string, value: string) => void;

/** A device that can be met over Bluetooth in a browser. Values are hexadecimal texts, as in the plugin. */
export interface SimulatedDevice extends BluetoothDevice {
  localName: string;
  macAddress: string;
  /** UUIDs by the UUID of their service. */
  characteristics: Record<string, string[]>;
  read(characteristicId: string): string;
  /** Takes what the app writes; `notify` sends a value back, at once or later. */
  write(characteristicId: string, value: string, notify: Notify): void;
}

const met = new Map<string, SimulatedDevice>();

/** Everything within reach, one object for each device as long as the app runs. */
export async function devicesNearby(): Promise<SimulatedDevice[]> {
  const nearby = (await askSandbox<NearbyDevice[]>('devices')) ?? [];
  return nearby.map(device => {
    const known = met.get(device.macAddress) ?? simulate(device);
    met.set(device.macAddress, known);
    return known;
  });
}

function simulate(device: NearbyDevice): SimulatedDevice {
  switch (device.kind) {
    case 'washer':
      return framed('Karvel', device);
    case 'power controller':
      return framed('Norvu', device);
    case 'shower':
      return framed('Tarvo', device);
    case 'nordic washer':
      return nordic(device);
    case 'mesh module':
      return meshModule(device);
  }
}

function advertised(localName: string, macAddress: string, bytes: string[]) {
  const advertisHexStr = bytes.join('');
  const advertisData = bytes.map(byte => parseInt(byte, 16));
  return { deviceId: `phone-${macAddress}`, localName, macAddress, advertisHexStr, advertisData };
}

const bytesOf = (hex: string) => hex.match(/../g) ?? [];

// Devices that talk in frames

const FRAMES = '6569A8E8-1C4D-A184-5C4B-3D365C6DF1F3';
const FROM_DEVICE = '27BF7B55-19B2-44B3-414B-4E37809D959E';
const TO_DEVICE = '195FB501-E2ED-14B0-984C-041AE69F1A39';
const ACK_FROM_DEVICE = '239B91E2-66A0-18BF-8D44-05515BC685C4';
const ACK_TO_DEVICE = '6E2C0961-AB91-2481-BC4E-3D0DB126FDD7';
const VERSION = '347F7608-2E2D-47EB-913B-75D4EDC4DE3B';
const KEY = '31E04A60-8063-C288-D84D-350B732D7FE3';
const BEGIN = '00010100FFFFFFFF';

/**
 * Answers the start frame with a random number, and each command with "done". Its packages come out of order and one of
 * them twice, as through the air. It says a frame again until it is acknowledged.
 */
function framed(localName: string, { macAddress }: NearbyDevice): SimulatedDevice {
  let frame = 0;
  let unanswered: ReturnType<typeof setTimeout> | undefined;
  let command: string[] = [];
  let done = '';

  const say = (text: string, notify: Notify) => {
    frame = (frame % 200) + 1;
    const [first, ...others] = toPackages(frame, text);
    const inTheAir = [first, first, ...others.reverse()];
    const speak = (times: number) => {
      const isLosing = phone.devices === 'lossy' && times === 3;
      for (const value of isLosing ? inTheAir.slice(0, -1) : inTheAir) notify(FROM_DEVICE, value);
      unanswered = times > 1 ? setTimeout(() => speak(times - 1), 1500) : undefined;
    };
    clearTimeout(unanswered);
    unanswered = setTimeout(() => speak(3), 50);
  };

  return {
    ...advertised(localName, macAddress, ['02', '01', ...bytesOf(macAddress).reverse(), 'FF']),
    characteristics: { [FRAMES]: [FROM_DEVICE, TO_DEVICE, ACK_FROM_DEVICE, ACK_TO_DEVICE, VERSION, KEY] },
    read: characteristicId => hexOf(characteristicId === VERSION ? 'V1.4.2' : done),
    write(characteristicId, value, notify) {
      if (phone.devices === 'silent') return;
      if (characteristicId === ACK_TO_DEVICE) {
        const isMine = parseInt(value.slice(0, 2), 16) === frame && value.endsWith('00');
        if (isMine) clearTimeout(unanswered);
      } else if (value === BEGIN) {
        command = [];
        say(`random ${Date.now()} for ${macAddress}`, notify);
      } else if (characteristicId === TO_DEVICE) {
        command.push(value);
        const text = textOf(command);
        if (!text) return;
        command = [];
        done = text;
        if (phone.devices !== 'mute') say(`done ${text}`, notify);
      }
    },
  };
}

// Washers with a Nordic module

const BIND = '4A363000-79A1-44DE-A67E-11071F138630';
const CONTROL = '4A323000-79A1-44DE-A67E-11071F138630';
const bindId = (digit: number) => `4A36000${digit}-79A1-44DE-A67E-11071F138630`;
const controlId = (digit: string) => `4A32000${digit}-79A1-44DE-A67E-11071F138630`;

/** Keeps what is written to it. What it took last can be read as its state, and after a bind or delete as its proof. */
function nordic({ macAddress }: NearbyDevice): SimulatedDevice {
  const kept: Record<string, string> = {
    [bindId(2)]: macAddress.slice(0, 6),
    [bindId(3)]: macAddress.slice(6),
    [controlId('1')]: hexOf('V2.0.1'),
    [controlId('6')]: '5A17C3',
  };
  return {
    ...advertised('Halvi-W', macAddress, ['02', '01', ...bytesOf(macAddress), 'FF']),
    characteristics: {
      [BIND]: [1, 2, 3, 4, 5, 6].map(bindId),
      [CONTROL]: ['1', '2', '3', '4', '6', '9', 'A', 'B'].map(controlId),
    },
    read: characteristicId => kept[characteristicId] ?? '',
    write(characteristicId, value) {
      if (phone.devices === 'silent') return;
      const isCommand = characteristicId.startsWith('4A32');
      kept[isCommand ? controlId('9') : bindId(6)] = value;
    },
  };
}

// Wi-Fi modules of washers and showers

function meshModule({ macAddress, meshSN = '' }: NearbyDevice): SimulatedDevice {
  const bytes = ['02', '01', '06', '0B', 'FF', '51', ...bytesOf(macAddress), ...bytesOf(meshSN)];
  return {
    ...advertised('QIRON_MESH', macAddress, bytes),
    rawData: meshSN,
    characteristics: {},
    read: () => '',
    write: () => undefined,
  };
}
