/*
 * Posts typed queries to the `waterCard` endpoints to list cards, recharge one or many, and read
 * back recharges and payments. Each method passes its argument on unchanged and keeps nothing
 * between calls. For a bulk recharge, the check turns a scanned code into a `uid`, and the
 * collected `uids` then go out in one request.
 */
import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type {
  CardBatch,
  CardBatchQuery,
  CardInBatch,
  CardListQuery,
  CardPayment,
  CardPaymentQuery,
  CardRecharge,
  CardRechargeQuery,
  CheckCardRequest,
  CheckedCard,
  CloudCard,
  RechargeCardRequest,
  RechargeCardsRequest,
} from './cloud-card.records';
import type { Id } from './values';

/** The prepaid cards that customers hold to the devices of a service subject. */
@Injectable({ providedIn: 'root' })
export class CloudCardService {
  private readonly request = inject(RequestService);

  /**
   * The result may be null instead of an empty list, so callers must handle both.
   */
  getWaterCloud(query: CardListQuery) {
    return this.request.post<CloudCard[] | null>('waterCard/manager/list', query);
  }

  // Recharges

  rechargeSingleCard(recharge: RechargeCardRequest) {
    return this.request.post('waterCard/RechargeSingleCard', recharge, { once: true });
  }

  /** Which card a scanned code is, when it may be recharged for this service subject. */
  rechargeMultipleCheck(request: CheckCardRequest) {
    return this.request.post<CheckedCard>('waterCard/rechargeMultipleCheck', request);
  }

  /**
   * `amount` counts per card: three `uids` with 500 add 1500 fen in all.
   */
  rechargeMultiple(recharge: RechargeCardsRequest) {
    return this.request.post('waterCard/rechargeMultiple', recharge, { once: true });
  }

  cloudCardRechargeList(query: CardRechargeQuery) {
    return this.request.post<CardRecharge[]>('waterCard/rechargeSingleRecords', query);
  }

  cloudBatchRechargeList(query: CardBatchQuery) {
    return this.request.post<CardBatch[]>('waterCard/rechargeMultipleRecords', query);
  }

  /**
   * Takes the `transactionId` of a `CardBatch` row; unlike the lists, it has no paging.
   */
  cloudBatchDetailReq(query: { transactionId: Id }) {
    return this.request.post<CardInBatch[]>('waterCard/rechargeMultipleRecordsDetail', query);
  }

  // Payments

  consumerRecord(query: CardPaymentQuery) {
    return this.request.post<CardPayment[] | null>('waterCard/consumerRecord', query);
  }
}
