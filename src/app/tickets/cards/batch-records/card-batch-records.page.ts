/*
 * Shows the batches of card recharges, and for a tapped batch a popup with its cards. The list of
 * batches loads as soon as the page is built. A tap puts the batch into one signal, which raises
 * the popup, and starts a separate request for the cards by the batch's transaction id. The popup
 * can therefore be up before its cards have arrived, and the load state beneath them stands for
 * that request.
 */
import { Component, inject, signal } from '@angular/core';
import type { CardBatch } from '@api/cloud-card.records';
import { CloudCardService } from '@api/cloud-card.service';
import type { Id } from '@api/values';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { PagedList } from '@ui/flow/paged-list';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { lastOpened } from '../../last-opened';
import { CardNoPipe } from '../card-number';

/** Which cards were recharged together, and with how much. */
@Component({
  selector: 'app-cloud-card-recharge-record',
  imports: [
    CardNoPipe,
    IconComponent,
    LoadStateComponent,
    NavHeaderComponent,
    PagedListComponent,
    PopupCustomComponent,
    TimeFormatPipe,
    YuanPipe,
  ],
  template: `
    <app-nav-header title="批量充值记录" />
    <app-paged-list [list]="batches" emptyText="～我是有底线的～">
      @for (batch of batches.drawn(); track batch.transactionId) {
        <section class="card">
          <div class="entry" (click)="open(batch)">
            <p>
              批次：{{ batch.transactionId
              }}<span class="end"
                >{{ batch.cnt }}张卡 | 金额：<b class="money">{{ batch.amount | yuan }}</b
                >元</span
              >
            </p>
            <p>
              <b>{{ batch.serviceSubjectName }}</b>
              <button type="button" class="link end">
                详情<app-icon class="icon is-minor" name="chevronForward" />
              </button>
            </p>
            <p>
              操作人：{{ batch.createdBy }}
              <span class="end">操作时间：{{ batch.createdAtUnix | timeFormat }}</span>
            </p>
          </div>
        </section>
      }
    </app-paged-list>

    <app-popup-custom
      [tipText]="'批次：' + (shown()?.transactionId ?? '')"
      [isShowPopup]="!!opened()"
      (closePopupClick)="opened.set(undefined)"
    >
      @if (shown(); as batch) {
        <p>
          {{ batch.cnt }}张卡 | 金额：<b class="money">{{ batch.amount | yuan }}</b
          >元
        </p>
        <p>{{ batch.serviceSubjectName }}</p>
        @for (card of cards.value(); track card.uid) {
          <p class="row">
            <span>
              卡号：{{ card.uid | cardNo }}
              <small>当期余额：{{ card.balance | yuan }}元</small>
            </span>
            <b>+{{ card.amount | yuan }}元</b>
          </p>
        }
        <app-load-state [of]="cards" />
      }
    </app-popup-custom>
  `,
  styles: `
    .entry {
      padding-block: var(--s8);
      border: 0;
      & > p:not(:nth-child(2)) {
        flex-wrap: wrap;
      }
    }
  `,
})
export class CardBatchRecordsPage {
  private readonly client = inject(CloudCardService);

  /**
   * There is nothing to filter by, so 'all' merely fills the place of the query and is not passed
   * to the service. The transaction id is the key of a batch, here as in the template's track.
   */
  protected readonly batches = new PagedList(
    (_: 'all', page) => this.client.cloudBatchRechargeList(page),
    batches => batches,
    { keyOf: ({ transactionId }) => transactionId },
  );
  /**
   * Decides whether the popup is up: a batch raises it, and undefined, set when the popup is
   * closed, takes it down.
   */
  protected readonly opened = signal<CardBatch | undefined>(undefined);
  /**
   * The popup takes its title and content from here, and only its visibility from opened. Before
   * the first tap there is no batch, which is why the title falls back to an empty text.
   */
  protected readonly shown = lastOpened(this.opened);
  /**
   * Holds the cards of one batch at a time. The template gives this same object to the load state,
   * so both the rows and the state follow one request.
   */
  protected readonly cards = latest((transactionId: Id) =>
    this.client.cloudBatchDetailReq({ transactionId }),
  );

  /**
   * This page takes no inputs, so it can load here without waiting for ngOnInit.
   */
  constructor() {
    this.batches.load('all');
  }

  /**
   * Both steps belong together: the first fills the head of the popup from the batch already at
   * hand, the second fetches the cards below it. Without the second, the popup would stand over
   * the cards of the batch opened before.
   */
  protected open(batch: CardBatch) {
    this.opened.set(batch);
    this.cards.load(batch.transactionId);
  }
}
