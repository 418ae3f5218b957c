/*
 * Collects the terms of a snap-up coupon and creates it: what it is worth, who may take it and
 * when, and until when it can be used. Each field is a signal of its own, and text inputs keep
 * what was typed until the request is built. One check, wrong, serves both the verification code
 * field and the creation, so both refuse the same forms. After success the detail page of the new
 * card is shown.
 */
import { Component, inject, signal } from '@angular/core';
import { type CouponCategory, UseEntityList } from '@api/marketing.constants';
import { MarketingService } from '@api/marketing.service';
import { sentPrice } from '@core/common-utils';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { endOfDay, startOfDay, type TimeSpan } from '@ui/dates/day-bounds';
import { MarketTimePicketComponent } from '@ui/dates/market-time-picket.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { command } from '@ui/flow/command';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import dayjs from 'dayjs';
import { ActivityFormComponent } from '../activity/activity-form.component';
import { creation, showCreated } from '../activity/create-activity';
import { OperatorCodeComponent } from '../activity/operator-code.component';
import { CouponTypesComponent } from '../coupons/coupon-types.component';
import { wrongSnapUp } from './snap-up-form';

/**
 * Clears the milliseconds before the day bounds are taken. Opened on 20 May, a span of seven days
 * begins with 20 May and ends with 27 May, so today comes on top of the seven.
 */
const daysUntil = (last: dayjs.Dayjs): TimeSpan => ({
  startTime: startOfDay(dayjs().millisecond(0)),
  endTime: endOfDay(last.millisecond(0)),
});

/** Coupons for whoever comes first. */
@Component({
  selector: 'app-snapup-coupon',
  imports: [
    ActivityFormComponent,
    AmountDirective,
    CouponTypesComponent,
    MarketTimePicketComponent,
    OperatorCodeComponent,
    StepperComponent,
    SubjectRowComponent,
    ToggleComponent,
  ],
  template: `
    <app-activity-form kind="snapupCoupon" (create)="create()">
      <section class="card">
        <header class="section-title"><h2>基本信息</h2></header>
        <label class="row">
          <span>活动名称</span>
          <input #name maxlength="8" placeholder="请输入" [value]="title()" (input)="title.set(name.value)" />
        </label>
        <app-subject-row label="活动范围" [(subject)]="subject" />
      </section>

      <section class="card">
        <header class="section-title"><h2>发放优惠券</h2></header>
        <app-coupon-types [(chosen)]="type" />
        <label class="row">
          <span>优惠金额(元/张)</span>
          <input placeholder="请输入" [(appAmount)]="value" />
        </label>
        <div class="row">
          <span>每人可领数量</span>
          <app-stepper
            typing
            label="每人可领数量"
            [lowest]="1"
            [value]="quantity()"
            (step)="step($event)"
            (typed)="quantity.set($event)"
          />
        </div>
        <label class="row">
          <span>领券人数</span>
          <input #count inputmode="numeric" placeholder="请输入" (input)="people.set(count.value)" />
        </label>
      </section>

      <section class="card">
        <header class="section-title"><h2>优惠券领取条件</h2></header>
        <div class="row">
          <span>领取时间</span>
          <app-market-time-picket [(timeRange)]="receiving" />
        </div>
        <label class="row">
          <span>仅新用户领取</span>
          <span>仅限新用户</span>
          <app-toggle [value]="isForNew()" (handleChange)="isForNew.set(!isForNew())" />
        </label>
      </section>

      <section class="card">
        <header class="section-title"><h2>优惠券使用条件</h2></header>
        @if (type()?.value === 'power_controller') {
          <div class="row">
            <span>使用入口</span>
            <div class="choice">
              @for (entry of entries; track entry.id) {
                <button
                  type="button"
                  [attr.aria-pressed]="entry === useEntry()"
                  (click)="useEntry.set(entry)"
                >
                  {{ entry.name }}
                </button>
              }
            </div>
          </div>
        }
        <label class="row">
          <span>优惠券有效期至</span>
          <app-market-time-picket [isStartTime]="false" [(timeRange)]="validity" />
        </label>
      </section>

      <section class="card"><app-operator-code [(code)]="code" [wrong]="wrong" /></section>
    </app-activity-form>
  `,
})
export class SnapupCouponPage {
  private readonly client = inject(MarketingService);
  private readonly creation = creation();
  private readonly show = showCreated();

  protected readonly entries = UseEntityList;
  /**
   * Starts with a name that passes. The input's maxlength and wrongSnapUp both set the limit at
   * eight characters, so change them together.
   */
  protected readonly title = signal('抢券活动');
  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  protected readonly type = signal<CouponCategory | undefined>(undefined);
  protected readonly value = signal('');
  /**
   * Kept as text because the stepper also allows typing; wrongSnapUp refuses whatever does not
   * read as at least 1.
   */
  protected readonly quantity = signal('1');
  protected readonly people = signal('');
  protected readonly isForNew = signal(false);
  /**
   * The choice is shown only for the type 'power_controller', but an entry is sent with each
   * coupon, so one must be set from the start. The pressed button is found by identity, which
   * works because this value comes from the same list as the buttons.
   */
  protected readonly useEntry = signal(UseEntityList[0]);
  protected readonly code = signal('');

  /**
   * Receiving and validity are counted from the moment the page is created and do not move on by
   * themselves.
   */
  protected readonly receiving = signal(daysUntil(dayjs().add(7, 'day')));
  protected readonly validity = signal(daysUntil(dayjs().add(1, 'year')));

  /**
   * Passed to the code field uncalled, so that it judges the form as it is when asked. The start
   * and end it compares are those of the receiving period.
   */
  protected readonly wrong = () =>
    wrongSnapUp({
      title: this.title(),
      serviceSubjectId: this.subject()?.serviceSubjectId,
      type: this.type(),
      value: this.value(),
      quantity: this.quantity(),
      people: this.people(),
      ...this.receiving(),
    });

  /**
   * The first truthy part wins: a message about the form, then the one about the code, and only
   * then the request. This relies on wrong() giving '' for a correct form; with a code present the
   * middle part is false and falls through.
   */
  protected readonly create = command(
    () =>
      this.wrong() ||
      (!this.code() && '请输入验证码') || {
        ...this.creation,
        // The signals are read when send runs. The assertions on subject and type rest on wrong()
        // above, which has refused a form without them. People goes out as a number and quantity
        // as text; targetUserType 1 is what the detail page shows as '仅限新用户'.
        send: () =>
          this.client.createCouponCard({
            title: this.title(),
            ...this.subject()!,
            serviceType: [{ category: this.type()!.value }],
            captcha: this.code(),
            couponStartTime: this.validity().startTime,
            couponEndTime: this.validity().endTime,
            activityStartTime: this.receiving().startTime,
            activityEndTime: this.receiving().endTime,
            totalAmount: Number(this.people()),
            quantity: this.quantity(),
            targetUserType: this.isForNew() ? 1 : 0,
            value: sentPrice(this.value()),
            useEntry: this.useEntry().id,
            activityType: 3,
          }),
        said: () => '抢券活动创建成功',
        // An answer without a body passes undefined on instead of throwing.
        done: data => this.show('snapup-coupon-detail', data?.couponCardId),
      },
  );

  /**
   * Works on the typed text, where anything that is no number counts as 0: one step up from ''
   * gives '1'.
   */
  protected step(by: number) {
    const quantity = Number(this.quantity()) || 0;
    // Going down needs more than 1, so a step of -1 turns '2' into '1' and leaves '1' alone. Going
    // up has no limit here.
    if (by > 0 || quantity > 1) this.quantity.set(String(quantity + by));
  }
}
