/*
 * Lists refund applications and carries a decision on one or several of them to the server.
 * Filters and search merge into one query that loads the list. A decision is first prepared with
 * its applications and an emptied code, then decide() turns it into ids, mobile and code and hands
 * it to the agree or reject command. Ticks belong to one run of the list and are cleared when
 * another begins.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { TicketRefundState, TicketType } from '@api/ticket.constants';
import type { TicketRefundApplication, TicketRefundDecision, TicketRefundQuery } from '@api/ticket.records';
import { TicketService } from '@api/ticket.service';
import { UserInfoApiService } from '@api/user-info-api.service';
import type { Id } from '@api/values';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { SquareCheckboxComponent } from '@ui/buttons/square-checkbox.component';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { ManagePopupComponent } from '@ui/popups/manage-popup.component';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';
import {
  type HeldTicket,
  type TicketBalance,
  TicketBalanceComponent,
  ticketNames,
} from '../balance/ticket-balance.component';
import { TicketRefundItemComponent } from './ticket-refund-item.component';

/** What the operator is about to decide. */
interface Decision {
  /**
   * Picks the command in decide(): true runs agree, false runs reject.
   */
  agrees: boolean;
  /**
   * One row or several; the request carries just their ids.
   */
  applications: TicketRefundApplication[];
}

/** The customers who want the cash part of their tickets back. A decision takes a code sent to the operator's own mobile. */
@Component({
  selector: 'app-ticket-refund-list',
  imports: [
    AlertCustomedComponent,
    FilterBoxComponent,
    IconComponent,
    ManagePopupComponent,
    NavHeaderComponent,
    PagedListComponent,
    SmsCodeComponent,
    SquareCheckboxComponent,
    TicketBalanceComponent,
    TicketRefundItemComponent,
    YuanPipe,
  ],
  templateUrl: './ticket-refund-list.page.html',
  styles: `
    .field,
    .chip {
      margin-block-start: var(--s8);
    }
  `,
})
export class TicketRefundListPage {
  private readonly client = inject(TicketService);
  private readonly users = inject(UserInfoApiService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  /**
   * The full set of filters in force. ask() replaces parts of it, so a search keeps the chosen
   * status and subjects.
   */
  private readonly query = signal<Filters<TicketRefundQuery>>({
    state: 0,
    userMobile: '',
    serviceSubjectId: [],
  });
  /**
   * The code 'state' is the key that filter() looks up again, so the two have to match.
   */
  protected readonly filters: FilterBoxConfig = {
    showSubject: true,
    isSubjectMultiple: true,
    customOptions: [
      {
        code: 'state',
        name: '状态',
        list: [
          { code: 1, name: '待审核' },
          { code: 2, name: '退款中' },
        ],
      },
    ],
  };
  /**
   * A null answer counts as an empty page. Rows are known by id, the same id that ticks and
   * decisions use.
   */
  protected readonly applications = new PagedList(
    (query: Filters<TicketRefundQuery>, page) => this.client.getRefundApplyListReq({ ...query, ...page }),
    applications => applications ?? [],
    { keyOf: ({ id }) => id },
  );
  /** Codes go to the number that the platform knows, and decisions name it. */
  private readonly operator = latest(() => this.users.getUserInfo());

  // Several at once

  protected readonly choosing = signal(false);
  /** Rows that come anew come unticked. */
  protected readonly ticked = linkedSignal<unknown, readonly Id[]>({
    source: this.applications.begun,
    computation: () => [],
  });
  /**
   * Falls back to false together with the ticks, so that the next tickAll() on a fresh list ticks
   * rather than clears.
   */
  protected readonly allTicked = linkedSignal({ source: this.applications.begun, computation: () => false });

  // One decision

  protected readonly decision = signal<Decision | undefined>(undefined);
  /**
   * Adds up the cash part alone: applications of 5000 + 500 gift and 3000 + 0 gift give 8000.
   * Without a decision it is 0.
   */
  protected readonly sum = computed(() =>
    (this.decision()?.applications ?? []).reduce((sum, { amount }) => sum + amount, 0),
  );
  protected readonly code = signal('');
  protected readonly secondsLeft = (left: number) => `${left}s后重试`;
  /**
   * Reads the number when called, not when the page is built, because the operator's data arrives
   * later.
   */
  protected readonly sendCode = () => this.users.getSmsCode({ mobile: this.mobile() });

  /**
   * An empty code returns a message instead of a request. Success and failure both close the
   * decision, so another try starts from prepare() with a new code.
   */
  private readonly agree = command((decision: TicketRefundDecision) => {
    if (!decision.code) return '请填写短信验证码';
    return {
      busy: '处理中...',
      send: () => this.client.dealRefund(decision),
      said: () => '处理成功！',
      done: () => this.decision.set(undefined),
      failed: () => this.decision.set(undefined),
      reload: () => this.applications.reload(),
    };
  });
  private readonly reject = command((decision: TicketRefundDecision) => ({
    send: () => this.client.rejectRefund(decision),
    // It goes at once: later it would pull the rows below it from under a thumb.
    changed: () => this.applications.update(row => (decision.id.includes(row.id) ? undefined : row)),
    done: () => this.decision.set(undefined),
    reload: () => {
      // A list that is asked for in place would keep its ticks.
      this.stopChoosing();
      return this.applications.renew();
    },
  }));

  /** The application whose customer's tickets are shown. */
  protected readonly opened = signal<TicketRefundApplication | undefined>(undefined);
  /**
   * Undefined while no application is opened.
   */
  protected readonly balance = computed(() => balanceOf(this.opened()));

  constructor() {
    // Both loads start side by side; until this one has answered, mobile() gives an empty text.
    this.operator.load(undefined);
    this.applications.load(this.query());
  }

  protected ask(change: Partial<TicketRefundQuery>) {
    // The merge comes before the load, which would otherwise ask with the former filters.
    this.query.update(query => ({ ...query, ...change }));
    this.applications.load(this.query());
  }

  protected filter(marks: FilterResult) {
    // Takes the first marked status, so 待审核 gives 1; with none marked, state goes back to 0, its
    // starting value.
    this.ask({ state: Number(codesOf(marks, 'state')[0] ?? 0), serviceSubjectId: codesOf(marks, 'Subject') });
  }

  protected openRecords() {
    this.nav.navigateForward('/ticket-home/refund-record');
  }

  protected tick({ id }: TicketRefundApplication) {
    // Builds a new array each time, since a signal takes the same array, changed in place, for no
    // change.
    this.ticked.update(ids => (ids.includes(id) ? ids.filter(one => one !== id) : [...ids, id]));
  }

  protected tickAll() {
    this.allTicked.update(all => !all);
    // Reads the flag just flipped above. Only rows the list holds at this moment are ticked; rows
    // that load afterwards are not.
    this.ticked.set(this.allTicked() ? this.applications.rows().map(({ id }) => id) : []);
  }

  protected stopChoosing() {
    this.choosing.set(false);
    this.allTicked.set(false);
    this.ticked.set([]);
  }

  protected agreeToTicked() {
    // tickAll() takes rows of any state, so those not waiting are dropped here: ticks on 1, 2 and
    // 3 with 2 already refunding leave 1 and 3.
    const isMeant = ({ id, payFlag }: TicketRefundApplication) =>
      payFlag === TicketRefundState.waiting && this.ticked().includes(id);
    const applications = this.applications.rows().filter(isMeant);
    if (!applications.length) return void this.toast.showToast('请勾选一个退票记录');
    this.choosing.set(false);
    this.prepare(true, applications);
  }

  protected prepare(agrees: boolean, applications: TicketRefundApplication[]) {
    // Emptied before the decision is set, or a code typed for an earlier decision would go along
    // with this one.
    this.code.set('');
    this.decision.set({ agrees, applications });
  }

  protected decide({ agrees, applications }: Decision) {
    // Names the same number that sendCode() sent the code to.
    const decision = { id: applications.map(({ id }) => id), mobile: this.mobile(), code: this.code() };
    return agrees ? this.agree(decision) : this.reject(decision);
  }

  private mobile() {
    return this.operator.value()?.mobile ?? '';
  }
}

/**
 * Presents one application as a balance with a single ticket. Cash 5000 and gift 500 give a total
 * of 5500. Clearing is possible only when isDisable is exactly 0, so a missing value counts as
 * absent.
 */
function balanceOf(application?: TicketRefundApplication): TicketBalance | undefined {
  if (!application) return undefined;
  const { rechargeType, amount: cash, giftAmount: gift, isDisable } = application;
  const isChannel = rechargeType === TicketType.channel;
  const total = cash + gift;
  const ticket: HeldTicket = {
    name: isChannel ? ticketNames.channel : ticketNames.store,
    total,
    cash,
    gift,
    channel: isChannel ? 1 : 0,
    clearing: isDisable === 0 ? 'possible' : 'absent',
  };
  // The spread comes first, so that total, tickets and tip win over fields of the same name in the
  // application.
  return { ...application, total, tickets: [ticket], tip: !isChannel };
}
