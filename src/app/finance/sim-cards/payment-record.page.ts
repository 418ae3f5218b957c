/*
 * Lists the renewal orders page by page and leads on from each. The list loads when the page is
 * created and again whenever the event bus says that payments have changed, which the settlement
 * page does after an order is paid or cancelled. Prices come in hundredths: 1250 is shown as
 * 12.5元.
 */
import { Component, DestroyRef, inject, OnInit } from '@angular/core';
import type { SimPaymentRecord } from '@api/tariff-card.records';
import { TariffCardService } from '@api/tariff-card.service';
import { EventsBusService } from '@core/events-bus.service';
import { NavController } from '@ionic/angular';
import { PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { RecordCardComponent } from '../record-card.component';
import { written } from './sim-time';
import { TariffTabNavComponent } from './tariff-tab-nav.component';

const UNPAID = 0;

/** The orders that renewed SIM cards, the newest first. */
@Component({
  selector: 'app-payment-record',
  imports: [NavHeaderComponent, PagedListComponent, RecordCardComponent, TariffTabNavComponent],
  template: `
    <app-nav-header title="缴费记录" />
    <app-paged-list [list]="records" emptyText="～我是有底线的～">
      @for (record of records.drawn(); track record.id) {
        <app-record-card (click)="open(record)">
          <b>{{ record.orderNo }}</b>
          <small>{{ createdAt(record) }}</small>
          <span end>{{ record.statusName }}</span>
          <b end class="money">{{ record.payPrice / 100 }}元</b>
        </app-record-card>
      }
    </app-paged-list>
    <app-tariff-tab-nav url="payment-record" />
  `,
})
export class PaymentRecordPage implements OnInit {
  private readonly client = inject(TariffCardService);
  private readonly nav = inject(NavController);

  /**
   * There is nothing to filter by, so the query is ignored and only the page goes out; the answer
   * is itself the array of rows.
   */
  protected readonly records = new PagedList(
    (_: object, page) => this.client.getPaymentRecord(page),
    records => records,
    { keyOf: record => record.id },
  );

  constructor() {
    // Listening begins with the page and lasts until it is destroyed, so the list is also renewed
    // while another page covers it. $on returns the function that ends it; without that, the bus
    // would go on calling a destroyed page.
    const stop = inject(EventsBusService).$on('PayRecordRefresh', () => this.records.reload());
    inject(DestroyRef).onDestroy(stop);
  }

  ngOnInit() {
    this.records.load({});
  }

  protected createdAt({ createAt }: SimPaymentRecord) {
    return written(createAt, 'YYYY-MM-DD HH:mm');
  }

  protected open({ id, status }: SimPaymentRecord) {
    // The settlement page fetches the unpaid order by itself, so no id goes along. An order with
    // any other status opens its details, with the id as part of the path.
    if (status === UNPAID) return this.nav.navigateForward('/settlement-center');
    return this.nav.navigateForward(['/tariff-card-list/payment-record-detail', id]);
  }
}
