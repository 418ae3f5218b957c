/*
 * Shows the repayment periods of one loan, whose id comes in as an input. An effect turns that id
 * into a request, and the template draws a card for each period of the answer. The same empty
 * branch serves two cases: an answer without periods, and no answer yet, told apart by the state
 * of the request.
 */
import { SlicePipe } from '@angular/common';
import { Component, effect, inject, input } from '@angular/core';
import { UserInfoApiService } from '@api/user-info-api.service';
import { IonContent } from '@ionic/angular';
import { settings } from '@settings';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertService } from '@ui/popups/alert.service';

/**
 * The status decides what a card shows. 1 is coloured as good; 3 is coloured as an alarm and adds
 * the button for questions. The way of repayment is left out for 0, 1 and 3, so a period with
 * status 2 does show it.
 */
const REPAID = 1;
const OVERDUE = 3;

/** The periods in which a loan is paid back. */
@Component({
  selector: 'app-load-list-detail',
  imports: [EmptyDataComponent, IonContent, LoadStateComponent, NavHeaderComponent, SlicePipe],
  template: `
    <app-nav-header title="还款计划" />
    <ion-content>
      <main class="page">
        @for (plan of plans.value()?.repaymentPlans; track plan.period) {
          <section class="card">
            <header class="section-title">
              <h2>第{{ plan.period }}期</h2>
              @if (plan.status === overdue) {
                <button type="button" class="link ask" (click)="ask()">我有疑问?</button>
              }
              <b class="end" [class.alarm]="plan.status === overdue" [class.good]="plan.status === repaid">{{
                plan.statusName
              }}</b>
            </header>
            <div class="pairs">
              <span>还款总额：{{ plan.currentTotalNeedToPay }} 元</span>
              <span>还款本金：{{ plan.currentPrincipalBalance }}元</span>
              <span>还款利息：{{ plan.currentInterest }}元</span>
              <span></span>
              <span>还款日：{{ plan.repaymentDate | slice: 0 : 10 }}</span>
              @if (![0, repaid, overdue].includes(plan.status)) {
                <span>还款方式：{{ plan.repaymentChannelName }}</span>
              }
            </div>
          </section>
        } @empty {
          @if (plans.state() === 'ready') {
            <app-empty-data emptyText="暂无记录～" />
          } @else {
            <app-load-state [of]="plans" />
          }
        }
      </main>
    </ion-content>
  `,
  styleUrl: './loans.css',
})
export class LoadListDetailPage {
  private readonly client = inject(UserInfoApiService);
  private readonly alerts = inject(AlertService);

  readonly id = input('');

  protected readonly plans = latest((loanPlanId: number) => this.client.getRepaymentPlans({ loanPlanId }));
  /**
   * Templates reach only members of the class, so the two constants are handed on as fields.
   */
  protected readonly repaid = REPAID;
  protected readonly overdue = OVERDUE;

  /**
   * Inputs are not bound yet while the constructor runs. The effect runs later, when the id is
   * there, and again if the id changes.
   */
  constructor() {
    effect(() => {
      // Without an id nothing is asked for. The request takes a number while the route gives text,
      // so '42' goes out as 42.
      if (this.id()) void this.plans.load(Number(this.id()));
    });
  }

  protected ask() {
    this.alerts.commonAlert('存在疑问？', `若存在疑问，请联系${settings.lenderContact}`, true, '我知道了');
  }
}
