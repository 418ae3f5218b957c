/*
 * Lists ticket holders, one row for each customer at each service subject, and shows the tickets
 * of a tapped one in a sheet. Search, subjects and order are kept in signals of their own; each
 * change sets one of them and loads the list anew with all three. The sheet hangs on the opened
 * customer: its contents are derived from that row, and closing it only clears the signal. Links
 * to the records of a customer are checked for permission before they open.
 */
import { Component, computed, inject, signal } from '@angular/core';
import type { TicketMember, TicketMemberQuery } from '@api/ticket.records';
import { TicketService } from '@api/ticket.service';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import type { ChecklistEntry } from '@ui/choosers/checklist';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import {
  type HeldTicket,
  type TicketBalance,
  TicketBalanceComponent,
  ticketNames,
} from '../balance/ticket-balance.component';
import { SubjectChipComponent } from '../subject-chip/subject-chip.component';

/** The customers who hold tickets, each at each service subject, with what they hold. */
@Component({
  selector: 'app-ticket-list',
  imports: [
    DataBuriedPointDirective,
    IconComponent,
    MobilePipe,
    NavHeaderComponent,
    PagedListComponent,
    SubjectChipComponent,
    TicketBalanceComponent,
    YuanPipe,
  ],
  template: `
    <app-nav-header
      title="顾客小票"
      [showSearchBar]="true"
      searchBarPlaceholder="请输入手机号查询"
      searchReported="顾客小票-搜索"
      (handleSearchBar)="search($event)"
    >
      <div class="band">
        <app-subject-chip reported="顾客小票-主体筛选" (chosenChange)="narrow($event)" />
        <div class="columns">
          <span>基础信息</span>
          <button type="button" class="link hint" (click)="sort()">
            小票<app-icon class="icon is-minor" name="swapVertical" />
          </button>
          <span>查询记录</span>
        </div>
      </div>
    </app-nav-header>

    <app-paged-list [list]="members" emptyText="暂无数据～">
      @for (member of members.drawn(); track keyOf(member)) {
        <section class="card columns">
          <div>
            <span>
              <b>{{ member.userMobile && (member.userMobile | mobile) }}</b>
              @if (member.loggedOff) {
                <small> (已注销)</small>
              }
            </span>
            <small>{{ member.serviceSubjectName }}</small>
          </div>
          <div>
            <span>
              <b class="money">{{ member.balance + member.totalChannelBalance | yuan }}</b>元
            </span>
            <button
              type="button"
              class="link"
              appDataBuriedPoint="顾客小票-查看"
              (click)="opened.set(member)"
            >
              查看
            </button>
          </div>
          <div>
            <button
              type="button"
              class="link"
              appDataBuriedPoint="顾客小票-购票记录"
              (click)="open(member, 'buy-recoder', 'billRecharge')"
            >
              购票记录
            </button>
            <button
              type="button"
              class="link"
              appDataBuriedPoint="顾客小票-消费记录"
              (click)="open(member, 'cash-log', 'billConsume')"
            >
              消费记录
            </button>
          </div>
        </section>
      }
    </app-paged-list>

    <app-ticket-balance
      reported="顾客小票-清零"
      [balance]="balance()"
      [list]="members"
      (closed)="opened.set(undefined)"
    />
  `,
  styles: `
    .card > div {
      gap: var(--s12);
    }
  `,
})
export class TicketListPage {
  private readonly client = inject(TicketService);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  private readonly userMobile = signal('');
  /**
   * Zero only until the first sort(); from then on it is 1 or 2.
   */
  private readonly orderBy = signal<TicketMemberQuery['orderBy']>(0);
  private readonly chosen = signal<ChecklistEntry[]>([]);

  /**
   * A customer comes once for each service subject, so userId alone would repeat. The space keeps
   * 1 with 23 apart from 12 with 3, which would both read 123. It has to stand above the list,
   * whose initializer already uses it.
   */
  protected readonly keyOf = ({ userId, serviceSubjectId }: TicketMember) => `${userId} ${serviceSubjectId}`;
  /**
   * The page is spread after the filters, so its own fields win.
   */
  protected readonly members = new PagedList(
    (query: Filters<TicketMemberQuery>, page) => this.client.getMemberList({ ...query, ...page }),
    members => members,
    { keyOf: this.keyOf },
  );
  /** The customer whose tickets are shown. */
  protected readonly opened = signal<TicketMember | undefined>(undefined);
  /**
   * Undefined while no customer is opened. It is worked out from the row as it was when tapped, so
   * a later load doesn't change it by itself.
   */
  protected readonly balance = computed(() => balanceOf(this.opened()));

  constructor() {
    this.load();
  }

  protected search(text: string) {
    this.userMobile.set(text);
    this.load();
  }

  protected narrow(subjects: ChecklistEntry[]) {
    this.chosen.set(subjects);
    this.load();
  }

  /** Both orders in turn; which of them has the most first, the platform decides. */
  protected sort() {
    // Goes from 0 to 2, then to 1, then to 2 again, and never back to 0.
    this.orderBy.update(order => (order === 2 ? 1 : 2));
    this.load();
  }

  protected open({ userId, serviceSubjectId }: TicketMember, page: string, permission: string) {
    // The links are drawn for everyone, so a missing permission is told only on tapping. The void
    // lets the message and the return share a line without giving back a value.
    if (!this.permissions.checkPermission(permission)) return void this.toast.showToast('暂无权限');
    // Both ids go along, because a row stands for a customer at one subject; the consumption page
    // reads them from its address as its first filters.
    this.nav.navigateForward(`/ticket-home/${page}`, { queryParams: { userId, serviceSubjectId } });
  }

  private load() {
    // The query takes ids alone. With nothing chosen the list is empty.
    const serviceSubjectId = this.chosen().map(({ id }) => id);
    // Always sends all three filters, so a new search keeps the chosen subjects and the order.
    this.members.load({ serviceSubjectId, userMobile: this.userMobile(), orderBy: this.orderBy() });
  }
}

/**
 * Turns a row of the list into what the sheet draws: the two kinds of balance, each with its
 * total, its paid and its gifted part, and whether it can be cleared.
 */
function balanceOf(member?: TicketMember): TicketBalance | undefined {
  if (!member) return undefined;
  const { isDisable, isDisableChannelBalance } = member;
  // Part of the result even when it holds nothing, so the sheet has at least one ticket to show.
  const store: HeldTicket = {
    name: ticketNames.store,
    total: member.balance,
    cash: member.rechargeBalance,
    gift: member.giftBalance,
    channel: 0,
    clearing: isDisable ? 'frozen' : 'possible',
  };
  // Built in any case, but handed on only when its total is above zero. It is frozen by a flag of
  // its own, so one ticket can be frozen while the other can still be cleared.
  const channel: HeldTicket = {
    name: ticketNames.channel,
    total: member.totalChannelBalance,
    cash: member.channelBalance,
    gift: member.giftChannelBalance,
    channel: 1,
    clearing: isDisableChannelBalance ? 'frozen' : 'possible',
  };
  // A balance of 1200 with 300 from the channel gives a total of 1500 and two tickets; without the
  // 300 it is 1200 and the store ticket alone. The row is spread first so that the fields named
  // here win. The tip looks at the paid channel part only: if those 300 were all gifted, both
  // tickets would be there and the tip would be true.
  return {
    ...member,
    total: member.balance + member.totalChannelBalance,
    tickets: member.totalChannelBalance > 0 ? [store, channel] : [store],
    tip: member.channelBalance === 0,
  };
}
