import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { TicketRefundState } from '@api/ticket.constants';
import type { TicketRefundApplication, TicketRefundQuery } from '@api/ticket.records';
import { TicketService } from '@api/ticket.service';
import { UserInfoApiService } from '@api/user-info-api.service';
import type { Id } from '@api/values';
import { type RequestOptions, withData } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { PagedList } from '@ui/flow/paged-list';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { ManagePopupComponent } from '@ui/popups/manage-popup.component';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';
import { checkmarkDoneOutline } from 'ionicons/icons';
import { type TicketBalance, TicketBalanceComponent, ticketNames } from '../balance/ticket-balance.component';
import { TicketRefundItemComponent } from './ticket-refund-item.component';

addIcons({ checkmarkDoneOutline });

const PAGE_SIZE = 10;

/** What the operator is about to decide: these applications, as they stood on the screen at his tap. */
interface Decision {
  agrees: boolean;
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
    MobilePipe,
    NavHeaderComponent,
    PagedListComponent,
    SmsCodeComponent,
    TicketBalanceComponent,
    TicketRefundItemComponent,
    YuanPipe,
  ],
  templateUrl: './ticket-refund-list.page.html',
  styles: `
    .field {
      margin-block-start: var(--s8);
    }
  `,
})
export class TicketRefundListPage {
  private readonly client = inject(TicketService);
  private readonly users = inject(UserInfoApiService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly screen = inject(DestroyRef);

  private readonly query = signal<Omit<TicketRefundQuery, 'skip' | 'limit'>>({
    state: 0,
    userMobile: '',
    serviceSubjectId: [],
  });
  protected readonly filters: FilterBoxConfig = {
    showSubject: true,
    isSubjectMultiple: true,
    customOptions: [
      {
        code: 'state',
        name: '状态',
        type: 1,
        isMultiple: false,
        list: [
          { code: 1, name: '待审核' },
          { code: 2, name: '退款中' },
        ],
      },
    ],
  };
  protected readonly applications = new PagedList(
    (query: Omit<TicketRefundQuery, 'skip' | 'limit'>, page) =>
      this.client.getRefundApplyListReq({ ...query, ...page }),
    applications => applications ?? [],
    { pageSize: PAGE_SIZE, keyOf: ({ id }) => id },
  );
  /** Codes go to the number that the platform knows, and decisions name it. */
  private readonly operator = latest(() => this.users.getUserInfo());

  // Several at once

  protected readonly choosing = signal(false);
  protected readonly allChosen = signal(false);
  private readonly ticked = signal<Id[]>([]);
  /** Only what is on the list and awaits a decision can be decided. */
  protected readonly chosen = computed(() =>
    this.applications
      .rows()
      .filter(({ id, payFlag }) => payFlag === TicketRefundState.waiting && this.ticked().includes(id)),
  );

  // One decision

  protected readonly decision = signal<Decision | undefined>(undefined);
  protected readonly sum = computed(() =>
    (this.decision()?.applications ?? []).reduce((sum, { amount }) => sum + amount, 0),
  );
  /** The list lies below the question, where one customer stands close to the next. */
  protected readonly decidedAlone = computed(() => {
    const [one, ...others] = this.decision()?.applications ?? [];
    return others.length ? undefined : one;
  });
  protected readonly code = signal('');
  protected readonly secondsLeft = (left: number) => `${left}s后重试`;
  protected readonly sendCode = async () => {
    const mobile = await this.mobile();
    return mobile ? this.users.getSmsCode({ mobile }) : undefined;
  };

  protected readonly decide = command(async ({ agrees, applications }: Decision, given) => {
    const code = this.code();
    if (agrees && !code) return '请填写短信验证码';
    const mobile = await given(this.mobile());
    const id = applications.map(one => one.id);
    const decision = { id, mobile, code };
    const { waiting, refunding, inReview } = TicketRefundState;
    const decided: (number | undefined)[] = agrees ? [refunding, inReview] : [undefined];
    return {
      busy: agrees ? '处理中...' : undefined,
      send: () => (agrees ? this.client.dealRefund(decision) : this.client.rejectRefund(decision)),
      reload: () => {
        if (agrees) this.decision.set(undefined);
        // At once, and each in its place: when the list moves later, "审核不通过" of another lies where he taps next.
        const isListed = agrees && this.query().state !== 1;
        if (!how)
          this.applications.update(one =>
            !id.includes(one.id) ? one : isListed ? { ...one, payFlag: refunding } : undefined,
          );
        this.applications.renew();
      },
      changed: () => this.untick(),
      // Who has closed the dialog meanwhile, or left, would take his refusal for given up.
      said: () => (agrees || this.screen.destroyed || !this.decision() ? '处理成功！' : ''),
      done: () => this.decision.set(undefined),
    };
  });

  /** The application whose customer's tickets are shown. */
  protected readonly opened = signal<TicketRefundApplication | undefined>(undefined);
  protected readonly balance = computed(() => this.balanceOf(this.opened()));

  constructor() {
    this.operator.load(undefined);
    this.applications.load(this.query());
  }

  protected ask(change: Partial<TicketRefundQuery>) {
    this.query.update(query => ({ ...query, ...change }));
    this.untick();
    this.applications.load(this.query());
  }

  protected filter(marks: FilterResult) {
    this.ask({ state: Number(codesOf(marks, 'state')[0] ?? 0), serviceSubjectId: codesOf(marks, 'Subject') });
  }

  protected openRecords() {
    this.nav.navigateForward('/ticket-home/refund-record');
  }

  protected isTicked({ id }: TicketRefundApplication) {
    return this.ticked().includes(id);
  }

  protected tick({ id }: TicketRefundApplication) {
    this.ticked.update(ids => (ids.includes(id) ? ids.filter(one => one !== id) : [...ids, id]));
  }

  protected tickAll() {
    this.allChosen.update(all => !all);
    this.ticked.set(this.allChosen() ? this.applications.rows().map(({ id }) => id) : []);
  }

  protected stopChoosing() {
    this.choosing.set(false);
    this.untick();
  }

  protected decideChosen() {
    if (!this.chosen().length) return void this.toast.showToast('请勾选一个退票记录');
    this.prepare(true, this.chosen());
    this.choosing.set(false);
  }

  protected prepare(agrees: boolean, applications: TicketRefundApplication[]) {
    this.code.set('');
    this.decision.set({ agrees, applications });
  }

  private untick() {
    this.ticked.set([]);
    this.allChosen.set(false);
  }

  /** Several as they stand on the list; a single one among its customer's, however short the list is by now. */
  private open([one, ...others]: TicketRefundApplication[]) {
    const customer = others.length
      ? undefined
      : { userMobile: one.userMobile, serviceSubjectId: [one.serviceSubjectId] };
    const limit = this.applications.rows().length + PAGE_SIZE;
    return this.client.getRefundApplyListReq({ ...this.query(), ...customer, state: 0, skip: 0, limit });
  }

  private async mobile() {
    return (this.operator.value() ?? (await this.operator.load(undefined)))?.mobile;
  }

  private balanceOf(application?: TicketRefundApplication): TicketBalance | undefined {
    if (!application) return undefined;
    const { rechargeType, amount: cash, giftAmount: gift, isDisable } = application;
    const isChannel = rechargeType === 12;
    const name = isChannel ? ticketNames.channel : ticketNames.store;
    const frozen = isDisable === 0 ? undefined : 'offers nothing';
    return {
      ...application,
      tables: [{ name, cash, gift, channel: rechargeType === 11 ? 0 : 1, frozen }],
      tip: !isChannel,
      again: () =>
        this.open([application]).pipe(
          withData(data => this.balanceOf(data?.find(({ id }) => id === application.id))),
        ),
    };
  }
}

const stateOf = (applications: TicketRefundApplication[] | null, id: Id) =>
  applications?.find(one => one.id === id)?.payFlag;
