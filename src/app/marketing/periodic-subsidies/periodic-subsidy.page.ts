/*
 * Collects the terms of a periodic subsidy, has the operator confirm them and then creates it. The
 * signals hold the fields as typed, and form() gathers them into the one object that checking,
 * summary and sending all work from. Control runs from review(), which either complains or opens
 * the summary, to answer(), which closes it and on a yes runs create. A successful creation leads
 * on to the details of the new subsidy.
 */
import { Component, inject, signal } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { toFen } from '@core/common-utils';
import { ToastService } from '@core/toast.service';
import { UserInfoService } from '@core/user-info.service';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { MarketTimePicketComponent } from '@ui/dates/market-time-picket.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { command } from '@ui/flow/command';
import { PhoneSelectorService } from '@ui/holders/phone-selector.service';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { IconComponent } from '@ui/icons/icon.component';
import { PickerService } from '@ui/pickers/picker.service';
import { TipSheetComponent } from '@ui/popups/tip-sheet.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import { ActivityFormComponent } from '../activity/activity-form.component';
import { creation, showCreated } from '../activity/create-activity';
import { firstMonth } from '../activity/first-month';
import { OperatorCodeComponent } from '../activity/operator-code.component';
import { RemarkRowComponent } from '../activity/remark-row.component';
import { type PeriodicSubsidyForm, subsidySummary, wrongSubsidy } from './periodic-subsidy-form';
import { SubsidySummaryComponent } from './subsidy-summary.component';

/** Tickets for all customers of a service subject, or some, every day or month. */
@Component({
  selector: 'app-periodic-subsidy',
  imports: [
    ActivityFormComponent,
    AmountDirective,
    IconComponent,
    InfoRowComponent,
    MarketTimePicketComponent,
    OperatorCodeComponent,
    RemarkRowComponent,
    SubjectRowComponent,
    SubsidySummaryComponent,
    TipSheetComponent,
    ToggleComponent,
  ],
  templateUrl: './periodic-subsidy.page.html',
  styles: `
    .choice {
      --columns: 2;
    }
    .phones {
      inline-size: 100%;
      margin-block-end: var(--s12);
    }
    .notice {
      display: block;
      margin-block: var(--s4) var(--s12);
    }
    .help {
      display: grid;
      place-items: center;
      inline-size: var(--touch);
      block-size: var(--touch);
      margin-inline: calc(-1 * var(--s12)) auto;
      color: var(--ink-3);
      & + label {
        display: contents;
      }
    }
  `,
})
export class PeriodicSubsidyPage {
  private readonly client = inject(MarketingService);
  private readonly creation = creation();
  private readonly toast = inject(ToastService);
  private readonly operator = inject(UserInfoService);
  private readonly pickers = inject(PickerService);
  private readonly phones = inject(PhoneSelectorService);
  private readonly show = showCreated();

  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  protected readonly period = signal(firstMonth());
  protected readonly forSome = signal(false);
  protected readonly mobiles = signal<string[]>([]);
  protected readonly isMonthly = signal(false);
  protected readonly amount = signal('');
  protected readonly carriesOver = signal(true);
  protected readonly remarks = signal('');
  protected readonly code = signal('');

  protected readonly explaining = signal(false);
  protected readonly carryOverTips = [
    { name: '1.自动结转', desc: '本周期未消耗完票额，始终可用' },
    { name: '2.不做结转 ', desc: '本周期未消耗完票额清空，下周期不可用' },
  ];
  /** What the operator is told, and has to confirm. */
  protected readonly summary = signal<string[] | undefined>(undefined);

  /**
   * A plain function, so each call judges the fields as they are at that moment; '' means nothing
   * is wrong.
   */
  protected readonly wrong = () => wrongSubsidy(this.form());

  /**
   * This callback checks nothing itself. It relies on review() having passed the form before the
   * summary could be answered.
   */
  private readonly create = command(() => {
    const form = this.form();
    // The form's flags become codes here: subsidyWay is 2 for monthly and 1 for daily,
    // carryOverWay is 1 for carrying over and 2 for not. The amount typed in yuan is sent in fen.
    // An empty mobileList stands for all customers; it cannot mean "some, but none chosen",
    // because wrongSubsidy rejects that case.
    const activity = {
      category: 7 as const,
      mobile: this.operator.getUserInfo()?.mobile ?? '',
      code: this.code(),
      startTime: form.startTime,
      endTime: form.endTime,
      serviceSubjectId: form.serviceSubjectId ?? '',
      remarks: this.remarks(),
      mobileList: form.mobiles ?? [],
      subsidyWay: form.isMonthly ? (2 as const) : (1 as const),
      carryOverWay: form.carriesOver ? (1 as const) : (2 as const),
      amount: toFen(form.amount),
    };
    // The shared settings are spread first, so that send, said and done below win over entries of
    // the same name.
    return {
      ...this.creation,
      send: () => this.client.createBillMarket(activity),
      said: () => '周期补贴创建成功',
      // Opens the page of the new subsidy by the id from the answer.
      done: created => this.show('period-details', created?.id),
    };
  });

  protected review() {
    // The first complaint wins, and the code is looked at last: with both amount and code missing,
    // the operator hears about the amount.
    const wrong = this.wrong() || (this.code() ? '' : '验证码不能为空');
    // Nothing is sent yet. For 5.5 yuan a day from the 1st to the 30th of a month, the summary
    // counts 30 periods and names 165.00 yuan as the most one customer can get.
    if (wrong) this.toast.showToast(wrong);
    else this.summary.set(subsidySummary(this.form()));
  }

  protected answer(sure: boolean) {
    // Clearing the summary closes the dialog, whichever answer was given. A no leaves the fields
    // as they were, so the operator can go on correcting them.
    this.summary.set(undefined);
    if (sure) void this.create();
  }

  /** Also a tap on the chosen one empties the list of numbers. */
  protected aim(forSome: boolean) {
    this.forSome.set(forSome);
    this.mobiles.set([]);
    // The selector service is cleared along with the page's own list, so that numbers from an
    // earlier choice are not kept there.
    this.phones.clear();
  }

  protected async choosePhones() {
    const mobiles = await this.pickers.pickPhones();
    // Without an answer from the picker the earlier numbers stay; an empty list, being truthy,
    // does replace them.
    if (mobiles) this.mobiles.set(mobiles);
  }

  /**
   * The difference between undefined and an empty list matters in mobiles: undefined means
   * everyone and skips the checks on numbers, while [] means that some were wanted but none
   * chosen, which wrongSubsidy refuses.
   */
  private form(): PeriodicSubsidyForm {
    return {
      serviceSubjectId: this.subject()?.serviceSubjectId,
      ...this.period(),
      amount: this.amount(),
      isMonthly: this.isMonthly(),
      carriesOver: this.carriesOver(),
      mobiles: this.forSome() ? this.mobiles() : undefined,
    };
  }
}
