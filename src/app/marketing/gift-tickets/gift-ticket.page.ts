/*
 * Collects recipients, amounts, a remark and an SMS code, and sends them as one activity. The same
 * page then swaps the form for the detail, steered by a single id: empty means form, anything else
 * means detail. The service subject comes either from the inputs, with one fixed row, or from the
 * operator's choice, with rows to add and remove. The operator's own details are loaded at the
 * start, because their mobile is needed both for asking for the code and for the activity.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { UserInfoApiService } from '@api/user-info-api.service';
import type { Id } from '@api/values';
import { toFen } from '@core/common-utils';
import { AlertController } from '@ionic/angular';
import { QUIET_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { showOnce } from '@ui/popups/show-once';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';
import { ActivityFormComponent } from '../activity/activity-form.component';
import { creation } from '../activity/create-activity';
import { PhoneRowComponent } from '../activity/phone-row.component';
import { RemarkRowComponent } from '../activity/remark-row.component';
import { GiftTicketDetailComponent } from './gift-ticket-detail.component';
import { type GiftRow, receiptTypeName, wrongGifts } from './gift-ticket-form';

/**
 * The button for another row disappears once this many stand there.
 */
const MOST_ROWS = 15;
/**
 * 60 × 60,000 = 3,600,000 milliseconds.
 */
const HOUR_MS = 60 * 60_000;

/** Gives shop tickets to some mobiles at once. Once given, the page shows the gift; with an id it does from the start. */
@Component({
  selector: 'app-gift-ticket',
  imports: [
    ActivityFormComponent,
    AmountDirective,
    GiftTicketDetailComponent,
    InfoRowComponent,
    NorvubuttonComponent,
    PhoneRowComponent,
    RemarkRowComponent,
    SmsCodeComponent,
    StoreRowComponent,
    SubjectRowComponent,
  ],
  template: `
    @if (shown()) {
      <app-gift-ticket-detail [id]="shown()" />
    } @else {
      <app-activity-form kind="freeTicket" (create)="create()">
        <section class="card">
          @if (ssId()) {
            <app-info-row label="活动范围" [value]="ssName()" />
          } @else {
            <app-subject-row label="活动范围" [(subject)]="subject" />
          }
          <app-store-row label="票类型" [value]="typeName()" (choose)="chooseType()" />
        </section>
        <section class="card">
          @for (row of phones(); track row) {
            <app-phone-row
              [label]="$index + 1 + '.'"
              [mobile]="row.mobile"
              (mobileChange)="row.mobile = $event"
              [removable]="$index > 0"
              (remove)="deletePhone($index)"
            >
              <input
                class="amount"
                placeholder="赠送金额"
                [attr.aria-label]="$index + 1 + '.赠送金额'"
                [appAmount]="row.yuan"
                (appAmountChange)="row.yuan = $event"
              />
            </app-phone-row>
          }
          @if (!ssId() && phones().length < most) {
            <app-norvubutton buttonText="+添加" [buttonStyle]="quiet" (clickFn)="addPhone()" />
          }
        </section>
        <section class="card">
          <app-remark-row [(remarks)]="remarks" />
          <label class="row">
            <span>验证码</span>
            <app-sms-code
              placeholder="输入验证码"
              sentText="发送成功！"
              [(code)]="code"
              [maxlength]="6"
              [countText]="secondsLeft"
              [wrong]="wrong"
              [send]="sendCode"
            />
          </label>
        </section>
      </app-activity-form>
    }
  `,
  styles: `
    .amount {
      flex: 0 1 6em;
      min-inline-size: 0;
      block-size: var(--touch);
      text-align: end;
    }
    /* Only the others can be removed: the amounts stand under each other all the same. */
    app-phone-row:first-of-type:not(:only-of-type) .amount {
      margin-inline-end: var(--touch);
    }
    app-phone-row + app-norvubutton {
      padding-block: var(--s12);
    }
  `,
})
export class GiftTicketPage {
  private readonly client = inject(MarketingService);
  private readonly creation = creation();
  private readonly users = inject(UserInfoApiService);
  private readonly alerts = inject(AlertController);

  /** A gift that was made before. */
  readonly id = input('');
  /** For one customer of this service subject alone. */
  readonly ssId = input('');
  readonly ssName = input('');
  readonly mobile = input('');

  protected readonly most = MOST_ROWS;
  protected readonly quiet = QUIET_BUTTON;
  /** The gift that the page shows in place of the form. */
  protected readonly shown = linkedSignal<Id>(() => this.id());

  /**
   * Used only without an ssId; with one, the template offers no choice of subject.
   */
  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  private readonly receiptType = signal<0 | 1>(0);
  protected readonly typeName = computed(() => receiptTypeName(this.receiptType()));
  /**
   * Begins with one row, holding the customer's mobile if there is an ssId and blank otherwise. It
   * starts over when ssId or mobile changes. The inputs write into the row objects without
   * notifying the signal, so whoever needs the rows has to read them at that moment.
   */
  protected readonly phones = linkedSignal<GiftRow[]>(() => [
    { mobile: this.ssId() ? this.mobile() : '', yuan: '' },
  ]);
  protected readonly remarks = signal('');

  protected readonly code = signal('');
  protected readonly secondsLeft = (left: number) => `${left}s后重试`;
  private readonly operator = latest(() => this.users.getUserInfo());
  /**
   * Gives '' until the operator has been loaded.
   */
  private readonly ownMobile = () => this.operator.value()?.mobile ?? '';
  /**
   * An arrow function, like sendCode, so that `this` survives when the template hands it to the
   * SMS field. It checks the form as it stands at each call.
   */
  protected readonly wrong = () => wrongGifts(this.subjectId(), this.phones());
  /**
   * The code goes to the operator's mobile, not to those who receive tickets.
   */
  protected readonly sendCode = () => this.users.getSmsCode({ mobile: this.ownMobile() });

  /**
   * Gives back either a text that tells what is missing or an object with the request and what
   * follows it. Faults in the form are told before a missing code.
   */
  protected readonly create = command(() => {
    const [wrong, code, serviceSubjectId] = [this.wrong(), this.code(), this.subjectId()];
    // wrongGifts already has a text for a missing subject. The second test is there so that the
    // type below is narrowed to a present id.
    if (wrong || !serviceSubjectId) return wrong;
    if (!code) return '请填写短信验证码';
    // Read once, so that the end lies exactly one hour after the start: 1,000,000 gives 4,600,000.
    const startTime = Date.now();
    // Built before the request is sent, so later typing in the rows does not change what goes out.
    const activity = {
      category: 4 as const,
      mobile: this.ownMobile(),
      code,
      startTime,
      endTime: startTime + HOUR_MS,
      serviceSubjectId,
      remarks: this.remarks(),
      content: this.phones().map(({ mobile, yuan }) => ({ mobile, giftAmount: toFen(yuan) })),
      receiptType: this.receiptType(),
    };
    return {
      ...this.creation,
      send: () => this.client.createBillMarket(activity),
      said: created => {
        // Stays undefined if there is no answer or no list. That and a count of 0 both leave the
        // second sentence out, while two failures add " 赠送失败2个!".
        const failed = created?.failedList?.length;
        return `活动新建成功!${failed ? ` 赠送失败${failed}个!` : ''}`;
      },
      // Setting the id replaces the form with the detail. Without an answer there is no id to
      // show, and the form stays.
      done: created => created && this.shown.set(created.id),
    };
  });

  constructor() {
    // Nothing waits for this; the form can be filled in meanwhile.
    void this.operator.load(undefined);
  }

  protected async chooseType() {
    // The current type is ticked, so confirming at once changes nothing.
    const options = ([0, 1] as const).map(value => ({
      type: 'radio' as const,
      label: receiptTypeName(value),
      value,
      checked: value === this.receiptType(),
    }));
    const buttons = [
      { text: '取消', role: 'cancel' },
      { text: '选择', role: 'confirm' },
    ];
    const { role, data } = await showOnce(this.alerts, { header: '票类型', inputs: options, buttons });
    // Decided by the role and not by the value, because 0 is a valid type and would count as
    // false. For radio inputs `values` is the single chosen value. Any other way of closing keeps
    // the type.
    if (role === 'confirm') this.receiptType.set((data as { values: 0 | 1 }).values);
  }

  protected addPhone() {
    // The earlier row objects are carried over as they are, which keeps what was typed into them
    // and lets the template keep their inputs.
    this.phones.update(rows => [...rows, { mobile: '', yuan: '' }]);
  }

  /**
   * The template offers this from the second row on, so one row remains.
   */
  protected deletePhone(index: number) {
    this.phones.update(rows => rows.filter((_, at) => at !== index));
  }

  private subjectId() {
    // Number('') is 0 and an unreadable text gives NaN; both fall through to the chosen subject.
    // An ssId of '12' gives 12 and wins over any choice.
    return Number(this.ssId()) || this.subject()?.serviceSubjectId;
  }
}
