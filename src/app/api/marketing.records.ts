import type { Figure } from './device-kind.records';
import type { Fen, Flag, Id, Milliseconds, Seconds, Yuan } from './values';

// Activities of every kind

export interface ActivityListQuery {
  /**
   * 1 recharge gift, 2 new-user subsidy, 4 gift tickets, 5 idle-time promotion, 6 gift coupons,
   * 7 periodic subsidy, 8 snap-up coupons.
   */
  category: number;
  /** 1 pending, 2 running, 3 voided, 4 finished. */
  status: number;
  /** 0 for no limit. */
  startTime: Milliseconds;
  endTime: Milliseconds;
  /** 0 for all. */
  creator: Id;
  serviceSubjectId: Id;
  skip: number;
  limit: number;
}

export interface ActivityList {
  list: ListedActivity[];
  /** How many are pending. */
  toStartNum: number;
}

/** Each kind fills in its own title, times and figures. */
export interface ListedActivity {
  id: number;
  /** For idle-time promotions the device category: 1 washer, 2 power controller, 7 launcher. */
  category: number;
  status: number;
  serviceSubjectName?: string;
  name?: string;
  title?: string;
  categoryName?: string;
  deviceTypeName?: string;

  /** Seconds; for idle-time promotions a date text. */
  startTime?: Seconds | string;
  endTime?: Seconds | string;
  createAt?: Seconds;
  activityStartTime?: Milliseconds | string;
  activityEndTime?: string;

  rechargeAmountStatistic?: Fen;
  giftAmountStatistic?: Fen;
  amountPerUser?: Fen;
  amount?: Fen;
  numStatistic?: number;
  periodStatistic?: number;
  /** 1 daily, 2 monthly. */
  subsidyWay?: number;
  orderNum?: number;
  peopleCount?: number;
  couponCount?: number;
  usedCouponCount?: number;
}

// Activities around shop tickets

/** What a customer pays for tickets; further fields of the platform go back with it. */
export interface RechargeTier {
  price: Fen;
  [field: string]: unknown;
}

interface BillMarketRequest {
  /** The operator's own mobile, and the SMS code sent to it. */
  mobile: string;
  code: string;
  startTime: Milliseconds;
  endTime: Milliseconds;
  serviceSubjectId: Id;
  remarks: string;
}

export interface RechargeGiftRequest extends BillMarketRequest {
  category: 1;
  content: (RechargeTier & { giftAmount: Fen })[];
}

export interface NewUserSubsidyRequest extends BillMarketRequest {
  category: 2;
  content: [{ giftAmount: Fen }];
}

export interface GiftTicketsRequest extends BillMarketRequest {
  category: 4;
  content: { mobile: string; giftAmount: Fen }[];
  /** 0 shop tickets, 1 channel tickets. */
  receiptType: Flag;
}

export interface PeriodicSubsidyRequest extends BillMarketRequest {
  category: 7;
  /** Empty for all customers. */
  mobileList: string[];
  /** 1 daily, 2 monthly. */
  subsidyWay: 1 | 2;
  /** 1 what is left carries over, 2 it lapses. */
  carryOverWay: 1 | 2;
  amount: Fen;
}

export type CreateBillMarketRequest =
  RechargeGiftRequest | NewUserSubsidyRequest | GiftTicketsRequest | PeriodicSubsidyRequest;

export interface CreatedBillMarket {
  id: number;
  /** Gift tickets that didn't go out. */
  failedList?: unknown[];
}

/** For whoever buys a ticket of this price, or has this mobile. */
export interface TicketGift {
  price?: Fen;
  mobile?: string;
  giftAmount: Fen;
}

export interface BillMarketActivity {
  id: number;
  status: number;
  statusName?: string;
  serviceSubjectId: Id;
  serviceSubjectName: string;
  startTime: Seconds;
  endTime: Seconds;
  /** A list of gifts; for the new-user subsidy the one gift itself. */
  content?: TicketGift[] | TicketGift;
  receiptType?: Flag;
  remarks?: string;
  creatorName: string;
  creatorMobile: string;
  createAt: Seconds;
  /** Who voided it, and when. */
  invalidatorName?: string;
  invalidatorMobile?: string;
  invalidateAt?: Seconds;

  numStatistic?: number;
  giftAmountStatistic?: Fen;
  amountPerUser?: Fen;

  // Periodic subsidy
  /** 1 all customers, 2 some. */
  subsidyPerson?: number;
  subsidyCount?: number;
  subsidyWay?: number;
  subsidyAmount?: Fen;
  carryOverWay?: number;
  marketingNote?: string;
  shareUrl?: string;
}

export interface BillMarketReceiver {
  userMobile: string;
  giftAmount?: Fen;
  createdAt: Seconds;
}

// Coupons

export interface CouponListQuery {
  /** From 1. */
  page: number;
  size: number;
  activityType: 1;
  /** "YYYY-MM-DD". */
  startTime: string;
  endTime: string;
  /** Empty for all. */
  serviceSubjectIds: Id[];
  managerIds: Id[];
  serviceType: number[];
}

export interface CouponList {
  totalCount: number;
  usedCount: number;
  couponItems: {
    id: Id;
    serviceType: number[];
    /** It has been sent. */
    completed: boolean;
    createTime: string;
    totalCount?: number;
    usedCount?: number;
  }[];
}

/** A coupon that is created first and sent to some mobiles afterwards. Its record need not say its id. */
export interface PhoneCoupon {
  activityName: string;
  activityType: number;
  /** 1 in use, 0 ended. */
  activityStatus: number;
  serviceSubjects: Id[];
  serviceType: number[];
  /** "YYYY-MM-DD". */
  activityStartTime: string;
  activityEndTime: string;
  /** It has been sent. */
  completed: boolean;
  createTime: string;
  totalCount?: number;
  usedCount?: number;
  userMobiles?: string[];
  /** Coupons for each number. */
  totalAmount?: number | string;
  value?: Yuan | string;
  managerName?: string;
  description?: string;
}

export interface CreatePhoneCouponRequest {
  activityName: string;
  activityType: 1;
  activityStatus: 1;
  serviceSubjects: Id[];
  serviceType: number[];
  /** "YYYY-MM-DD". */
  activityStartTime: string;
  activityEndTime: string;
}

export interface SendPhoneCouponRequest {
  couponId: Id;
  /** Yuan, and coupons for each number; both as typed. */
  value: string;
  totalAmount: string;
  description: string;
  userMobiles: string[];
  /** The operator's own mobile, and the SMS code sent to it. */
  managerMobile: string;
  captcha: string;
}

interface CouponCardRequest {
  title: string;
  serviceSubjectId: Id;
  serviceSubjectName: string;
  /** What the coupon pays for. */
  serviceType: [{ category: string }];
  /** Coupons for each person. */
  quantity: string;
  activityEndTime: Milliseconds;
  /** The SMS code. */
  captcha: string;
}

/** Coupons for listed customers. */
export interface GiftCouponsRequest extends CouponCardRequest {
  activityType: 1;
  value: Yuan;
  phones: string[];
  description: string;
}

/** Coupons for whoever comes first. */
export interface SnapUpCouponsRequest extends CouponCardRequest {
  activityType: 3;
  value: string;
  activityStartTime: Milliseconds;
  couponStartTime: Milliseconds;
  couponEndTime: Milliseconds;
  /** How many people can get them. */
  totalAmount: number;
  /** 1 new customers only. */
  targetUserType: Flag;
  useEntry: number;
}

export interface CreatedCouponCard {
  couponCardId?: Id;
  /** Numbers that were refused. */
  failList?: string[];
}

export interface CouponCard {
  id: Id;
  title: string;
  status?: number;
  servicesubject?: { name: string };
  serviceSubjectId?: Id;
  serviceSubjectName?: string;
  serviceType: { category: string }[];
  value: Yuan;
  quantity: number | string;
  totalAmount?: number;
  activityStartTime?: Milliseconds;
  activityEndTime: Milliseconds;
  couponEndTime?: Milliseconds;
  targetUserType?: number;
  useEntity?: number;
  activityUrl?: string;
  phones?: string[];
  description?: string;
  manager?: { name: string; mobile: string };
  createTime: Milliseconds;
  cancelOperate?: {
    couponCardId?: Id;
    operateName: string;
    operateMobile: string;
    operateTime: Milliseconds;
  };
}

// Idle-time promotions

/** The device kinds with promotions, as the promotion paths name them. */
export type PromotionKind = 'washer' | 'power_controller' | 'washingPartner';

/** A program that can have a promotion price; further fields of the platform go back with it. */
export interface PromotionProgram {
  workModel: string;
  workModelName?: string;
  /** Minutes. */
  time?: number | string;
  price?: Yuan | string;
  promotionPrice?: Yuan | string;
  isPromotionOpen?: Flag;
  [field: string]: unknown;
}

export interface Promotion {
  name: string;
  /** "YYYY-MM-DD". */
  promotionStartTime: string;
  promotionEndTime: string;
  /** 1 only at these hours ("HH:mm") and on these days: digits from 0 Sunday to 6 Saturday. */
  isPeriodOpen: Flag;
  promotionPeriodFrom: string;
  promotionPeriodTo: string;
  promotionDays: string;
  remark: string;
}

export interface CreatePromotionRequest extends Promotion {
  storeIds: Id[];
  /** "1" washer, "2" power controller, "7" launcher. */
  category: string;
  deviceTypeId: Id;
  deviceCount: number;
  promotionPriceList: PromotionProgram[];
  /** The SMS code. */
  captcha: string;
}

export interface PromotionDetail extends Promotion {
  status: number;
  category: number;
  /** Store ids. */
  scope: Id[];
  deviceTypeName: string;
  promotionPriceInfo: PromotionProgram[];
  creator?: string;
  createAt?: string;
  /** Who voided it, and when. */
  updater?: string;
  updateAt?: string;
}

export interface PromotionTrendQuery {
  id: Id;
  /** "YYYY-MM-DD HH:mm:ss". */
  startTime: string;
  endTime: string;
}

export interface PromotionTrend {
  tags: Figure[];
  list: { key: string; amount: Fen; orderNum: number; detergentAmtSum?: Fen; disinfectantAmtSum?: Fen }[];
}

// Statistics of ticket activities

export interface MarketingStatisticsQuery {
  campaignId: number;
  /** Milliseconds as decimal text. */
  startTime: string;
  endTime: string;
}

export interface MarketingTrend {
  tags: Figure[];
  list: { key: string; amount: Fen; users: number }[];
}

export interface MarketingFrequency {
  tags: Figure[];
  list: {
    key: string;
    giftAmount: Fen;
    orderNum: number;
    orderNumPercentage: number | string;
    amount: Fen;
    users: number;
  }[];
}

export interface PeriodSubsidies {
  title: string;
  content: string;
  /** The used amount is -1 while a period is still being summed up. */
  list: { title: string; subsidyCustomers: number; subsidyAmount: Fen; usedAmount: Fen }[];
}
