import type { Fen, Id, Milliseconds, Seconds } from './values';

/** The device kinds as the platform's device, order and statistics paths name them. */
export type DeviceKind = 'washer' | 'water' | 'shower' | 'power_controller' | 'washing_partner';

/** The records in which the device kinds differ. */
export interface DeviceKindRecords {
  /** A page of the device list. */
  deviceList: unknown;
  /** A device among the others of its store. */
  listedDevice: unknown;
  /** A device in its own detail. */
  device: unknown;
  signal: unknown;
  /** A page of the order list. */
  orderList: unknown;
  /** An order in its own detail. */
  order: unknown;
}

export type DeviceStatus =
  'work' | 'idle' | 'fault' | 'disable' | 'offline' | 'shutdown' | 'normal' | 'longNoUse';

/** Names a device by its virtual id. */
export interface DeviceKey {
  virtualId: string;
}

/** Names a device by its virtual id too, for the calls that want it under this key. */
export interface DeviceIdKey {
  deviceId: string;
}

/** What a scanned code belongs to. */
export interface ScannedDevice {
  category: DeviceKind | 'washing_box' | 'waterFilter';
  /** For a filter cartridge, the machine that holds it. */
  virtualId: string;
  /** Set for the serial code of a water machine that is not bound yet. */
  sn?: string;
  version?: string;
  filterStatus?: string;
  filterCategory?: string;
  qrCode?: string;
  filterId?: Id;
  filterNo?: Id;
  /** Days. */
  remainTime?: number;
}

/** A device that has just been bound. */
export interface BoundDevice {
  virtualId: string;
  /** What the operator should know about it. */
  bindMsg?: string;
}

/** What a Bluetooth module wants to hear before it lets itself be bound. */
export interface BleSign {
  virtualId: string;
  signValue: string;
  /** Washers only. */
  moduleType?: number;
}

/** On how many devices a setting took effect. */
export interface BatchResult {
  success: number;
  failed: number;
}

// Device lists

export interface Filter {
  field: string;
  values: (string | number | boolean)[];
}

export interface DeviceFilters {
  parameters: Filter[];
}

export interface DeviceListQuery extends DeviceFilters {
  /** From 1. */
  pageNumber: number;
  pageSize: number;
}

/** A row of a device list: one store with the number of its devices. */
export interface StoreGroup {
  storeId: Id;
  /** The store's name. */
  store: string;
  /** The service subject's name. */
  serviceSubject: string;
  deviceCount?: number;
}

/** What the device lists show of a device; power controllers have two ports in its place. */
export interface ListedDevice {
  virtualId: string;
  no: string;
  name: string;
  status: DeviceStatus;
  /** In the present status. */
  duration?: Milliseconds;
  moduleType: number;
  /** 2 offline, 3 offline for more than 30 minutes, anything else online. */
  onlineStatus: number;
}

export interface DeviceCounts {
  statusTab: Partial<Record<DeviceStatus | 'all' | 'filterReplace', number>>;
  customTab?: DeviceTip[];
  /** Drinking water: the devices whose filters are due, and those with filters to activate. */
  filterReplaceDevices?: string[];
  needActive?: { deviceCnt: number; filterCnt: number; virtualIds: string[] };
}

/** Devices that want attention, offered as a filter above the list. */
export interface DeviceTip {
  text: string;
  count?: number | string;
  tag: string;
  highlight?: boolean;
}

// Device detail

export interface DeviceDetail<Device> {
  device: Device;
  store: DeviceStore;
  simcard: SimCard;
}

export interface DeviceStore {
  id: Id;
  name: string;
  /** The service subject's name. */
  serviceObjectName: string;
}

export interface SimCard {
  moduleType: number;
  signal?: number | string;
  paymentStatus: boolean;
  timeLeft?: Milliseconds | '无限';
}

export interface DeviceIncome {
  total?: Fen;
  month?: Fen;
  today?: Fen;
}

export interface DisuseRequest extends DeviceKey {
  /** True stops the device for customers, false opens it again. */
  disuse: boolean;
  remarks?: string;
}

/** The platform's last reading of a mobile network module. */
export interface CellularSignal {
  signalStrength?: number;
  linkQuality?: number;
  signalECL?: number;
  signalCellID?: number;
  signalPCI?: number;
  signalSNR?: number;
}

/** A reading that arrives as the JSON text of one flat record, or as an empty record when there is none. */
export type SignalText = string | Record<string, never>;

export interface ChangePasswordRequest extends DeviceIdKey {
  /** Empty when there was none. */
  oldPassword: string;
  newPassword: string;
}

/** The mobile network module's identity. */
export interface ModuleInfo {
  imei?: string;
  imsi?: string;
}

// Statistics

/** A labelled figure. Which tags are money (in fen) depends on the device kind. */
export interface Figure {
  tag: string;
  text: string;
  value: number;
}

export interface OverviewQuery {
  /** Empty for all. */
  serviceSubjectIds: Id[];
  /** Left out for showers. */
  deviceType?: StatisticsQuery['deviceType'];
}

export interface StatisticsQuery {
  /** Left out for showers. */
  deviceType?: Exclude<DeviceKind, 'shower'> | 'washing_box';
  /** Empty for all. */
  serviceSubjectIds: Id[];
  /** Empty for all. */
  storeIds: Id[];
  /** "month" gives one point a day, "year" one a month. */
  interval: 'month' | 'year';
  /** Milliseconds as decimal text, both ends included. */
  from: string;
  to: string;
  /** Drinking water: payment channels. */
  payList?: number[];
  /** Power controllers: appliance types. */
  subCategories?: number[];
}

export interface StoreStatisticsQuery extends StatisticsQuery {
  skip: number;
  limit: number;
}

export interface DeviceStatisticsQuery extends StoreStatisticsQuery {
  storeId: Id;
}

/** The platform may send null for an empty list. */
export interface Trend {
  tags: Figure[] | null;
  grids?: Figure[] | null;
  list: TrendPeriod[] | null;
}

export interface TrendPeriod {
  /** The label of the day or month. */
  key: string;
  income: Fen;
  /** Order amount: drinking water and showers. */
  payment?: Fen;
  runDevices: number;
  runTimes: number;
  users?: number;
  /** Launchers add a number for each series tag. */
  [tag: string]: string | number | undefined;
}

/** What a store earned in the time asked for. */
export interface RankedStore {
  id: Id;
  name: string;
  serviceSubjectName: string;
  /** Washers, power controllers and launchers. */
  incomeSum?: Fen;
  /** Drinking water and showers. */
  payment?: Fen;
}

/** What a device of such a store earned, and how often it ran. */
export interface RankedDevice {
  deviceNo: string;
  /** Shown as it comes. */
  deviceBindedAt: string;
  deviceCategoryName: string;
  /** 1 once the device has been unbound. */
  isRemoved: number;
  /** Washers, power controllers and launchers. */
  incomeSum?: Fen;
  /** Drinking water and showers. */
  payment?: Fen;
  totalRuns?: number;
  runsPerDay?: number;
  /** Power controllers: the two ports, 1 the left one. */
  subDevice?: { index: number; status: number }[];
}

// Orders

export interface OrderCountQuery {
  /** The chosen service subjects: a list under a singular key. */
  serviceSubjectId: Id[];
  /** Counts only orders of boxes. */
  isBox?: true;
}

export interface OrderCount {
  text: string;
  value?: number;
}

export interface OrderQuery {
  /** What the operator searched for: mobile number, device or order. */
  userMobile: string;
  /** Empty lists for all. */
  serviceSubjectId: Id[];
  storeId: Id[];
  startTime: Milliseconds;
  endTime: Milliseconds;
  skip: number;
  limit: number;
  /** The status tab, -1 for all; launchers have none. */
  queryType?: number;
  /** Lists only orders of boxes. */
  isBox?: true;
}

export interface OrderKey {
  id: number;
}

/** What every order list shows of an order. */
export interface ListedOrder {
  id: number;
  storeName: string;
  serviceSubjectName: string;
  deviceNo: string;
  payPrice: Fen;
  userMobile: string;
  status: number;
  createAt: Seconds;
}

/** What the details of most orders have in common. */
export interface DetailedOrder {
  id: number;
  orderNo: string;
  status: number;
  serviceSubjectName: string;
  storeName: string;
  /** The device's virtual id. */
  deviceId: string;
  deviceNo: string;
  deviceIsRemoved?: boolean;
  payment?: Fen;
}

export interface OrderLogEntry {
  time: Seconds;
  desc: string;
}
