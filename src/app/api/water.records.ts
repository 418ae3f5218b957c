import type {
  CellularSignal,
  DeviceIdKey,
  DeviceKey,
  DeviceKindRecords,
  DeviceStatus,
  ListedDevice,
  ListedOrder,
  StoreGroup,
} from './device-kind.records';
import type { Fen, Flag, Id, Milliseconds, Seconds } from './values';
import type { TimerJob } from './water.constants';

export interface WaterRecords extends DeviceKindRecords {
  deviceList: StoreGroup[];
  listedDevice: ListedWaterDevice;
  device: WaterDevice;
  signal: WaterSignal;
  orderList: WaterOrderList;
  order: WaterOrder;
}

/** A drinking-water device among the others of its store. */
export interface ListedWaterDevice extends ListedDevice {
  /** 15 is the brand's own water machine. */
  brandId: number;
  /** Belongs to the family of water machines with filter cartridges. */
  is112Device?: boolean;
  online?: Flag;
  consumeMonth?: Fen;
  isFree?: boolean | number;
  /** ℃. */
  temperature?: number;
  /** 1 when no water came though the valve was open. */
  isFlowErr?: number;
  /** How many seconds of open valve count as that. */
  checkFlowTime?: number;
  /** Fault codes joined by ",". */
  errCode?: string;
  /** Remaining life of each filter in percent, outside the water machines. */
  filterElement?: Record<string, number>;
  /** JSON text of `MachineConfiguration`. */
  machineConfiguration?: string;
  filterCartridgeInfo?: FilterCartridge[];
}

/** A water machine's set-up by position: 0 the machine kind, 1 the taps, 2 the filters, 7 the control mode, 9 the features. */
export type MachineConfiguration = { value: string }[];

/** A filter's place on a water machine and the cartridge in it. */
export interface FilterCartridge {
  /** The number of the place. */
  filterCartridgeId: Id;
  filterCartridgeShortName: string;
  filterCartridgeName?: string;
  status: FilterStatus;
  /** Days; below 0 once it is overdue. */
  remainTime?: number;
  /** Days. */
  expectTime?: number;
  qrCode?: string;
  filterId?: Id;
}

export type FilterStatus = 'inactive' | 'inuse' | 'expiring' | 'expired' | 'invalid' | 'disabled';

export interface WaterDevice {
  virtualId: string;
  no: string;
  /** The code on the device. */
  sn: string;
  /** Names of type and model. */
  machineType: string;
  brandVersion: string;
  /** Decides which controls the device has; 15 is the brand's own water machine. */
  brandId: number;
  machineTypeId?: number;
  /** Water machines: 1 billing by time. Other devices: 0 billing by volume, anything else by time. */
  priceModeWater?: number;
  serviceSubjectId?: Id;
  serviceSubjectName?: string;
  storeName?: string;
  status: DeviceStatus;
  /** Water machines join several by ",". */
  errorCode?: string;
  online: number;
  moduleType?: number;
  /** Model of the communication module. */
  snModule?: string;
  isDisabled?: boolean | number;
  isFree?: boolean | number;
  isFreeSupport?: boolean | number;
  isDraining?: boolean | number;
  /** 1 once it has been unbound. */
  isRemoved?: number;
  /** Set heating and holding temperature, ℃. */
  temperature?: number;
  holdingTemperature?: number | null;
  /** The order that is running on it. */
  orderId?: number;
  orderNo?: string;
  /** Remaining life of each filter in percent. */
  filterElement?: Record<string, number>;

  tapModes?: WaterTapCode[];
  tapInfos?: WaterTap[];
  tapModeLeft?: string;
  tapModeRight?: string;
  qrCodeLeft?: string;
  qrCodeRight?: string;
  pulses?: TapPulse[];
  outRatios?: TapOutRatio[];
  timeRatios?: TapTimeRatio[];

  // Water machines only
  /** JSON text of `MachineConfiguration`. */
  machineConfiguration?: string;
  filterCartridgeInfo?: FilterCartridge[];
  /** The hot water as it is now, ℃. */
  waterTemperature?: number;
  /** Hundredths of MPa. */
  pressureVal?: number;
  /** Litres of purified water so far. */
  productionCap?: number;
}

/** An outlet as the platform lists it; it goes back with all its fields. */
export interface WaterTapCode {
  qrcode: string;
  [field: string]: unknown;
}

export interface WaterTap {
  tapNo: number;
  tapQrCode?: string;
  tapMode?: number;
}

export interface TapPulse {
  tapNo: number;
  pulse: number;
}

export interface TapOutRatio {
  tapNo: number;
  /** Percent. */
  outRatio: number;
}

export interface TapTimeRatio {
  tapNo: number;
  /** Millilitres a second. */
  timeRatio: number;
}

/** A face-scan screen reports the last three, every other device the rest. */
export interface WaterSignal extends CellularSignal {
  '4Ginfo'?: number | string;
  asu?: number | string;
  dBm?: number | string;
}

// Binding

export interface WaterBrand {
  id: number;
  text: string;
  /** 0 a touch-screen machine, 1 the brand's own water machine. */
  machineTypeId: number;
}

export interface WaterMachineInfo {
  sn: string;
  version: string;
  configuration: MachineConfiguration;
  /** The codes that customers scan, from the left. */
  qrCodes: string[];
}

export interface BindWaterRequest {
  no: string;
  /** The code on the device. */
  qrCodeSn: string;
  storeId: Id;
  /** 1 whole machine, 2 water control, 3 pipeline machine. */
  productModelId: number;
  brandVersionId?: number;
  machineTypeId?: number;
  version?: string;
  /** The code that customers scan: pipeline machines under the first name, built-in controls under the second. */
  qrCode?: string;
  qrcode?: string;
  taps: {
    qrcode: string;
    tapNo: number;
    /** 0 hot, 1 warm, 2 domestic hot water. */
    tapMode: number;
    name?: string;
  }[];
}

// Commands and settings

export interface WaterTemperatureRequest extends DeviceKey {
  /** ℃. */
  temperature: number;
  /** Absent when the device has told of none. */
  holdingTemperature?: number;
}

/** Corrects the volume by flow or, for billing by time, by seconds. */
export interface WaterCalibration extends DeviceIdKey {
  pulses: TapPulse[];
  outRatios?: TapOutRatio[];
  timeRatios?: TapTimeRatio[];
}

/** What a device does by itself at set times; further fields of the platform go back with it. */
export interface DeviceTimer extends DeviceIdKey {
  jobType: (typeof TimerJob)[keyof typeof TimerJob];
  /** The timer string. */
  spec: string;
  /** 0 it runs, 1 it is switched off. */
  disabled: Flag;
}

export interface DrainLogEntry {
  drainType: number;
  createdAt: Milliseconds;
  /** Hours without water before the drain. */
  duration: number;
  /** The operator who started it. */
  manager?: string;
}

export interface EcoSettings {
  ecoMode: Flag;
  /** When it turns on, then when it turns off. */
  cron: Pick<DeviceTimer, 'disabled' | 'spec'>[] | null;
  /** JSON text of `EcoTemperatures`; empty when none are set. */
  conf?: string;
}

export interface EcoTemperatures {
  /** ℃. */
  ecoHeatingTemperature: number;
  ecoHoldingTemperature: number;
  /** 0 low, 1 middle, 2 high. */
  ecoWaterLevel: number;
}

export interface SetEcoTemperaturesRequest extends DeviceIdKey {
  heatingTemperature: number;
  holdingTemperature: number;
  waterLevel: number;
}

export interface TapCalibration {
  tapNo: number;
  /** When it was last calibrated, and by whom. */
  time?: Milliseconds | string;
  operator?: string;
}

// Running data of water machines

/** One list per series with a value for each label of the period. */
export interface WaterRunningData {
  /** Litres. */
  productionCapacity?: number[];
  /** Millilitres. */
  takenAmount?: number[];
  rawWaterTds?: number[];
  pureWaterTds?: number[];
  /** The latest reading; only in today's data. */
  lastPureTds?: number;
  temperature?: { time: Seconds; value: number }[];
}

export interface WaterHistoryQuery extends DeviceIdKey {
  /** 1 TDS, 2 water amount, 3 temperature. */
  graphType: 1 | 2 | 3;
  startTime: Seconds;
  endTime: Seconds;
}

/** A fault of a water machine, in words. */
export interface WaterFault {
  errorCode: string;
  shortMsg: string;
  /** Both keep their line breaks. */
  reason: string;
  solution: string;
}

// Filters

export interface MachineFilters {
  is112Device: boolean;
  /** The machine's virtual id. */
  deviceId: string;
  filterCartridgeInfos: FilterCartridge[];
}

export interface ActivateFiltersRequest extends DeviceKey {
  filters: { filterId: Id; filterNo: Id; qrcode: string }[];
}

export interface FilterDetail {
  filterId: Id;
  qrCode: string;
  category: string;
  status: FilterStatus;
  /** Why it can't be activated. */
  activeMsg?: string;
  /** Days; below 0 once it is overdue. */
  remainTime?: number;
  /** Litres. */
  waterProductCapacity?: number;
  activatedTime?: Milliseconds | string;
  activatedUserName?: string;
  /** When it is expected to expire. */
  expectTime?: Milliseconds | string;
  optLogs?: { optType: FilterStatus; optTime: Milliseconds | string; operator?: string }[];
}

// Settings of whole stores

/** One of the three values. */
export type BatchTapRequest = { storeIds: Id[] } & Partial<
  Record<'timeRatio' | 'pulse' | 'outRatio', number>
>;

// Orders

export interface WaterOrderList {
  orderList: ListedWaterOrder[] | null;
  running: number;
  refunded: number;
  expired: number;
  faceOrder: number;
}

export interface ListedWaterOrder extends ListedOrder {
  /** Ran for more than 2 minutes. */
  expired?: boolean;
}

export interface WaterOrder {
  id: number;
  orderNo: string;
  status: number | string;
  expired?: boolean;
  mobile: string;
  payMode: number;
  serviceSubjectName: string;
  storeName: string;
  /** The device's virtual id. */
  deviceId: string;
  deviceNo: string;
  deviceIsRemoved?: boolean | number;
  /** Millilitres; their sum is what was drawn. */
  waterAmount?: number;
  hotWaterAmount?: number;
  domesticHotAmount?: number;
  /** 2 priced by steps, anything else by unit. */
  takeWaterMode?: number | string;
  unitPrice?: Fen;
  hotUnitPrice?: Fen;
  domesticHotPrice?: Fen;
  /** 0 per litre, anything else per 10 litres. */
  waterPriceUnit?: number;
  /** JSON texts of the price steps. */
  stepWarmWaterPrice?: string;
  stepHotWaterPrice?: string;
  stepDomesticHotWaterPrice?: string;
  /** Tells both the channel and the way of ordering. */
  orderType: number;
  payPrice?: Fen;
  redPacketAmount?: Fen;
  payment?: Fen;
  rechargeAmount?: Fen;
  giftAmount?: Fen;
  /** 0 unpaid, 1 paid, 2 refunded. */
  payFlag: number;
  createAt?: Seconds;
  /** When it was settled. */
  movedAt?: Seconds;
}
