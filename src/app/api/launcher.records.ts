import type {
  CellularSignal,
  DeviceKey,
  DeviceKindRecords,
  DeviceStatus,
  ListedDevice,
  ListedOrder,
  StoreGroup,
} from './device-kind.records';
import type { Fen, Id, Milliseconds, Seconds } from './values';

export interface LauncherRecords extends DeviceKindRecords {
  deviceList: StoreGroup[];
  listedDevice: ListedLauncher;
  device: Launcher;
  signal: CellularSignal;
  orderList: ListedOrder[];
  order: LauncherOrder;
}

/** A launcher among the others of its store. */
export interface ListedLauncher extends ListedDevice {
  incomeMonth?: Fen;
  /** What it lacks. */
  custom?: { noLaundryDetergent?: boolean; noDisinfectant?: boolean };
}

export interface Launcher {
  virtualId: string;
  no?: string;
  moduleType?: number;
  readableName: string;
  version?: string;
  deviceStatus: DeviceStatus;
  /** In the present status. */
  duration?: Milliseconds;
  disuse: boolean;
  online?: boolean;
  /** The order that is running on it. */
  orderNo?: string;
  orderId?: number;
  /** 2 and 3 short of liquid, 4 no reading, anything else enough. */
  laundryDetergentStatus?: number;
  disinfectantStatus?: number;
  /** Doses left. */
  laundryDetergentCount?: number;
  disinfectantCount?: number;
  laundryDetergentLiquid?: LiquidBottle;
  disinfectantLiquid?: LiquidBottle;
}

export interface LiquidBottle {
  status: 'inactive' | 'active' | 'disabled' | 'voided' | 'expected_overuse' | 'overuse';
  qrcode?: string;
  activatedTime?: Milliseconds;
  activatedUserName?: string;
  /** It lapses at the end of this day. */
  expectedDisableTime?: Milliseconds | string;
  /** Millilitres that may be taken from it; 3300 when absent or 0. */
  overLimitCapacity?: number;
}

export interface BindLauncherRequest {
  /** The washer's code. */
  qrCode: string;
  /** The launcher's code. */
  qrCodeSn: string;
  moduleType: 7;
  /** Only for another merchant's washer. */
  serviceSubjectId?: Id;
  storeId?: Id;
}

export interface ActivateBottleRequest extends DeviceKey {
  category: 'laundryDetergent' | 'disinfectant';
  /** The bottle's code. */
  qrCode: string;
}

export interface LauncherOrder {
  id: number;
  wpOrderNo: string;
  /** The order of the washer. */
  orderNo?: string;
  status: number;
  userMobile: string;
  /** 1 by scanning. */
  createType: number;
  /** 2 by reservation. */
  orderType?: number;
  serviceSubjectName: string;
  storeName: string;
  /** The washer that it belongs to. */
  deviceTypeId: number;
  deviceNo: string;
  /** Millilitres. */
  detergentAmount?: number;
  disinfectantAmount?: number;
  selfCleanDisinfectantAmount?: number;
  detergentPrice?: Fen;
  disinfectantPrice?: Fen;
  selfCleanDisinfectantPrice?: Fen;
  couponAmount?: Fen;
  payment?: Fen;
  refundName?: string;
  payTypeName?: string;
  startTime?: Seconds;
  deviceEndTime?: Seconds;
  washEndTime?: Seconds;
  finishType?: number;
  errCode?: string;
  /** Coupons can go back only at 1. */
  payFlag?: number;
  /** 1 hides the refund. */
  shareRatio?: number;
}

export interface RefundLauncherCouponRequest {
  id: number;
  /** 1 both coupons, 2 detergent, 3 disinfectant. */
  refundType: 1 | 2 | 3;
}
