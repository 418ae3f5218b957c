import type { StatisticsQuery } from './device-kind.records';
import type { TicketType } from './ticket.constants';
import type { Fen, Flag, Id, Milliseconds, Seconds } from './values';

interface TicketPage {
  skip: number;
  limit: number;
}

// Customers

export interface TicketMemberQuery extends TicketPage {
  /** Empty for all. */
  serviceSubjectId: Id[];
  userMobile: string;
  /** 0 as the platform likes; 1 and 2 by what the customers hold. */
  orderBy: 0 | 1 | 2;
}

/** What a customer holds at one service subject. */
export interface TicketMember {
  userId: Id;
  userMobile: string;
  /** The account has been closed. */
  loggedOff?: boolean;
  serviceSubjectId: Id;
  serviceSubjectName: string;
  /** The store ticket, and its cash and gift parts. */
  balance: Fen;
  rechargeBalance: Fen;
  giftBalance: Fen;
  /** The channel ticket, and its cash and gift parts. */
  totalChannelBalance: Fen;
  channelBalance: Fen;
  giftChannelBalance: Fen;
  /** 1 while the ticket is frozen. */
  isDisable?: Flag;
  isDisableChannelBalance?: Flag;
}

export interface ClearBalanceRequest {
  userId: Id;
  serviceSubjectId: Id;
  /** 0 the gift part of the store ticket, 1 that of the channel ticket. */
  isChannelBalance: Flag;
}

// What was bought and spent

export interface TicketPurchaseQuery extends TicketPage {
  startTime: Milliseconds;
  endTime: Milliseconds;
  mobile: string;
  serviceSubjectId: Id[];
  /** 0 for all. */
  rechargeChannel: number;
  payType: number[];
  userId: number | null;
}

export interface TicketPurchase {
  userMobile: string;
  serviceSubjectName: string;
  payment: Fen;
  giftAmount: Fen;
  createdAt: Seconds;
  rechargeChannelName: string;
  PayTypeName: string;
  /** What the operator gets of it. */
  actualIncome: Fen;
}

export interface TicketConsumptionQuery extends TicketPage {
  startTime: Milliseconds;
  endTime: Milliseconds;
  /** A mobile or an order number. */
  keywords: string;
  serviceSubjectId: Id[];
  /** 0 for all. */
  userId: number;
  /** The platform keeps older orders apart, and answers one side of the boundary at a time. */
  beforeThreeMonths: boolean;
  /** 0 for all. */
  product: number;
}

/** What one order took from a customer's tickets. */
export interface TicketConsumption {
  userMobile: string;
  serviceSubjectName: string;
  createdAt: Seconds;
  orderNo: string;
  /** See `ticketProductName`. */
  product: number;
  /** 5 the store ticket paid, 8 the channel ticket. */
  rechargeChannel: number;
  amount: Fen;
  giftAmount: Fen;
  channelAmount: Fen;
  giftChannelAmount: Fen;
}

// Refunds

export interface TicketRefundQuery extends TicketPage {
  userMobile: string;
  serviceSubjectId: Id[];
  /** 0 for all. Applications: 1 awaiting review, 2 refunding. Records: 3 succeeded, 4 failed, 5 cancelled. */
  state: number;
}

interface TicketRefund {
  userMobile: string;
  serviceSubjectName: string;
  createdAt: Seconds;
  rechargeType: TicketType;
  /** What is paid back. */
  amount: Fen;
  /** What stays, since it was a gift. */
  giftAmount: Fen;
  /** See `TicketRefundState`. */
  payFlag: number;
}

export interface TicketRefundApplication extends TicketRefund {
  id: Id;
  userId: Id;
  serviceSubjectId: Id;
  /** 0 while the ticket is not frozen. */
  isDisable?: Flag;
}

export interface TicketRefundRecord extends TicketRefund {
  refundAgreeTime?: Seconds;
  /** Why it failed. */
  comment?: string;
}

/** A decision on refund applications, confirmed with the code that the operator's own mobile received. */
export interface TicketRefundDecision {
  id: Id[];
  mobile: string;
  code: string;
}

export interface TicketRefundSwitch {
  /** The service subject. */
  id: Id;
  name: string;
  isBillRefundStatus: number;
}

// Amounts on offer

export interface TicketTiers {
  serviceSubjectId: Id;
  serviceSubjectName: string;
  /** Whom customers call about their tickets. */
  mobile: string;
  amount: Fen[];
}

export interface SetTicketTiersRequest {
  serviceSubjectId: number;
  amount: Fen[];
  mobile: string;
}

// Statistics

export interface TicketOverviewQuery {
  deviceType: 'bill';
  serviceSubjectIds: Id[];
}

export interface TicketTrendQuery
  extends TicketOverviewQuery, Pick<StatisticsQuery, 'storeIds' | 'interval' | 'from' | 'to'> {}

export type TicketFrequencyQuery = Pick<TicketTrendQuery, 'serviceSubjectIds' | 'from' | 'to'>;

/** How often customers bought for one amount. */
export interface TicketFrequency {
  totalFee: Fen;
  rechargeCount: number;
  rechargeAmount: Fen;
  users: number;
}
