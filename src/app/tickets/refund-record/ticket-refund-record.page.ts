/*
 * Shows refund applications with their outcome, read only. The search bar and the filter box each
 * hand a partial change to ask(), which merges it into one query and loads the list again. What a
 * row shows beside its times depends on payFlag: amounts for a refunded one, the comment for a
 * failed one, nothing more for the others. The constructor makes the first load with no filter
 * set.
 */
import { Component, inject, signal } from '@angular/core';
import { names } from '@api/names';
import { TicketRefundState, TicketType } from '@api/ticket.constants';
import type { TicketRefundQuery } from '@api/ticket.records';
import { TicketService } from '@api/ticket.service';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

/** What became of the refunds that customers applied for. */
@Component({
  selector: 'app-ticket-refund-record',
  imports: [FilterBoxComponent, MobilePipe, NavHeaderComponent, PagedListComponent, TimeFormatPipe, YuanPipe],
  template: `
    <app-nav-header
      title="退票记录"
      [showSearchBar]="true"
      searchBarPlaceholder="请输入手机号查询"
      (handleSearchBar)="ask({ userMobile: $event })"
    >
      <div class="band">
        <app-filter-box [config]="filters" [skipInitChange]="true" (optionsChange)="filter($event)" />
      </div>
    </app-nav-header>

    <app-paged-list [list]="refunds" emptyText="暂无记录～">
      @for (refund of refunds.drawn(); track $index) {
        <section class="card">
          <div class="entry">
            <p>
              <b>{{ refund.userMobile && (refund.userMobile | mobile) }}</b>
              {{ refund.serviceSubjectName }}
              <span class="end">{{ stateName(refund.payFlag) }}</span>
            </p>
            <div class="row">
              <span>
                <small>申请时间：{{ refund.createdAt | timeFormat }}</small>
                <small>
                  处理时间：{{
                    refund.payFlag === states.cancelled ? '-' : (refund.refundAgreeTime | timeFormat)
                  }}
                </small>
              </span>
              @if (refund.payFlag === states.refunded) {
                <span>
                  {{ refund.rechargeType === ticketType.channel ? '渠道小票' : '店铺小票' }}退款：{{
                    refund.amount | yuan
                  }}元
                  @if (
                    refund.rechargeType === ticketType.store || refund.rechargeType === ticketType.channel
                  ) {
                    <small>现金票-{{ refund.amount | yuan }}, 赠送票-{{ refund.giftAmount | yuan }}</small>
                  }
                </span>
              } @else if (refund.payFlag === states.failed) {
                <span class="reason">{{ refund.comment }}</span>
              }
            </div>
          </div>
        </section>
      }
    </app-paged-list>
  `,
  styles: `
    .entry {
      padding-block: var(--s8);
      border: 0;
      & > p > .end {
        flex: none;
      }
    }
    /* What came of it stands under the times where it does not fit beside them. */
    .row {
      flex-wrap: wrap;
      gap: var(--s4) var(--s12);
    }
    .row small {
      display: block;
      font-size: var(--note);
    }
    .reason {
      color: var(--warn);
    }
  `,
})
export class TicketRefundRecordPage {
  private readonly client = inject(TicketService);

  /**
   * The template compares payFlag with these: a cancelled refund shows a dash for the time it was
   * handled, others show refundAgreeTime.
   */
  protected readonly states = TicketRefundState;
  /**
   * Tells channel tickets from store tickets in the label of a refunded row; the line with cash
   * and gift appears for these two types alone.
   */
  protected readonly ticketType = TicketType;
  /**
   * Keyed by the payFlag of a row. These numbers differ from the filter's codes below: success is
   * 23 on a row but 3 in a query, so neither can stand in for the other.
   */
  protected readonly stateName = names({ 21: '失败', 22: '退款中', 23: '成功', 24: '取消' });
  /**
   * The code 'ticketStatus' is only a key within the filter box; filter() reads it back and sends
   * the value as state.
   */
  protected readonly filters: FilterBoxConfig = {
    showSubject: true,
    isSubjectMultiple: true,
    customOptions: [
      {
        code: 'ticketStatus',
        name: '状态',
        list: [
          { code: 3, name: '成功' },
          { code: 4, name: '失败' },
          { code: 5, name: '取消' },
        ],
      },
    ],
  };

  /**
   * Starts with state 0, the same value that filter() restores when no status is marked.
   */
  private readonly query = signal<Filters<TicketRefundQuery>>({
    userMobile: '',
    serviceSubjectId: [],
    state: 0,
  });
  /**
   * Filters and page go out as one flat object, and a null answer becomes an empty list.
   */
  protected readonly refunds = new PagedList(
    (query: Filters<TicketRefundQuery>, page) => this.client.getRefundList({ ...query, ...page }),
    refunds => refunds ?? [],
  );

  constructor() {
    this.refunds.load(this.query());
  }

  protected ask(change: Partial<TicketRefundQuery>) {
    // Fields absent from the change stay: a search for a mobile keeps status and subjects, and a
    // new filter keeps the mobile.
    this.query.update(query => ({ ...query, ...change }));
    this.refunds.load(this.query());
  }

  protected filter(marks: FilterResult) {
    this.ask({
      state: Number(codesOf(marks, 'ticketStatus')[0] ?? 0),
      serviceSubjectId: codesOf(marks, 'Subject'),
    });
  }
}
