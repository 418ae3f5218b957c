import type { Fen, Id, Milliseconds, Yuan } from './values';

/** Date and time as the platform sends them here: a moment in milliseconds or a text. */
export type SimTime = Milliseconds | string;

/** The SIM card of a device with a mobile module, and how long its data plan is paid for. */
export interface SimCardRecord {
  id: Id;
  /** The number that people know it by. */
  no: string;
  /** Days that are paid for; negative once the card is in arrears. */
  untilDeadline: number;
  deviceTypeName?: string;
  moduleTypeName?: string;
  firstBindTime?: SimTime;
  deadline?: SimTime;
  /** For a month. */
  charge?: Yuan;
}

export interface SimCardDetail extends SimCardRecord {
  deviceId?: string;
  simCardNum?: string;
}

export interface SimCardStoreGroup {
  storeName: string;
  servicesubjectName: string;
  simcards: SimCardRecord[];
  /** Opened in a dialog, it is open in the next one, too. Known to the app alone. */
  showList?: boolean;
}

/** Empty lists mean no restriction. */
export interface SimCardFilters {
  categorys: Id[];
  storeIds: Id[];
  serviceSubjectIds: Id[];
}

export interface SimCardQuery extends SimCardFilters {
  /** -1 all, 1 in order, 2 less than 60 days, 3 less than 30 days, 4 in arrears. */
  cardType: number;
}

export type SimCardCounts = Partial<
  Record<'countAll' | 'countNormal' | 'countLT60' | 'countLT30' | 'countExpire', number>
>;

/** The cards of one kind within an order. */
export interface ChargeItem {
  moduleTypeName: string;
  priceMode: string;
  count: number;
  /** For one card and month. */
  cardPrice: Yuan;
  /** Months, at least 1. */
  renewLength: number;
  priceRuleId: Id;
}

/** An order that renews SIM cards. An operator has one unpaid order at most. */
export interface SimRenewalOrder {
  id: Id;
  orderNo: string;
  createAt: SimTime;
  statusName: string;
  chooseCardCount: number;
  ChargeItem: ChargeItem[];
  /** Seconds left to pay; only of the unpaid order. */
  remainingTime?: number;
  /** Only of a paid order. */
  payAt?: SimTime;
  payOrderNo?: string;
  payment?: Yuan;
}

export interface PaymentRequest {
  orderId: Id;
  /** One for each charge item, in its order. */
  payRules: Pick<ChargeItem, 'renewLength' | 'priceRuleId'>[];
}

export interface SimPaymentRecord {
  id: Id;
  orderNo: string;
  /** 0: not paid yet. */
  status: number;
  statusName: string;
  createAt: SimTime;
  payPrice: Fen;
}
