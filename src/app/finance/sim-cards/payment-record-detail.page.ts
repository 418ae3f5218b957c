/*
 * Shows one renewal order and its payment, loaded once by the id in the route. The order is drawn
 * by a shared component and the payment by rows of its own; until the answer comes, the state of
 * the loading takes their place.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import type { SimRenewalOrder } from '@api/tariff-card.records';
import { TariffCardService } from '@api/tariff-card.service';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { SimOrderComponent } from './sim-order.component';
import { written } from './sim-time';

/** One order that renewed SIM cards, and how it was paid. */
@Component({
  selector: 'app-payment-record-detail',
  imports: [InfoRowComponent, IonContent, LoadStateComponent, NavHeaderComponent, SimOrderComponent],
  template: `
    <app-nav-header title="订单详情" />
    <ion-content>
      <main class="page">
        @if (detail.value(); as order) {
          <app-sim-order unit="元" [order]="order" />
          <section class="card">
            <header class="section-title"><h2>支付信息</h2></header>
            <app-info-row label="订单支付时间：" [value]="dateOf(order.payAt, 'YYYY.MM.DD HH:mm:ss')" />
            <app-info-row label="支付流水号：" [value]="order.payOrderNo" />
            <app-info-row label="已支付费用：" [value]="isPaid(order) ? order.payment + '元' : ''" />
          </section>
        } @else {
          <app-load-state [of]="detail" />
        }
      </main>
    </ion-content>
  `,
})
export class PaymentRecordDetailPage implements OnInit {
  private readonly client = inject(TariffCardService);

  readonly id = input.required<string>();

  protected readonly detail = latest((id: string) => this.client.paymentRecordDetail({ id }));
  protected readonly dateOf = written;
  /**
   * An amount of 0 counts as paid and reads '0元'. Only a missing one leaves the row empty, where
   * joining the text regardless would give 'undefined元'.
   */
  protected readonly isPaid = ({ payment }: SimRenewalOrder) => payment !== undefined && payment !== null;

  /**
   * A required input throws when it is read before it is bound, so the load waits for this hook
   * and is not started in the constructor.
   */
  ngOnInit() {
    void this.detail.load(this.id());
  }
}
