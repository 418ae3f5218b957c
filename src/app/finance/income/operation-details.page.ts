/*
 * Shows one movement of the income account, fetched by the id from the route. An effect starts the
 * request once the id is known, and the template follows the answer: until there is one, the state
 * of the loading stands in its place. The operation in the record decides the rest: only 0, an
 * income, gets the time of its arrival and the section with its steps.
 */
import { Component, effect, inject, input } from '@angular/core';
import { isOutlay } from '@api/capital.constants';
import { UserInfoApiService } from '@api/user-info-api.service';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { OperationPayPipe } from '@ui/pipes/order.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** One movement of the income account, and for an income how it came about. */
@Component({
  selector: 'app-operation-details',
  imports: [
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    OperationPayPipe,
    TimeFormatPipe,
    YuanPipe,
  ],
  template: `
    <app-nav-header [title]="isOutlay(detail.value()?.operation) ? '支出明细' : '收入明细'" />
    <ion-content>
      <main class="page">
        @if (detail.value(); as flow) {
          <section class="card">
            <app-info-row
              label="类型"
              [value]="(flow.operation | operationPay) + '(' + (flow.categoryName ?? '') + ')'"
            />
            <app-info-row label="流水号" [value]="flow.reqSeqNumber || '--'" />
          </section>
          <section class="card">
            <app-info-row label="交易号" [value]="flow.tradeNo || '--'" />
            <app-info-row label="金额" [value]="flow.pament | yuan" />
            <app-info-row label="余额" [value]="isKnown(flow.balance) ? (flow.balance | yuan) : ''" />
            <app-info-row label="备注" [value]="flow.remark || '--'" />
            @if (flow.operation === 0) {
              <app-info-row label="到账时间" [value]="flow.paymentDate | timeFormat" />
            }
          </section>
          @if (flow.operation === 0) {
            <section class="card">
              <header class="section-title"><h2>详细记录</h2></header>
              @if (flow.detailRecord) {
                @for (step of flow.detailRecord; track $index) {
                  <div class="row">
                    <span>{{ step.date | timeFormat }}</span>
                    <span>{{ step.msg }}</span>
                  </div>
                }
              } @else {
                <p class="row hint">暂无记录</p>
              }
            </section>
          }
        } @else {
          <app-load-state [of]="detail" />
        }
      </main>
    </ion-content>
  `,
})
export class OperationDetailsPage {
  private readonly client = inject(UserInfoApiService);

  readonly id = input('');

  /**
   * Hands the imported function to the template, which chooses the title with it. It is also
   * called before the record has come, then with undefined.
   */
  protected readonly isOutlay = isOutlay;
  /**
   * The id stays text here and is not turned into a number, as it is for a loan.
   */
  protected readonly detail = latest((id: string) => this.client.getFlowDetail({ id }));

  /**
   * The id is an input and not yet set in the constructor, so reading it directly here would find
   * only the default. Inside the effect it is read after binding, and a changed id loads the other
   * record.
   */
  constructor() {
    effect(() => {
      // An empty id must not become a request; the effect runs again once a real one comes.
      if (this.id()) void this.detail.load(this.id());
    });
  }

  /**
   * Zero is a balance like any other and must be shown, so a test for truth would not do: 0 is
   * known and goes through the yuan pipe, while null and undefined leave the row without a value.
   */
  protected isKnown(amount?: number | null) {
    return amount !== undefined && amount !== null;
  }
}
