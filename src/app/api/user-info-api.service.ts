import { inject, Injectable } from '@angular/core';
import { type RequestOptions, RequestService, withData } from '@core/request.service';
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
import { orNone, rowsWithZeros, withFirstState, withZeros } from './zeros';

/** The operator's money: income, withdrawals, fund flows, bank cards and loans. */
@Injectable({ providedIn: 'root' })
export class UserInfoApiService {
  private readonly request = inject(RequestService);

  /** Asks the platform anew; the record at hand is kept by `UserInfoService`. */
  getUserInfo(options?: RequestOptions) {
    return this.request.get<OperatorRecord>('user/detail', undefined, options);
  }

  updateSettingAlias(request: { alias: string }) {
    return this.request.post('user/alias/update', request);
  }

  getSmsCode(request: { mobile: string }) {
    return this.request.post('user/captcha', request);
  }

  // Income and withdrawals

  getIncomeList(options?: RequestOptions) {
    const incomes = this.request.get<IncomeRecord[] | null>('capital/income/list', undefined, options);
    return withZeros(orNone(incomes), 'income');
  }

  getIncomeDetail(query: { category: Id }, options?: RequestOptions) {
    return this.request.get<CategoryIncomeDetail>('capital/income/detail', query, options);
  }

  withdraw(request: WithdrawalRequest) {
    return this.request.post<WithdrawalReply>('capital/withdraw', request, { once: true });
  }

  getLiquidateOrdersList(query: PeriodQuery, options?: RequestOptions) {
    return this.request.get<WithdrawalOrder[] | null>('capital/liquidateOrders/list', query, options);
  }

  getLiquidateOrdersDetails(query: { id: Id }) {
    return this.request.get<WithdrawalOrderDetail>('capital/liquidateOrders/detail', query);
  }

  // Fund flows

  getFlowList(query: FlowListQuery, options?: RequestOptions) {
    // Left out, what came in would read as a withdrawal that the bank has sent back.
    return this.request
      .get<FlowList>('capital/flow/list', query, options)
      .pipe(withData(data => data && { ...data, flows: rowsWithZeros(data.flows ?? [], 'operation') }));
  }

  getFlowDetail(query: { id: Id }) {
    return withFirstState(this.request.get<FlowDetail>('capital/flow/detail', query), 'operation');
  }

  // Bank cards

  /** No data when no card is bound. */
  getCardBankCard(options?: RequestOptions) {
    return this.request.get<BankCardRecord>('bankCard/getCard', undefined, options);
  }

  getCardList(options?: RequestOptions) {
    return orNone(this.request.get<BankCardRecord[] | null>('multiple/cards/list', undefined, options));
  }

  bindBankCard(card: BankCardRequest) {
    return this.request.post('bankCard/createCard', card, { once: true });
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
