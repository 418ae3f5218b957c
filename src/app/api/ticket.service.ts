import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type { Figure, Trend } from './device-kind.records';
import type {
  ClearBalanceRequest,
  SetTicketTiersRequest,
  TicketConsumption,
  TicketConsumptionQuery,
  TicketFrequency,
  TicketFrequencyQuery,
  TicketMember,
  TicketMemberQuery,
  TicketOverviewQuery,
  TicketPurchase,
  TicketPurchaseQuery,
  TicketRefundApplication,
  TicketRefundDecision,
  TicketRefundQuery,
  TicketRefundRecord,
  TicketRefundSwitch,
  TicketTiers,
  TicketTrendQuery,
} from './ticket.records';
import type { Id } from './values';

/** The tickets that customers buy in advance at a service subject. */
@Injectable({ providedIn: 'root' })
export class TicketService {
  private readonly request = inject(RequestService);

  getMemberList(query: TicketMemberQuery) {
    return this.request.post<TicketMember[]>('bill/memberList', query);
  }

  /** Takes back what was given and not yet spent. */
  clearBalance(request: ClearBalanceRequest) {
    return this.request.post('bill/clearBalance', request);
  }

  getRechargeList(query: TicketPurchaseQuery) {
    return this.request.post<TicketPurchase[]>('bill/rechargeList', query);
  }

  getCashLogList(query: TicketConsumptionQuery) {
    return this.request.post<TicketConsumption[]>('bill/consumeList', query);
  }

  // Refunds

  getRefundApplyListReq(query: TicketRefundQuery) {
    return this.request.post<TicketRefundApplication[] | null>('bill/refundApplyList', query);
  }

  dealRefund(decision: TicketRefundDecision) {
    return this.request.post('bill/refundAgreeV3', decision, { once: { id: decision.id } });
  }

  rejectRefund(decision: TicketRefundDecision) {
    return this.request.post('bill/refundCancel', decision);
  }

  getRefundList(query: TicketRefundQuery) {
    return this.request.post<TicketRefundRecord[] | null>('bill/refundList', query);
  }

  /** Where customers may apply for a refund. */
  getRefundServiceSubjectList() {
    return this.request.post<TicketRefundSwitch[]>('bill/refundServiceSubjectList', {});
  }

  refundEnable(request: { items: { serviceSubjectId: Id; enable: number }[] }) {
    return this.request.post('bill/refundEnable', request);
  }

  // Amounts on offer

  getRechargeItem() {
    return this.request.post<TicketTiers[]>('bill/rechargeItem', {});
  }

  setRechargeItem(tiers: SetTicketTiersRequest) {
    return this.request.post('bill/setRechargeItem', tiers);
  }

  // Statistics

  getBillOverView(query: TicketOverviewQuery) {
    return this.request.post<{ tags: Figure[] }>('statistics/bill/overview', query);
  }

  getBillTrend(query: TicketTrendQuery) {
    return this.request.post<Trend>('statistics/bill/trend', query);
  }

  getBillRechargeFrequency(query: TicketFrequencyQuery) {
    return this.request.post<TicketFrequency[]>('statistics/bill/billRechargeFrequency', query);
  }
}
