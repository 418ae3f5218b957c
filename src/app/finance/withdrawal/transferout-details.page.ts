/*
 * Loads one transfer by its id and shows it between its state and its amounts with the flows that
 * belong to it, each of which opens a page of its own. An effect follows the id, so another id on
 * the same instance loads again. As long as there is no value, the load state stands in place of
 * the cards.
 */
import { Component, effect, inject, input } from '@angular/core';
import { UserInfoApiService } from '@api/user-info-api.service';
import type { Id } from '@api/values';
import { IonContent, NavController } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { RecordCardComponent } from '../record-card.component';
import { BankNamePipe } from './bank-name.pipe';
import { hasBankCard, outcomeLook } from './withdrawal-order';

/** One transfer to a bank card, and the incomes that it was made of. */
@Component({
  selector: 'app-transferout-details',
  imports: [
    BankNamePipe,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    RecordCardComponent,
    TimeFormatPipe,
    YuanPipe,
  ],
  template: `
    <app-nav-header title="转出明细" />
    <ion-content>
      <main class="page">
        @if (detail.value(); as order) {
          <section class="card">
            <app-info-row label="状态">
              <b [class]="lookOf(order)">{{ order.status }}</b>
            </app-info-row>
            <app-info-row label="类型" [value]="order.msg" />
            <app-info-row label="转出单号" [value]="order.outNum" />
            <app-info-row
              label="转出银行卡"
              [value]="hasBankCard(order) ? (order.bankCardNo | bankName: order.bankName) : ''"
            />
          </section>
          @for (flow of order.Flows; track flow.flowId) {
            <app-record-card (click)="open(flow.flowId)">
              <span>支出流水号</span>
              <b>{{ flow.categoryName || '无信息' }}-{{ flow.amount | yuan }}元</b>
              <span end>{{ flow.flowNum }}</span>
            </app-record-card>
          }
          <section class="card">
            <app-info-row label="金额" [value]="order.amount | yuan" />
            <app-info-row label="余额" [value]="order.balance | yuan" />
            <app-info-row label="备注" [value]="order.remark" />
            <app-info-row label="到账时间" [value]="order.time | timeFormat" />
          </section>
        } @else {
          <app-load-state [of]="detail" />
        }
      </main>
    </ion-content>
  `,
})
export class TransferoutDetailsPage {
  private readonly client = inject(UserInfoApiService);
  private readonly nav = inject(NavController);

  /**
   * Empty by default and not required, so it can be read before an id is bound; the effect takes
   * empty as nothing to load.
   */
  readonly id = input('');

  protected readonly detail = latest((id: string) => this.client.getLiquidateOrdersDetails({ id }));
  /**
   * The result is bound as the CSS class of the status text.
   */
  protected readonly lookOf = outcomeLook;
  /**
   * Asked before the bankName pipe, which writes something even for nothing: without number and
   * bank it gives 开户行未知(). The row gets an empty value instead when this says no.
   */
  protected readonly hasBankCard = hasBankCard;

  constructor() {
    // Reading id() in here makes it a dependency: the effect runs after the inputs are set and
    // again on each change, where a plain call in the constructor would see just the empty
    // default.
    effect(() => {
      // The load is not awaited; the template reads the outcome from detail, which also goes to
      // the load state.
      if (this.id()) void this.detail.load(this.id());
    });
  }

  /**
   * Expects the flowId of a tapped flow, not the id of the transfer. It travels as a query
   * parameter, so it arrives as text even if it was a number here.
   */
  protected open(id: Id) {
    this.nav.navigateForward('/my/operation-details', { queryParams: { id, operation: 1 } });
  }
}
