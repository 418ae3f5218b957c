import { inject, Injectable } from '@angular/core';
import { orNone, RequestService } from '@core/request.service';
import type { OperatorRecord } from '@core/user-info.service';
import type {
  BankCardRecord,
  BankCardRequest,
  CategoryIncomeDetail,
  FlowDetail,
  FlowList,
  FlowListQuery,
  IncomeRecord,
  LoanPlan,
  PeriodQuery,
  RepaymentPlan,
  WithdrawalOrder,
  WithdrawalOrderDetail,
  WithdrawalReply,
  WithdrawalRequest,
} from './capital.records';
import type { Id } from './values';

/** The operator's money: income, withdrawals, fund flows, bank cards and loans. */
@Injectable({ providedIn: 'root' })
export class UserInfoApiService {
  private readonly request = inject(RequestService);

  /** Asks the platform anew; the record at hand is kept by `UserInfoService`. */
  getUserInfo() {
    return this.request.get<OperatorRecord>('user/detail');
  }

  updateSettingAlias(request: { alias: string }) {
    return this.request.post('user/alias/update', request);
  }

  getSmsCode(request: { mobile: string }) {
    return this.request.post('user/captcha', request);
  }

  // Income and withdrawals

  getIncomeList() {
    return orNone(this.request.get<IncomeRecord[] | null>('capital/income/list'));
  }

  getIncomeDetail(query: { category: Id }) {
    return this.request.get<CategoryIncomeDetail>('capital/income/detail', query);
  }

  withdraw(request: WithdrawalRequest) {
    const { code: _, ...same } = request;
    return this.request.post<WithdrawalReply>('capital/withdraw', request, { once: same });
  }

  getLiquidateOrdersList(query: PeriodQuery) {
    return this.request.get<WithdrawalOrder[] | null>('capital/liquidateOrders/list', query);
  }

  getLiquidateOrdersDetails(query: { id: Id }) {
    return this.request.get<WithdrawalOrderDetail>('capital/liquidateOrders/detail', query);
  }

  // Fund flows

  getFlowList(query: FlowListQuery) {
    return this.request.get<FlowList>('capital/flow/list', query);
  }

  getFlowDetail(query: { id: Id }) {
    return this.request.get<FlowDetail>('capital/flow/detail', query);
  }

  // Bank cards

  /** No data when no card is bound. */
  getCardBankCard() {
    return this.request.get<BankCardRecord>('bankCard/getCard');
  }

  getCardList() {
    return orNone(this.request.get<BankCardRecord[] | null>('multiple/cards/list'));
  }

  bindBankCard(card: BankCardRequest) {
    const { code: _, ...same } = card;
    return this.request.post('bankCard/createCard', card, { once: same });
  }

  updateCard(card: BankCardRequest) {
    return this.request.post('bankCard/updateCard', card);
  }

  deleteCard(card: { cardId: Id }) {
    return this.request.get('bankCard/deleteCard', card);
  }

  // Loans

  getSelfLoanPlans() {
    return this.request.get<{ loanPlans: LoanPlan[] }>('loanPlan/getSelfLoanPlans');
  }

  getRepaymentPlans(query: { loanPlanId: number }) {
    return this.request.get<{ repaymentPlans: RepaymentPlan[] }>('loanPlan/getRepaymentPlans', query);
  }
}
