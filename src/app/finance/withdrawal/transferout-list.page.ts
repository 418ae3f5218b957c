/*
 * Lists withdrawal orders page by page for the days picked in the header. The day picker is where
 * the period comes from: when the view is ready, on a new choice and on a pull, load() asks it for
 * the query and hands that to the paged list, whose loader adds the page parameters to each
 * request. A tap on a card takes only the order's id along to the details page.
 */
import { AfterViewInit, Component, inject, viewChild } from '@angular/core';
import type { PeriodQuery, WithdrawalOrder } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
import { NavController } from '@ionic/angular';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { RecordCardComponent } from '../record-card.component';
import { RecordDaysComponent } from '../record-days.component';
import { BankNamePipe } from './bank-name.pipe';
import { FAILED, hasBankCard, outcomeLook } from './withdrawal-order';

/** What was transferred within some days, and how it ended. */
@Component({
  selector: 'app-transferout-list',
  imports: [
    BankNamePipe,
    EmptyDataComponent,
    NavHeaderComponent,
    PagedListComponent,
    RecordCardComponent,
    RecordDaysComponent,
    TimeFormatPipe,
    YuanPipe,
  ],
  template: `
    <app-nav-header title="转出记录">
      <div class="band">
        <app-record-days (chosen)="load()" />
      </div>
    </app-nav-header>

    <app-paged-list [list]="orders" (pulled)="load()">
      @for (order of orders.drawn(); track order.id) {
        <app-record-card (click)="open(order)">
          <b>{{ order.msg }}</b>
          @if (hasBankCard(order)) {
            <span>{{ order.bankCardNo | bankName: order.bankName }}</span>
          }
          <span [class]="lookOf(order)">{{ order.status }}</span>
          <b end [class.alarm]="order.type === failed">-{{ order.amount | yuan }}</b>
          <small end>{{ order.time | timeFormat }}</small>
        </app-record-card>
      }
      <app-empty-data empty emptyText="暂无记录～" />
    </app-paged-list>
  `,
})
export class TransferoutListPage implements AfterViewInit {
  private readonly client = inject(UserInfoApiService);
  private readonly nav = inject(NavController);

  /**
   * A required view query throws when it is read before the view exists, which is why the first
   * load waits for ngAfterViewInit instead of running in a constructor.
   */
  private readonly days = viewChild.required(RecordDaysComponent);
  /**
   * A reply without orders counts as an empty list. The key is the same id that the template
   * tracks its cards by.
   */
  protected readonly orders = new PagedList(
    (query: Pick<PeriodQuery, 'from' | 'to'>, page) =>
      this.client.getLiquidateOrdersList({ ...query, ...page }),
    orders => orders ?? [],
    { keyOf: order => order.id },
  );

  /**
   * A template reaches only members of its class, so the imported functions and the constant are
   * repeated here as fields.
   */
  protected readonly lookOf = outcomeLook;
  protected readonly hasBankCard = hasBankCard;
  protected readonly failed = FAILED;

  ngAfterViewInit() {
    this.load();
  }

  protected open({ id }: WithdrawalOrder) {
    this.nav.navigateForward('/my/transferout-details', { queryParams: { id } });
  }

  protected load() {
    void this.orders.load(this.days().toQuery());
  }
}
