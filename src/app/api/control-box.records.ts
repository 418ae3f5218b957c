import type {
  CellularSignal,
  DetailedOrder,
  DeviceKindRecords,
  DeviceStatus,
  ListedOrder,
  StoreGroup,
} from './device-kind.records';
import type { Fen, Flag, Id, Milliseconds, Seconds, Yuan } from './values';

export interface ControlBoxRecords extends DeviceKindRecords {
  deviceList: StoreGroup[];
  listedDevice: ListedControlBox;
  device: ControlBox;
  signal: CellularSignal;
  orderList: ControlBoxOrderList;
  order: ControlBoxOrder;
}

/** A power controller among the others of its store. */
export interface ListedControlBox {
  virtualId: string;
  no: string;
  name: string;
  /** 7 is 4G, anything else Bluetooth. */
  moduleType: number;
  /** 2 offline, 3 offline for a long time, anything else online; for 4G only. */
  onlineStatus?: number;
  incomeMonth?: Fen;
  subDevices: { left: ListedPort; right: ListedPort };
}

export interface ListedPort {
  status?: DeviceStatus;
  workStatus?: DeviceStatus;
  /** Since it last started or was disabled. */
  duration?: Milliseconds;
}

export interface ControlBox {
  virtualId: string;
  no: string;
  /** The code that customers scan. */
  qrCode: string;
  sn: string;
  /** 0 first generation, anything else second; 1 takes cards. */
  subType: number;
  /** The appliance that it powers. */
  deviceTypeId: number;
  serviceSubjectId?: Id;
  /** 7 is 4G, anything else Bluetooth. */
  moduleType: number;
  macAddress?: string;
  bleVersion?: string;
  online?: boolean;
  isRemoved?: boolean;
  subDevices: { left: Port; right: Port };
}

export interface Port {
  /** The port's own virtual id: commands for one port name it by this. */
  subDeviceId: string;
  status: DeviceStatus;
  /** Since it last started or was disabled. */
  duration?: Milliseconds;
  disuse?: boolean;
  /** Why it was disabled. */
  remarks?: string;
  /** The order that is running on it. */
  orderNo?: string | null;
  orderId?: number;
}

// Binding

export interface CheckControlBoxRequest {
  qrCode: string;
  /** For a 4G controller the same code again. */
  qrCodeSn: string;
  source: 1;
  no: string;
  storeId: Id;
}

export interface BindControlBoxRequest extends CheckControlBoxRequest {
  /** Left and right port: 1 in use. */
  subOpenStatus: Flag[];
  deviceTypeId: number;
  serviceSubjectId: Id;
}

// Orders

export interface ControlBoxOrderList {
  orderList: ListedControlBoxOrder[] | null;
  refunded: number;
}

export interface ListedControlBoxOrder extends ListedOrder {
  deviceTypeId: number | string;
  /** Seriously overdue. */
  expired?: boolean;
}

export interface ControlBoxOrder extends DetailedOrder {
  userMobile: string;
  /** 1 by scanning, anything else by card. */
  createType: number;
  deviceTypeId: number | string;
  program?: string;
  price?: Fen;
  promotionPrice?: Fen;
  couponAmount?: Fen;
  payTypeName?: string;
  /** The money went back. */
  isCashBack?: boolean;
  /** A coupon was given. */
  isCouponBack?: boolean;
  /** 3 bars refund and coupon. */
  payFlag?: number;
  isShowCashBackBtn?: boolean;
  isShowCouponBackBtn?: boolean;
  startTime?: Seconds;
  finishTime?: Seconds;
  finishType?: number;
}

// The older price overview

export interface ControlBoxSubjectsQuery {
  /** From 1. */
  page: number;
  size: number;
  /** Empty for all. */
  serviceSubjectIds: Id[];
  storeIds: Id[];
}

export interface ControlBoxSubject {
  id: Id;
  name: string;
  storeCnt: number;
  deviceCnt: number;
  subDeviceCnt: { hubDeviceTypeId: number; subDeviceCnt: number }[];
}

export interface ControlBoxPricesQuery {
  serviceSubjectId: Id;
  storeIds: Id[];
  page: number;
  size: number;
}

export interface ControlBoxStorePrices {
  name: string;
  deviceCnt: number;
  /** The time in minutes. */
  priceTag: { hubDeviceTypeId: number; workModel: string; time: number; washPrice: Yuan }[];
}
