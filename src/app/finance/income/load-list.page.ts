/*
 * Lists the operator's loans under the sum due in this period. The two come by different ways: the
 * loans are requested once when the page is created, while the sum is handed in as text by whoever
 * opens the page, and counts as 0 when it is missing or not a number. Each card leads on to the
 * repayment plan of its loan.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import type { LoanPlan } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
import { IonContent, NavController } from '@ionic/angular';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { SumCardComponent } from './sum-card.component';

/** What the date of a loan says, by the loan's status. */
const DATES: Record<number, [string, keyof LoanPlan] | undefined> = {
  0: ['创建日期：', 'createTime'],
  1: ['生效日期：', 'effectiveTime'],
  2: ['创建日期：', 'createTime'],
  3: ['作废日期：', 'obsoleteTime'],
};

/** The operator's loans, and what has to be paid back in this period. */
@Component({
  selector: 'app-load-list',
  imports: [EmptyDataComponent, IonContent, LoadStateComponent, NavHeaderComponent, SumCardComponent],
  template: `
    <app-nav-header title="我的贷款" />
    <ion-content>
      <main class="page">
        <app-sum-card caption="本期应还" [amount]="+totalNum() || 0" />
        <h2>贷款记录</h2>
        @for (loan of loans.value()?.loanPlans; track loan.id) {
          <section class="card">
            <header class="section-title">
              <h2>
                {{ loan.loanName }}：<span [class]="loan.status === 3 ? 'alarm' : 'good'"
                  >({{ loan.statusName }})</span
                >
              </h2>
              <button type="button" class="link end" (click)="open(loan)">还款计划</button>
            </header>
            <div class="pairs">
              <span>编号：{{ loan.id }}</span>
              <span>{{ dateLine(loan) }}</span>
              <span>贷款金额：{{ loan.principalBalance }}元</span>
              <span>期限：{{ loan.periods }}期</span>
              <span>总利息：{{ loan.interest }}元</span>
              <span>年利率：{{ percent(loan.annualRate) }}%</span>
            </div>
          </section>
        } @empty {
          @if (loans.state() === 'ready') {
            <app-empty-data emptyText="暂无记录～" />
          } @else {
            <app-load-state [of]="loans" />
          }
        }
      </main>
    </ion-content>
  `,
  styleUrl: './loans.css',
})
export class LoadListPage implements OnInit {
  private readonly client = inject(UserInfoApiService);
  private readonly nav = inject(NavController);

  /** In fen. */
  readonly totalNum = input('');

  /**
   * Takes no argument, as the request names no operator. The empty state of the page appears only
   * once this is ready; before that the same place shows how the loading stands.
   */
  protected readonly loans = latest<void, { loanPlans: LoanPlan[] }>(() => this.client.getSelfLoanPlans());

  /**
   * Runs once for each instance of the page, so coming back from a repayment plan to the same
   * instance does not load the loans again.
   */
  ngOnInit() {
    this.loans.load();
  }

  protected dateLine(loan: LoanPlan) {
    // A status outside the table finds nothing; the empty array keeps the destructuring from
    // throwing and leaves both names undefined.
    const [words, field] = DATES[loan.status] ?? [];
    // Ten characters are the date without its time: '2024-03-05 10:20:00' with status 1 gives
    // '生效日期：2024-03-05'. A date that is missing leaves the label alone, and an unknown status
    // gives an empty line.
    return field ? words + String(loan[field] ?? '').slice(0, 10) : '';
  }

  /** 0.07 is 7 and not 7.000000000000001. */
  protected percent(rate = 0) {
    // toFixed rounds to two places but returns text with trailing zeros; Number drops them again.
    // So 0.0725 gives '7.25' and 7.25, and 0.05 gives '5.00' and 5.
    return Number((rate * 100).toFixed(2));
  }

  /**
   * The id travels in the query as text, and the page of the plan turns it back into a number.
   */
  protected open({ id }: LoanPlan) {
    this.nav.navigateForward('/my/load-list-detail', { queryParams: { id } });
  }
}
