/*
 * Collects what a coupon gift needs in signals, checks it, and creates the activity through one
 * command. The same check runs before the SMS code is sent and again before creation, where the
 * code itself is required too. A reply that lists refused numbers keeps the operator on the page
 * with those numbers marked; otherwise the page is left. Changing the list of receivers clears the
 * marks, so the next attempt starts fresh.
 */
import { Component, inject, signal } from '@angular/core';
import type { CouponCategory } from '@api/marketing.constants';
import { MarketingService } from '@api/marketing.service';
import { readAmount } from '@core/common-utils';
import { DateFieldComponent } from '@ui/dates/date-field.component';
import { dateText, endOfDay } from '@ui/dates/day-bounds';
import { AmountDirective } from '@ui/directives/amount.directive';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { PickerService } from '@ui/pickers/picker.service';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import dayjs from 'dayjs';
import { ActivityFormComponent } from '../activity/activity-form.component';
import { creation } from '../activity/create-activity';
import { OperatorCodeComponent } from '../activity/operator-code.component';
import { RemarkRowComponent } from '../activity/remark-row.component';
import { CouponTypesComponent } from '../coupons/coupon-types.component';
import { wrongGiftCoupons } from './gift-coupons-form';
import { PhonesSheetComponent } from './phones-sheet.component';

/** Gives listed customers coupons. */
@Component({
  selector: 'app-free-coupons',
  imports: [
    ActivityFormComponent,
    AmountDirective,
    CouponTypesComponent,
    DateFieldComponent,
    OperatorCodeComponent,
    PhonesSheetComponent,
    RemarkRowComponent,
    StoreRowComponent,
  ],
  template: `
    <app-activity-form kind="freeCoupon" action="立即发券" (create)="create()">
      <section class="card">
        <label class="row is-required">
          <span>活动名称</span>
          <input #name maxlength="8" placeholder="请输入" [value]="title()" (input)="title.set(name.value)" />
        </label>
        <app-store-row
          class="is-required"
          label="活动范围"
          [value]="subject()?.serviceSubjectName"
          (choose)="chooseSubject()"
        />
        <app-coupon-types class="is-required" [(chosen)]="type" />
      </section>

      <section class="card">
        <label class="row is-required">
          <span>优惠金额(元/张)</span>
          <input maxlength="5" placeholder="请输入" [(appAmount)]="value" />
        </label>
        <label class="row is-required">
          <span>每人数量(张)</span>
          <input
            #count
            inputmode="numeric"
            placeholder="请输入"
            [value]="quantity()"
            (input)="quantity.set(count.value)"
          />
        </label>
        <label class="row is-required">
          <span>优惠券有效期至</span>
          <app-date-field
            label="优惠券有效期至"
            [value]="lastDay()"
            [from]="today"
            to="2099-12-31"
            (choseDate)="lastDay.set($event)"
          />
        </label>
        <app-store-row
          class="is-required"
          label="发放用户"
          [class.is-refused]="refused().length"
          [value]="receivers()"
          (choose)="isListed.set(true)"
        />
      </section>

      <section class="card">
        <app-remark-row label="活动备注" [(remarks)]="description" />
        <app-operator-code class="is-required" [maxlength]="20" [(code)]="captcha" [wrong]="wrong" />
      </section>
    </app-activity-form>

    <app-phones-sheet
      [(open)]="isListed"
      [refused]="refused()"
      [phones]="phones()"
      (phonesChange)="give($event)"
    />
  `,
  styles: `
    .is-refused {
      --accent: var(--danger);
    }
  `,
})
export class FreeCouponsPage {
  private readonly client = inject(MarketingService);
  /**
   * Called as a field initialiser because it injects services; inside `create` there would be no
   * injection context.
   */
  private readonly creation = creation();
  private readonly pickers = inject(PickerService);
  private readonly leave = leavePage();

  /**
   * Fixed when the page opens, as the earliest day the date field offers.
   */
  protected readonly today = dateText(dayjs());
  protected readonly title = signal('');
  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  protected readonly type = signal<CouponCategory | undefined>(undefined);
  /**
   * Amount and quantity stay as typed, so the check sees the operator's own text; the amount is
   * read as a number only on sending.
   */
  protected readonly value = signal('');
  protected readonly quantity = signal('');
  /**
   * One year ahead unless changed. It is kept as a day and becomes the end of that day on sending,
   * so the chosen day still counts.
   */
  protected readonly lastDay = signal(dateText(dayjs().add(1, 'year')));
  /**
   * Replaced as a whole by `give`, which also clears the refusals.
   */
  protected readonly phones = signal<string[]>([]);
  /** The numbers that the platform refused. */
  protected readonly refused = signal<string[]>([]);
  protected readonly isListed = signal(false);
  protected readonly description = signal('');
  protected readonly captcha = signal('');

  /**
   * A function rather than a value: the code row calls it when it needs the answer and gets the
   * state of that moment. The SMS code is left out, since none exists before it is sent.
   */
  protected readonly wrong = () =>
    wrongGiftCoupons({
      title: this.title(),
      serviceSubjectId: this.subject()?.serviceSubjectId,
      type: this.type(),
      lastDay: this.lastDay(),
      value: this.value(),
      quantity: this.quantity(),
      phones: this.phones(),
    });

  /**
   * The first non-empty text in the chain is the message and stops the command; only then comes
   * the object with the steps. With a valid form and no code the result is '请输入验证码', with code
   * '1234' it is the object. If two numbers are refused, `changed` yields 2 and the list is not
   * told to reload.
   */
  protected readonly create = command(
    () =>
      this.wrong() ||
      (!this.captcha() && '请输入验证码') || {
        ...this.creation,
        // With a refused number nobody has got anything.
        changed: made => made?.failList?.length || this.creation.changed(),
        // Runs only after `wrong` has returned ''. The `!` on subject and type depend on that
        // check refusing a form without them, so loosening it would break this call.
        send: () =>
          this.client.createCouponCard({
            title: this.title(),
            ...this.subject()!,
            value: readAmount(this.value()),
            quantity: this.quantity(),
            activityEndTime: endOfDay(this.lastDay()),
            phones: this.phones(),
            description: this.description(),
            captcha: this.captcha(),
            serviceType: [{ category: this.type()!.value }],
            activityType: 1,
          }),
        // A reply can arrive and still name refused numbers, so the text depends on `failList`,
        // not on the reply alone.
        said: data => (data?.failList?.length ? '发放用户优惠券数量已达上限' : '营销活动创建成功'),
        // The numbers become texts like those in `phones`: a refused 13900000000 is stored as
        // '13900000000', and the row then reads '存在1人不符合'. An empty or absent list clears earlier
        // refusals and leaves the page.
        done: data => {
          this.refused.set((data?.failList ?? []).map(String));
          return this.refused().length ? undefined : this.leave();
        },
      },
  );

  /** Confirmed without a choice, the one before stays. */
  protected async chooseSubject() {
    // The current choice is passed along as the picker's selection. Without a result the fallback
    // [] leaves `chosen` undefined, and the subject is not touched.
    const now = this.subject();
    const [chosen] = (await this.pickers.pickServiceSubject(now ? [now.serviceSubjectId] : [])) ?? [];
    if (chosen) this.subject.set(chosen);
  }

  /**
   * Refusals take precedence over the total: with 3 of 10 numbers refused, the row speaks of the
   * 3. With no numbers it is '', and the row has no value.
   */
  protected receivers() {
    if (this.refused().length) return `存在${this.refused().length}人不符合`;
    return this.phones().length ? `共计${this.phones().length}人` : '';
  }

  /**
   * The refusals belonged to the list that was sent, so they are dropped once another one is
   * given. Otherwise the row would stay red and keep showing the old count.
   */
  protected give(phones: string[]) {
    this.phones.set(phones);
    this.refused.set([]);
  }
}
