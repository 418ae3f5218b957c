import type {
  DetailedOrder,
  DeviceIdKey,
  DeviceKey,
  DeviceKindRecords,
  DeviceStatus,
  ListedDevice,
  ListedOrder,
  SignalText,
  StoreGroup,
} from './device-kind.records';
import type { Fen, Flag, Id, Milliseconds, Seconds } from './values';

export interface ShowerRecords extends DeviceKindRecords {
  deviceList: StoreGroup[];
  listedDevice: ListedShower;
  device: Shower;
  signal: SignalText;
  orderList: ShowerOrderList;
  order: ShowerOrder;
}

/** A shower among the others of its store. */
export interface ListedShower extends ListedDevice {
  /** "E4" is a strong magnet. */
  errorCode?: string;
  /** Suspected faults of flow and valve, with the thresholds behind the suspicion. */
  isFlowErr?: boolean;
  isValveErr?: boolean;
  flowWarnTime?: Seconds;
  valveWarnTime?: Seconds;
  valveWarnOrders?: number;
  consumeMonth?: Fen;
  /** For `subTypeId` 0 and 2 free at 1 and 3, for all others above 0. */
  isFree?: number;
  subTypeId?: number;
  deviceTypeId: number;
}

export interface Shower {
  virtualId: string;
  no: string;
  /** The code on the device; it may end in its MAC address. */
  sn: string;
  /** The code that customers scan. */
  qrCode?: string;
  deviceTypeId: number;
  deviceTypeName: string;
  /** Generation of the controller. */
  subDeviceType?: number;
  serviceSubjectId?: Id;
  serviceSubjectName?: string;
  storeId: Id;
  roomName?: string;
  /** 1 by flow, 2 by occupied time, 3 by valve-open time. */
  priceType: number;
  meshVersion?: string;
  bleVersion?: string;
  deviceStatus: DeviceStatus;
  /** 0 idle, 1 and 2 running, 3 disabled. */
  status: number;
  errorCode?: string;
  /** The order that is running on it. */
  orderNo?: string;
  orderId?: number;
  online?: boolean | number;
  moduleType: number;
  macAddr?: string;
  isDisabled?: Flag;
  /** 1 once it has been unbound. */
  isRemoved?: number;
  /** Free water through the network: 1 free, 0 paid. */
  isFree?: number;
  /** Free water without it: free above 0. */
  isFreeOffline?: number;
  isSupportKeySensitivity?: boolean | number;
  /** Pulses a litre. */
  pulse?: number;
  /** Percent. */
  flowRatio?: number;
}

// Binding

export interface CheckShowerCodeRequest {
  sn: string;
  /** The controller: 1 Bluetooth, 2 the first generation, 4 the second. */
  subDeviceType: 1 | 2 | 4;
}

export interface BindShowerRequest {
  /** The code on the device. */
  qrCode: string;
  no: string;
  storeId: Id;
  serviceSubjectId: Id;
  /** Wi-Fi mesh: the controller's generation. */
  deviceType?: 1 | 2;
  /** 4G, with the code that customers scan. */
  moduleType?: 7;
  userQrcode?: string;
  roomId?: Id;
}

/** The network that a store's Wi-Fi mesh devices join. Goes to the device only: never shown, stored or logged. */
export interface MeshInfo {
  routerSSID: string;
  routerPass: string;
  meshId: string;
  meshPass: string;
}

// Free water. Each call has a coding of its own.

export interface ShowerPayMode extends DeviceKey {
  /** 1 free, 2 paid. */
  mode: 1 | 2;
}

export interface BatchFreeRequest {
  deviceIds: string[];
  /** 1 free, 0 paid. */
  isFree: 0 | 1;
}

export interface BatchOfflineFreeRequest {
  deviceIds: string[];
  storeIds?: Id[];
  /** 2 free, 1 paid. */
  isFree: 1 | 2;
}

// Settings

export interface ShowerCalibration extends DeviceIdKey {
  pulses: { tapNo: number; pulse: number }[];
  /** Percent, twice. */
  outRatios: { tapNo: number; ratio: number; outRatio: number }[];
}

/** One value for each key, by the key's code. */
export type KeySensitivity = Record<string, number>;

// Routers

/** The password is the real one of the operator's network. */
export interface Router {
  id: number;
  name: string;
  password: string;
  position: string;
  storeCount?: number;
  deviceCount?: number;
}

export type CreateRouterRequest = Pick<Router, 'name' | 'password' | 'position'>;

export interface RouterDevice {
  storeName: string;
  deviceNo: string;
  deviceId: string;
}

/** How far a changed password has come. */
export interface RouterProgress {
  completed: number;
  total: number;
}

// Orders

export interface ShowerOrderList {
  orderList: ListedShowerOrder[] | null;
  running: number;
  refunded: number;
}

export interface ListedShowerOrder extends ListedOrder {
  statusName?: string;
  /** Seriously overdue. */
  expired?: boolean;
}

export interface ShowerOrder extends DetailedOrder {
  userMobile: string;
  deviceTypeName: string;
  /** 1 a Bluetooth controller. */
  deviceType: number;
  /** 1 by steps, anything else one price. */
  priceMode: number;
  /** 1 by flow, 2 by occupied time, anything else by valve-open time. */
  priceType: number;
  price?: Fen;
  /** 1 per 10 litres, anything else per litre. */
  waterPriceUnit?: number;
  /** JSON text of the price steps. */
  stepPrice?: string;
  /** Millilitres. */
  waterAmount?: number;
  valveSeconds?: Seconds;
  busySeconds?: Seconds;
  /** 0 the app, anything else the mini program. */
  source: number;
  orderType: number;
  orderTypeName?: string;
  couponAmount?: Fen;
  rechargeAmount?: Fen;
  giftAmount?: Fen;
  /** 1 the store's tickets, anything else channel tickets. */
  payType?: number;
  /** 1 paid, 2 refunded, anything else unpaid. */
  payFlag?: number;
  createdAt?: Milliseconds | string;
  finishTime?: Milliseconds | string;
  codeActivateTime?: Milliseconds | string;
}
