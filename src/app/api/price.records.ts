import type { Fen, Flag, Id, Yuan } from './values';

/**
 * Whose prices they are, as the price paths name them. The last four are programs that a washer
 * sells beside washing; each has price paths of its own.
 */
export type PriceKind = keyof PriceItems;

/** What a price group holds, by kind. */
export interface PriceItems {
  washer: WasherPriceItem;
  water: WaterPriceItem;
  shower: ShowerPriceItem;
  power_controller: ControlBoxPriceItem;
  washingPartner: LauncherPriceItem;
  selfClean: WasherPriceItem;
  washtemp: WasherPriceItem;
  UVDisinfect: WasherPriceItem;
  auto_launch: WasherPriceItem;
}

/** What a price group is saved with: showers take their price in another form than they give it. */
export interface PriceInputs extends Omit<PriceItems, 'shower'> {
  shower: ShowerPriceInput;
}

export interface PriceGroup<Item> {
  groupId: string;
  /** 2 default, 3 special, 4 promotion. */
  priceType: number;
  tag?: string;
  storeInfo?: { id: Id; name: string }[];
  priceInfo: Item[];
  /** Promotion groups only. */
  activityInfo?: {
    id: Id;
    category: number;
    name: string;
    /** Their first ten characters are the date. */
    promotionStartTime: string;
    promotionEndTime: string;
  };
  /** Drinking water: "0" by volume, "1" by time, "2" by steps of volume. */
  waterModel?: string;
  /** Drinking water: 0 per litre, 1 per 10 litres. */
  waterPriceUnit?: Flag;
  /** Launchers: 0 doses named by volume, 1 by portion. */
  displayConfig?: Flag;
  isDefaultChoose?: Flag;
  washMode?: LauncherWashMode[];
}

// Items. Prices are in yuan everywhere but at showers; what was typed travels as text.

interface PromotionPrice {
  promotionPrice?: Yuan | string;
  isPromotionOpen?: Flag;
}

export interface WasherPriceItem extends PromotionPrice {
  workModel: string;
  workModelName?: string;
  name?: string;
  desc?: string;
  price: Yuan | string;
  /** "1" while the program is offered. */
  isOpen: string;
  /** When it isn't offered each day: "HH:mm,HH:mm". */
  disableTime?: string;
  /** Minutes that the price buys; dryers with flexible prices only. */
  workTime?: number;
  /** Programs beside washing: the price pages list it. */
  show?: boolean;
  waterModel?: unknown;
}

export interface WaterPriceItem {
  /** 14 hot, 15 warm, 20 domestic hot water. */
  workModel: number;
  /** For steps the JSON text of `WaterPriceStep`s. */
  price: Yuan | string;
  isOpen?: Flag;
  waterModel?: string | number;
  moneyMaxLength?: number;
}

export interface WaterPriceStep {
  /** Millilitres; 9999999 is open. */
  start: number;
  end: number;
  price: Yuan;
  workModel: number;
  waterPriceUnit: Flag;
}

export interface ShowerPriceItem {
  /** "1" by flow, "2" by occupied time, "3" by valve-open time. */
  useType: string;
  /** "0" one price, "1" by steps. */
  showerMode: string;
  price: Fen;
  /** 0 per litre, 1 per 10 litres. */
  waterPriceUnit?: Flag;
  /** JSON text of `ShowerPriceStep`s. */
  stepPrice?: string;
}

export interface ShowerPriceInput {
  /** 1 by flow, 2 by occupied time, 3 by valve-open time. */
  workModel: number;
  /** Fen with two decimals, or the JSON text of `ShowerPriceStep`s. */
  price: string;
}

export interface ShowerPriceStep {
  /** Litres or minutes; 9999999 is open. */
  start: number;
  end: number;
  price: Fen;
  waterPriceUnit: Flag;
}

export interface ControlBoxPriceItem extends PromotionPrice {
  /** The program's name. */
  workModel: string;
  /** Minutes. */
  time: number | string;
  price: Yuan | string;
  isOpen: Flag;
  /** 0 both ports, 1 the left, 2 the right one. */
  applicableIndex: number;
}

export interface LauncherPriceItem extends PromotionPrice {
  /** "1", "3" and "5" are doses of detergent, the others of disinfectant. */
  workModel: string;
  workModelName: string;
  name: string;
  title: string;
  desc: string;
  isShow: boolean;
  isOpen: Flag;
  price: Yuan | string;
  /** Pump seconds and millilitres, on pulsator and on drum washers. */
  daTime: number;
  waveWheelMl: number;
  dbTime: number;
  rollerMl: number;
  /** What the customer reads beside the dose. */
  tips?: string;
}

/** The dose that a customer gets by default with a family of washer programs. */
export interface LauncherWashMode {
  name: 'lightWash' | 'ordinaryWash' | 'heavyWash' | 'others';
  /** 1 detergent, 2 disinfectant. */
  category: 1 | 2;
  /** "0" none. */
  workModel: string;
}

// Requests

export interface PriceGroupsQuery {
  serviceSubjectId: Id;
  /** Empty for all. */
  storeId: Id;
  /** The device type: 5 for drinking water, 1 for launchers, none for showers. */
  typeId?: Id;
}

export interface PriceTypeQuery {
  serviceSubjectId: Id;
  /** The device type; none for launchers and showers. */
  typeId?: Id;
}

export interface SavePricesRequest<Input> {
  serviceSubjectId: Id;
  storeIds?: Id[];
  typeId?: Id;
  priceInfo: Input[];
  tag: string;
  /** Only for a special group that exists. */
  groupId?: string;
  isNewVersion: 1;
  /** Drinking water: 0 by volume, 1 by time, 2 by steps. */
  waterModel?: 0 | 1 | 2;
  /** Showers: 0 one price, 1 by steps; drinking water sends 0. */
  showerMode?: Flag;
  waterPriceUnit?: Flag;
  displayConfig?: Flag;
  isDefaultChoose?: Flag;
  washMode?: LauncherWashMode[];
}

export interface DeletePricesRequest {
  storeIds: Id[];
  serviceSubjectId: Id;
  typeId?: Id;
  /** The operator's own. */
  loginType: string;
  groupId: string;
}

export interface PriceSubjectsQuery {
  /** Service subject ids; empty for all. */
  chooseIds: Id[];
  /** From 1. */
  page: number;
  size: number;
  category: PriceKind;
}

export interface PriceSubject {
  id: Id;
  name: string;
  categoryName?: string;
  /** 0 when no price is set. */
  ruleCount: number;
}

/** A store that can join a special price group. */
export interface PriceStore {
  id: Id;
  name: string;
  /** The special group that it is in. */
  specialPriceTagName?: string;
}

/** A device type that can have prices in a service subject. */
export interface PricedDeviceType {
  deviceTypeId: Id;
  codeName: string;
  /** It has a default price. */
  flag: boolean;
  /** Washers: it is offered. */
  showFlag?: boolean;
}
