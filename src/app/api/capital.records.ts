import type { Fen, Id, Milliseconds, Seconds, Yuan } from './values';

// Income

/** Income categories: 1 washers and power controllers, 2 shop tickets, 4 charging piles, 5 launchers, 6 drinking water. */
export interface IncomeRecord {
  category: number;
  categoryName: string;
  /** Can be transferred out now. */
  income: Fen;
  /** 7 marks a category whose page does not exist yet. */
  id?: number;
}

export interface CategoryIncomeDetail {
  notWithDraw?: Fen;
  withdrawable?: Fen;
  frozen?: Fen;
  incomeToday?: Fen;
  hasLoan?: boolean;
  /** Loan due in this period. */
  totalNum?: Fen;
}

// Withdrawal

export interface WithdrawalRequest {
  /** One entry for each income category, at least 100 fen each. */
  requests: { category: number; amount: Fen }[];
  /** The SMS code. */
  code: string;
  cardId?: Id;
}

export interface WithdrawalReply {
  /** The operator must call a number first: nothing was transferred. */
  displayTips?: boolean;
  content?: string;
  mobile?: string;
}

export interface PeriodQuery {
  from: Milliseconds;
  to: Milliseconds;
  skip: number;
  limit: number;
}

export interface WithdrawalOrder {
  id: Id;
  /** The kind of order, and its state, in words. */
  msg: string;
  status: string;
  /** 1 success, 2 failed, 3 neither. */
  type: number;
  /** 3 a loan deduction, which has no bank card. */
  operation?: number;
  bankName?: string;
  bankCardNo?: string;
  amount: Fen;
  /** When the money arrived. */
  time?: Seconds;
}

export interface WithdrawalOrderDetail extends WithdrawalOrder {
  outNum?: string;
  balance?: Fen;
  remark?: string;
  Flows?: { flowId: Id; flowNum: string; categoryName?: string; amount: Fen }[];
}

// Fund flows

export interface FlowListQuery extends PeriodQuery {
  /** -1 for all. */
  category: number;
  /** -1 all, 0 income, 1 outlay. */
  operation: number;
}

export interface FlowList {
  flows: FlowRecord[];
  total?: Fen;
  income?: Fen;
  outlay?: Fen;
}

export interface FlowRecord {
  id: Id;
  operation: number;
  statusMsg?: string;
  categoryName?: string;
  incomeId?: Id;
  balance: Fen;
  /** The amount. */
  pament: Fen;
  createAt: Seconds;
}

export interface FlowDetail {
  operation: number;
  categoryName?: string;
  reqSeqNumber?: string;
  tradeNo?: string;
  /** The amount. */
  pament: Fen;
  balance?: Fen;
  remark?: string;
  /** When an income arrived. */
  paymentDate?: Seconds;
  detailRecord?: { date: Seconds; msg: string }[];
}

// Bank cards

export interface BankCardRequest {
  /** "0" private, "2" corporate. */
  card_type: '0' | '2';
  real_name: string;
  bank_card: string;
  bank_name: string;
  card_province: string;
  card_city: string;
  /** The certified person's own private account. */
  isOwner: boolean;
  /** The number that the bank knows; empty for corporate accounts. */
  bankcard_mobile: string;
  /** Only for another person's private account. */
  bankcard_id_no: string;
  /** The SMS code. */
  code: string;
}

export interface BankCardRecord extends Omit<BankCardRequest, 'code'> {
  id: Id;
  /** 1 under review, 2 in effect, 3 rejected. */
  approvedStatus?: number;
  /** False for the main card; only in the list of cards. */
  isViceCard?: boolean;
}

// Loans: these amounts come in yuan

export interface LoanPlan {
  id: number;
  loanName: string;
  /** Chooses the date to show: 0 and 2 created, 1 in effect, 3 void. */
  status: number;
  statusName: string;
  principalBalance: Yuan;
  interest: Yuan;
  createTime?: string;
  effectiveTime?: string;
  obsoleteTime?: string;
  periods: number;
  /** A fraction: 0.06 for 6 %. */
  annualRate: number;
}

export interface RepaymentPlan {
  period: number;
  /** 1 repaid, 3 overdue. */
  status: number;
  statusName: string;
  currentTotalNeedToPay: Yuan;
  currentInterest: Yuan;
  currentPrincipalBalance: Yuan;
  repaymentDate: string;
  repaymentChannelName?: string;
}
