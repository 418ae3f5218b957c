/*
 * Spreads a withdrawal over income categories, and sends it to one card with an SMS code. Entering
 * the view loads the incomes, the operator and the cards. The incomes become a map of available
 * yuan, which caps the typed amounts; rows, totals and the requests to send are all derived from
 * those amounts. The submit command checks them, has the launcher policy signed where it applies,
 * and then either leaves the page, shows the tips of the reply, or brings the amounts up to date
 * after a failure.
 */
import { Component, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { IncomeCategory, LAUNCHER_INCOME } from '@api/capital.constants';
import type { BankCardRecord, IncomeRecord, WithdrawalReply } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
import type { Id } from '@api/values';
import { halfWidth, inYuan } from '@core/common-utils';
import { EventsBusService } from '@core/events-bus.service';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import type { OperatorRecord } from '@core/user-info.service';
import { UNKNOWN } from '@devices/figures';
import { IonContent, NavController } from '@ionic/angular';
import { dial } from '@native/dialer';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { IconComponent } from '@ui/icons/icon.component';
import { LauncherPolicyComponent } from '@ui/launcher-policy/launcher-policy.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertService } from '@ui/popups/alert.service';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';
import { BankNamePipe } from './bank-name.pipe';
import {
  type Amounts,
  requestsOf,
  totalsOf,
  within,
  wrongAmount,
  wrongWithdrawal,
} from './withdrawal-amounts';

/** Offered only where some have earned money. */
const CHARGING_PILES = 4;

/** Moves what the businesses have earned to a bank card, against a code sent by SMS. */
@Component({
  selector: 'app-transferout',
  imports: [
    BankNamePipe,
    ChoiceRowComponent,
    IconComponent,
    IonContent,
    LauncherPolicyComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    RetryLinkComponent,
    PopupCustomComponent,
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

  protected readonly incomes = latest<void, IncomeRecord[]>(() => this.client.getIncomeList());
  private readonly operator = latest<void, OperatorRecord>(() => this.client.getUserInfo());
  protected readonly cards = latest<void, BankCardRecord[]>(() => this.client.getCardList());

  /** What can be transferred now, by category, in yuan. */
  private readonly available = computed(
    () => new Map(this.incomes.value()?.map(({ category, income }) => [category, inYuan(income)])),
  );
  /** Never more than there is. */
  protected readonly amounts = linkedSignal<Map<number, string>, Amounts>({
    source: this.available,
    // Typed amounts survive a reload of the incomes and are only capped anew: 500 typed where
    // 123.45 is now available becomes 123.45. A category missing from the map is not capped, so
    // nothing typed is lost while the incomes are still unknown.
    computation: (available, last) => within(available, last?.value ?? {}),
  });
  /**
   * Until the incomes have arrived, a category without an amount shows UNKNOWN; afterwards the
   * same gap means 0. The charging piles get a row only once the incomes mention them.
   */
  protected readonly rows = computed(() =>
    IncomeCategory.filter(({ code }) => code !== CHARGING_PILES || this.available().has(code)).map(
      ({ code, label }) => ({
        code,
        label,
        available: this.available().get(code) ?? (this.incomes.value() ? 0 : UNKNOWN),
        wrong: wrongAmount(this.amounts()[code]),
      }),
    ),
  );
  protected readonly totals = computed(() => totalsOf(this.amounts()));
  protected readonly code = signal('');

  protected readonly choosing = signal(false);
  /**
   * Holds the id and not the record, so that a reloaded card list supplies the current record.
   */
  private readonly chosenCard = signal<Id | undefined>(undefined);
  /** The main card, until another one is chosen. */
  protected readonly card = computed<BankCardRecord | undefined>(() => {
    // A chosen id that is no longer in the list falls through to the main card. That must have
    // isViceCard exactly false, as a card without the flag does not count as main; failing that
    // the first card is taken, and with no cards the result is undefined.
    const cards = this.cards.value() ?? [];
    const chosen = cards.find(({ id }) => id === this.chosenCard());
    return chosen ?? cards.find(({ isViceCard }) => isViceCard === false) ?? cards[0];
  });

  private readonly policy = viewChild.required(LauncherPolicyComponent);

  protected readonly submit = command<void, WithdrawalReply>(async (_, given) => {
    // Taken before the signature is awaited: amounts edited during the signing do not change these
    // requests. The code and the card are read later, when send runs.
    const requests = requestsOf(this.amounts());
    const wrong = wrongWithdrawal(this.amounts(), this.code());
    if (wrong) return wrong;
    // Only a category that is really sent counts here. With 0.50 typed for the launcher income it
    // is not among the requests, and no signature is asked for.
    if (requests.some(({ category }) => category === LAUNCHER_INCOME)) await given(this.policy().signed());
    return {
      busy: '转出中...',
      send: () => this.client.withdraw({ requests, code: this.code(), cardId: this.card()?.id }),
      said: reply => (reply?.displayTips ? '' : '转出成功！'),
      // A reply with displayTips keeps the page open and replaces the success message with its own
      // text; without it the page is left.
      done: reply => (reply?.displayTips ? this.showTips(reply) : this.leave()),
      // Without an answer the money may be on its way: a changed amount would be another withdrawal. A refusal may be
      // that of a second request, which the browser has sent by itself.
      failed: reply => {
        // A reload caps the typed amounts by the new incomes. Emptied amounts yield no requests,
        // so another submit stops at the check until something is typed again.
        if (reply) void this.incomes.reload();
        else this.amounts.set({});
      },
      reload: () => this.incomes.reload(),
    };
  });

  /**
   * Ionic keeps a page alive beneath the one opened on top of it, so this hook also runs on the
   * way back. A card bound on the next page is therefore in the list on return, which a load at
   * construction would miss.
   */
  ionViewWillEnter() {
    this.incomes.load();
    this.operator.load();
    this.cards.load();
    this.events.$emit('checkQualificationCert', { placement: 'transferout' });
  }

  ionViewWillLeave() {
    this.events.$emit('hideQualificationCertAlert');
  }

  /**
   * An arrow property keeps its this when it is handed on as a value. Without a mobile number, as
   * before the operator has loaded, it gives undefined and requests nothing.
   */
  protected readonly sendCode = () => {
    const mobile = this.operator.value()?.mobile;
    return mobile ? this.client.getSmsCode({ mobile }) : undefined;
  };

  /** Gives what the field holds then. */
  protected fill(category: number, typed: string) {
    // The signal holds the capped text as soon as update returns. With 123.45 available and
    // already held, typing 123.456 ends at 123.45 again; a binding sees no change in that text, so
    // the caller needs the returned value to correct the field.
    this.amounts.update(amounts => within(this.available(), { ...amounts, [category]: halfWidth(typed) }));
    return this.amounts()[category] ?? '';
  }

  protected fillAll(category: number) {
    const available = this.available().get(category);
    if (!available) return;
    // An absent income does nothing, while one below 1 yuan, a debt included, brings the message.
    // The rest goes through fill, under the same cap as typed text.
    if (Number(available) < 1) this.toast.showToast('可转出金额不得少于1元');
    else this.fill(category, available);
  }

  protected choose({ id }: BankCardRecord) {
    this.chosenCard.set(id);
    // The card changes at once, but choosing stays true for another 300 ms, so the new choice can
    // be seen before the chooser closes.
    setTimeout(() => this.choosing.set(false), 300);
  }

  /** Money goes to the cards of the owner alone. */
  protected bindCard() {
    if (this.permissions.checkPermission('franchisee')) this.nav.navigateForward('/my/bankcard');
    else this.toast.showToast('暂无权限');
  }

  private showTips({ content = '', mobile = '' }: WithdrawalReply) {
    void this.alerts.commonAlert('温馨提醒', content, false, '拨打电话', '取消', () => void dial(mobile));
  }
}
