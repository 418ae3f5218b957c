import type {
  DetailedOrder,
  DeviceIdKey,
  DeviceKey,
  DeviceKindRecords,
  DeviceStatus,
  ListedDevice,
  ListedOrder,
  SignalText,
  StatisticsQuery,
  StoreGroup,
} from './device-kind.records';
import type { Fen, Flag, Id, Milliseconds, Seconds } from './values';

export interface WasherRecords extends DeviceKindRecords {
  deviceList: StoreGroup[];
  listedDevice: ListedWasher;
  device: Washer;
  signal: SignalText;
  orderList: WasherOrderList;
  order: WasherOrder;
}

/** A washer, dryer or shoe washer among the others of its store. */
export interface ListedWasher extends ListedDevice {
  errorCode?: string;
  deviceTypeId: number;
  incomeMonth?: Fen;
  /** The main board's parameters are wrong. */
  isScrapped?: boolean;
  /** A coin box is connected. */
  isSlotMachine?: boolean;
}

export interface Washer {
  virtualId: string;
  no: string;
  /** The code on its serial plate. */
  sn?: string;
  /** The code that customers scan. */
  qrCode?: string;
  deviceTypeId: number;
  /** Name of the model. */
  readableName: string;
  serviceSubjectId: Id;
  deviceStatus: DeviceStatus;
  /** In the present status. */
  duration?: Milliseconds;
  /** "3" while it is disabled for customers. */
  status: string;
  /** Why it was disabled. */
  remarks?: string;
  firstBindTime?: Milliseconds;
  moduleType: number;
  macAddress?: string;
  online?: boolean;
  /** Hardware version of a Bluetooth module. */
  bleVersion?: string;
  errorCode?: string;
  /** Help for the present fault. */
  helpLink?: string;
  /** The order that is running on it. */
  orderNo?: string;
  orderId?: number;
  /** Runs since the last high-temperature self-clean. */
  runTimes?: number;
  /** High-temperature self-cleans left. */
  remainTime?: number;
  isDraining?: boolean;
  /** A coin box is connected. */
  isSlotMachine?: boolean;
  /** It can take a coin box. */
  supportSlot?: boolean;
  isRelatedDevice?: {
    isBindWashingPartner: boolean;
    /** False when the launcher belongs to another merchant. */
    isWasherOwner: boolean;
    washingPartnerId: string;
  };
}

export interface WasherModel {
  series?: string;
  pcBordCode?: string;
}

// Binding

export interface BindWasherRequest {
  /** The code that customers scan. */
  qrCode: string;
  /** The code on the serial plate. */
  qrCodeSn: string;
  moduleType: number;
  no: string;
  storeId: Id;
  serviceSubjectId: Id;
}

// Commands

/** The commands of a washer's control bar that go out over the network. */
export type WasherCommand =
  'continueWash' | 'drain' | 'highTempSelfClean' | 'selfClean' | 'setIdle' | 'switchOff';

/** A program that can be started from afar. */
export interface WasherProgram {
  name: string;
  command: string;
}

export interface BatchStartRequest {
  virtualIds: string[];
  cmd: string;
  /** Heating temperature, for drum washers: 1 none, 3 30℃, 4 40℃, 5 60℃. */
  temperature?: 1 | 3 | 4 | 5;
}

export interface BatchStartRecord {
  id: Id;
  no: string;
  cmdType: string;
  createAt: Milliseconds;
  /** The operator who started it. */
  manager: string;
  /** 1 created, 2 finished, 3 in progress. */
  status: number;
  deviceCount: number;
}

export interface BatchStartDevice {
  no: string;
  store: string;
  /** 1 sent, 2 failed, 3 being sent. */
  status: number;
  deviceTypeName: string;
  moduleType: number;
  /** 0 or false when offline. */
  online: number | boolean;
}

// Orders

export interface WasherOrderList {
  orderList: ListedWasherOrder[] | null;
  running: number;
  refunded: number;
  expired: number;
  refundedCoupon: number;
}

export interface ListedWasherOrder extends ListedOrder {
  deviceTypeId: number;
  /** Seriously overdue. */
  expired: boolean;
}

export interface WasherOrder extends DetailedOrder {
  mobile: string;
  /** 1 by scanning, anything else by reservation. */
  createType: number;
  deviceTypeId: number;
  moduleType?: number;
  macAddress?: string;
  /** Name of the program. */
  deviceWashModel: string;
  /** The same for a box. */
  boxWorkModel?: string;
  washPrice?: Fen;
  heatPrice?: Fen;
  selfCleanPrice?: Fen;
  uvDisinfectPrice?: Fen;
  promotionPrice?: Fen;
  couponPrice?: Fen;
  redPacketPrice?: Fen;
  payTypeName?: string;
  /** The money went back. */
  isCashBack?: boolean;
  /** A coupon was given. */
  isCouponBack?: boolean;
  /** 3 bars refund and coupon. */
  payFlag?: number;
  /** Refund and coupon are offered. */
  isHistoryOrder?: boolean;
  createAt?: Seconds;
  deviceEndTime?: Seconds;
  endTime?: Seconds;
  finishType?: number;
}

export interface CloseWasherOrderRequest extends DeviceIdKey {
  cmdType: 'switchOff';
}

/** Whose customer gets something back, and who gives it. */
export interface CompensationRequest {
  orderId: number;
  managerId?: number;
}

/** How it goes out: money is of type 2, a coupon of type 1. */
export interface SentCompensation extends CompensationRequest {
  type: 1 | 2;
  /** 1 for power controllers, which name their category, too. */
  orderType: 0 | 1;
  category?: 'power_controller';
}

// Statistics

export interface WasherFaultQuery extends Omit<StatisticsQuery, 'payList'> {
  deviceType: 'washer';
  /** Washer types; empty for all. */
  subCategories: number[];
  /** Empty text for all. */
  errorCode: string;
}

export interface WasherFaults {
  totalRuns: number;
  totalError: number;
  /** How often each fault code came. */
  totalErrorMap: Record<string, number>;
  devices: WasherFaultDevice[] | null;
}

export interface WasherFaultDevice {
  serviceSubjectName: string;
  storeName: string;
  deviceNo: string;
  errorCode?: string;
  /** A fraction: 0.125 for 12.5 %. */
  errorRatio: number;
  totalRuns?: number;
  totalError?: number;
}

// Program parameters

export interface WashProgramParams {
  id: Id;
  /** Name of the program. */
  workModel: string;
  /** Minutes, with the options in force. */
  time: number;
  paramsArray: WashParam[] | null;
}

export interface WashParam {
  paramName: string;
  /** Its key among the values that are sent. */
  commandName: string;
  paramProtocolArray: { name: string; value: string | number }[];
  /** The option in force. */
  defaultIndex: number;
}

export interface WashParamValues {
  deviceWashModelId: number;
  parameters: Record<string, string | number>;
}

export interface SaveWashParamsRequest extends WashParamValues {
  storeIds: Id[];
}

export interface StoreWashParamsQuery {
  storeIds: Id[];
  deviceWashModelId: number;
}

// Coin box

/** Price of each program by its id. */
export type CoinPrices = Record<string, Fen>;

export interface SetCoinPriceRequest extends DeviceKey {
  prices: CoinPrices;
}

// Store switches

export interface SelfCleanSwitch {
  storeIds: Id[];
  selfCleanEnable: Flag;
}

export interface ReservationSwitch {
  storeIds: Id[];
  reservationEnable: Flag;
}

export interface HighTemperatureSwitch {
  storeIds: Id[];
  washTempEnable: Flag;
}
