import { Component, computed, DestroyRef, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { IncomeCategory, LAUNCHER_INCOME } from '@api/capital.constants';
import type { BankCardRecord, IncomeRecord, WithdrawalReply, WithdrawalRequest } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import type { OperatorRecord } from '@core/user-info.service';
import { UNKNOWN } from '@devices/figures';
import { IonContent, NavController } from '@ionic/angular';
import { dial } from '@native/browser';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { LauncherPolicyComponent } from '@ui/launcher-policy/launcher-policy.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertService } from '@ui/popups/alert.service';
import { SheetComponent } from '@ui/popups/sheet.component';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';
import { chevronForward } from 'ionicons/icons';
import { BankNamePipe } from './bank-name.pipe';
import { afterWithdrawal, WithdrawalUnderWay } from './withdrawal-under-way';
import { amountFault, type Amounts, requestsOf, totalsOf } from './withdrawal-amounts';

addIcons({ chevronForward });

/** Offered only where some have earned money. */
const CHARGING_PILES = 4;

/** Moves what the businesses have earned to a bank card, against a code sent by SMS. */
@Component({
  selector: 'app-transferout',
  imports: [
    AmountDirective,
    BankNamePipe,
    ChoiceRowComponent,
    IconComponent,
    IonContent,
    LauncherPolicyComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    RetryLinkComponent,
    SheetComponent,
    SmsCodeComponent,
  ],
  templateUrl: './transferout.page.html',
  styleUrl: './transferout.page.css',
})
export class TransferoutPage {
  private readonly client = inject(UserInfoApiService);
  private readonly events = inject(EventsBusService);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);
  private readonly alerts = inject(AlertService);
  private readonly nav = inject(NavController);
  private readonly leave = leavePage();
  private readonly underWay = inject(WithdrawalUnderWay);
  private readonly screen = inject(DestroyRef);

  protected readonly incomes = latest<void, IncomeRecord[]>(_ => this.client.getIncomeList());
  private readonly operator = latest<void, OperatorRecord>(() => this.client.getUserInfo());
  protected readonly cards = latest<void, BankCardRecord[]>(_ => this.client.getCardList());

  /** What he has filled in was meant for the sums that he saw: it goes when they have changed. */
  protected readonly amounts = linkedSignal<IncomeRecord[] | undefined, Amounts>({
    source: this.incomes.value,
    computation: (now, last) =>
      last?.source && JSON.stringify(now) !== JSON.stringify(last.source) ? {} : (last?.value ?? {}),
  });
  protected readonly code = signal('');
  /** What can be transferred now, by category, in yuan. */
  private readonly available = computed(
    () =>
      new Map(
        this.incomes.value()?.map(({ category, income }) => [Number(category), (income / 100).toFixed(2)]),
      ),
  );
  protected readonly rows = computed(() =>
    IncomeCategory.filter(({ code }) => code !== CHARGING_PILES || this.available().has(code)).map(
      ({ code, label }) => ({
        code,
        label,
        available: this.available().get(code),
        fault: amountFault(this.amounts()[code]),
      }),
    ),
  );
  private readonly categories = computed(() => this.rows().map(({ code }) => code));
  /** What stands there for a business without an entry: nothing can be said before the list is there. */
  protected readonly nothing = computed(() => (this.incomes.value() ? 0 : UNKNOWN));
  protected readonly totals = computed(() => totalsOf(this.amounts(), this.categories()));

  /** The main card, until he chooses another. When that one is gone he chooses anew: no other takes its place unasked. */
  private readonly cardId = linkedSignal<BankCardRecord[] | undefined, Id | undefined>({
    source: this.cards.value,
    computation: (cards, last) => (cards?.length ? (last?.value ?? mainOf(cards).id) : undefined),
  });
  protected readonly choosing = signal(false);
  protected readonly card = computed(() => this.cards.value()?.find(({ id }) => id === this.cardId()));

  private readonly policy = viewChild.required(LauncherPolicyComponent);

  protected readonly submit = command<void, WithdrawalReply>(async (_, given) => {
    const requests = requestsOf(this.amounts(), this.categories());
    const card = this.card();
    const request = { requests, code: this.code(), cardId: card?.id };
    const fault = this.faultOf(request);
    if (fault) return fault;
    if (requests.some(({ category }) => category === LAUNCHER_INCOME)) await given(this.policy().signed());
    return {
      busy: '转出中...',
      send: () => this.underWay.watch(this.client.withdraw(request)),
      reload: () => this.cards.reload(),
      said: reply => {
        if (!reply?.displayTips) return '转出成功！';
        return this.screen.destroyed ? (reply.content ?? '') : '';
      },
      done: reply => (reply?.displayTips ? this.showTips(reply) : this.leave()),
    };
  });

  /** A card under review is bound, and not among those that money can go to. */
  protected readonly bindCard = command<void, BankCardRecord>(() => {
    if (!this.permissions.checkPermission('franchisee')) return '暂无权限';
    return {
      send: () => this.client.getCardBankCard(),
      done: bound => this.nav.navigateForward(bound?.id ? '/my/bank-result' : '/my/bankcard'),
    };
  });

  constructor() {
    afterWithdrawal(() => this.incomes.load(undefined));
    const stop = this.events.$on('bankCardRefresh', () => void this.cards.reload());
    this.screen.onDestroy(stop);
  }

  ionViewWillEnter() {
    this.incomes.load();
    this.operator.load();
    this.cards.load();
    this.events.$emit('checkQualificationCert', { placement: 'transferout', callback: () => undefined });
  }

  ionViewWillLeave() {
    this.events.$emit('hideQualificationCertAlert');
  }

  /** The operator's own mobile gets the code; when it could not be found out before, this asks once more. */
  protected readonly sendCode = async () => {
    const operator = this.operator.value() ?? (await this.operator.reload());
    return operator?.mobile ? this.client.getSmsCode({ mobile: operator.mobile }) : undefined;
  };

  protected fill(category: number, amount: string) {
    this.amounts.update(amounts => ({ ...amounts, [category]: amount }));
  }

  protected fillAll(category: number) {
    const available = this.available().get(category);
    if (!available) return;
    if (Number(available) < 1) this.toast.showToast('可转出金额不得少于1元');
    else this.fill(category, available);
  }

  protected choose({ id }: BankCardRecord) {
    this.cardId.set(id);
    setTimeout(() => this.choosing.set(false), 300);
  }

  private faultOf({ requests, code, cardId }: WithdrawalRequest) {
    if (this.underWay.is()) return '上一笔转出正在处理，请稍后再试';
    if (this.incomes.state() === 'failed') void this.incomes.load();
    if (this.incomes.state() !== 'ready') return '正在获取可转金额，请稍后再试';
    if (!requests.length) return '请输入正确的转出金额';
    if (!code) return '请输入验证码';
    if (!this.cardsAreKnown()) return '正在获取银行卡，请稍后再试';
    return this.cards.value()?.length && !cardId ? '请选择转出银行卡' : '';
  }

  /** Without them nobody could say where the money goes. */
  private cardsAreKnown() {
    if (this.cards.state() === 'failed') void this.cards.load();
    return this.cards.state() === 'ready' || !!this.cards.value();
  }

  private showTips({ content = '', mobile }: WithdrawalReply) {
    const call = async () => {
      if (!(mobile && (await dial(mobile)))) this.toast.showToast('无法拨打电话');
    };
    void this.alerts.commonAlert('温馨提醒', content, false, '拨打电话', '取消', call);
  }
}

const mainOf = (cards: BankCardRecord[]) => cards.find(({ isViceCard }) => isViceCard === false) ?? cards[0];
