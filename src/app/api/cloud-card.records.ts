import type { Fen, Id, Seconds } from './values';

interface CardPage {
  skip: number;
  limit: number;
}

export interface CardListQuery extends CardPage {
  /** Empty for all. */
  serviceSubjectId: Id[];
  /** -1 all, 1 waiting for a customer, 2 bound. */
  bindStatus: number;
  /** A card number or a mobile. */
  keyword?: string;
  /** 2 when the keyword was scanned, else 1. */
  searchType: 1 | 2;
}

export interface CloudCard {
  /** The card number, eight characters; what may follow it begins with "（". */
  uid: string;
  /** 0, 1 waiting for a customer, 2 bound. */
  bindStatus: number;
  bindStatusName: string;
  /** No customer's mobile is bound: the card has a number of its own. */
  isVirtualMobile: boolean;
  mobile?: string;
  serviceSubjectId: Id;
  serviceSubjectName: string;
  balance: Fen;
}

// Recharges

export interface RechargeCardRequest {
  uid: string;
  amount: Fen;
}

export interface CheckCardRequest {
  serviceSubjectId: Id;
  /** The whole text of the scanned code. */
  url: string;
}

export interface CheckedCard {
  uid: string;
  balance: Fen;
}

export interface RechargeCardsRequest {
  uids: string[];
  serviceSubjectId: Id;
  /** What each card receives. */
  amount: Fen;
}

export interface CardRechargeQuery extends CardPage {
  /** Empty for every card. */
  uid: string;
}

export interface CardRecharge {
  uid: string;
  amount: Fen;
  serviceSubjectName: string;
  /** What the card held then. */
  balance: Fen;
  createdBy: string;
  createdAtUnix: Seconds;
}

export type CardBatchQuery = CardPage;

export interface CardBatch {
  transactionId: Id;
  /** The number of cards. */
  cnt: number;
  amount: Fen;
  serviceSubjectName: string;
  createdBy: string;
  createdAtUnix: Seconds;
}

export interface CardInBatch {
  uid: string;
  amount: Fen;
  balance: Fen;
}

// Payments

export interface CardPaymentQuery extends CardPage {
  uid: string;
}

export interface CardPayment {
  consumerAmout: Fen;
  /** What was paid for, in words. */
  category: string;
  time: Seconds;
}
