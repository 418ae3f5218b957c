import type { BindControlBoxRequest } from '@api/control-box.records';
import type { Id } from '@api/values';
import type { BindWasherRequest } from '@api/washer.records';

/** How each kind of device shows itself before it is connected. */
const ADVERTISED = {
  /** A washer with a Cypress module. */
  washer: { localName: 'Karvel', isReverse: true },
  /** A washer with a Nordic module: binding and deleting. */
  washerNodicBind: { localName: 'Halvi' },
  /** A washer with a Nordic module: commands. */
  washerNodicControl: { localName: 'Halvi' },
  controlBox: { localName: 'Norvu', isReverse: true },
  shower: { localName: 'Tarvo', isReverse: true },
} as const;

export type BleType = keyof typeof ADVERTISED;

export interface ShowerBleBind {
  qrCode: string;
  /** The chosen model. */
  valveType: number;
  no: string;
  roomId: number;
  storeId: Id;
  serviceSubjectId: number;
}

/** The module type decides which kind of washer module is bound. */
interface WasherBind {
  bleType: 'washer' | 'washerNodicBind';
  params: BindWasherRequest;
}

interface ControlBoxBind {
  bleType: 'controlBox';
  params: Omit<BindControlBoxRequest, 'source'>;
}

interface ShowerBind {
  bleType: 'shower';
  params: ShowerBleBind;
}

/** A new device has no address yet: it is found by what it advertises and by the sign value that the platform gave. */
type Bind = (WasherBind | ControlBoxBind | ShowerBind) & {
  optionType: 'bind';
  /** The platform's id of the device, its `virtualId`. */
  deviceId: string;
  /** Not for a washer with a Nordic module. */
  signValue?: string;
};

/** A bound device is found by its address. */
interface KnownDevice {
  /** 12 hexadecimal digits. Without it any device of the kind could answer, so the link refuses to run. */
  macAddress: string;
  /** The platform's id of the device, its `virtualId`. Only deleting a washer with a Cypress module goes without. */
  deviceId?: string;
}

interface Control extends KnownDevice {
  bleType: 'washer' | 'washerNodicControl';
  optionType: 'control';
  params: { cmd: string };
}

interface Other extends KnownDevice {
  bleType: BleType;
  optionType: 'delete' | 'sync' | 'version';
}

/** One thing to do with one device over Bluetooth, as a device page knows it. */
export type BleOperation = Bind | Control | Other;

/** One Bluetooth operation with everything that the link needs; `bleOptions` makes it. */
export interface BleConnectOptions {
  bleType: BleType;
  optionType: BleOperation['optionType'];
  services: never[];
  /** Empty for a bind. */
  macAddress: string;
  signValue: string;
  localName: string;
  /** Whether the device advertises its MAC address from the last byte to the first. */
  isReverse?: boolean;
  deviceId?: string;
  params: object;
}

/** Completes an operation: `asyncConnect(bleOptions({ bleType: 'shower', optionType: 'sync', … }))`. */
export function bleOptions(operation: BleOperation): BleConnectOptions {
  const { bleType } = operation;
  return { services: [], macAddress: '', signValue: '', params: {}, ...ADVERTISED[bleType], ...operation };
}

/** How a Bluetooth operation ended. Success is exactly `{ errorCode: 0 }`. */
export interface BleConnectResult {
  errorCode: number | string;
  message?: string;
  /** The platform's own words, where `message` only names the step that it has refused. */
  refusal?: string;
  /** The platform owes an answer: what was asked for may have been done. */
  isUnanswered?: true;
}
