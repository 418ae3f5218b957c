/*
 * Leads through two steps on one page, with couponId as the switch between them. While it is
 * undefined the terms can be edited and fillMore creates the coupon; once it is set the terms only
 * show, and confirmGrant sends the coupon to the typed numbers. A page opened with an existing id
 * loads the record first and so starts at the second step. The form lives in signals, checked by
 * wrongTerms and wrongGrant before a request goes out, and each complete number is looked up in
 * the background as it is typed.
 */
import { Component, computed, DestroyRef, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type ServiceKey, ServiceTypeKey } from '@api/marketing.constants';
import { MarketingService } from '@api/marketing.service';
import type { Id } from '@api/values';
import { PHONE_REG, sentPrice } from '@core/common-utils';
import { ToastService } from '@core/toast.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { dateText } from '@ui/dates/day-bounds';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PickerService } from '@ui/pickers/picker.service';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';
import dayjs from 'dayjs';
import { tellsList } from '@ui/flow/tells-list';
import { CouponBaseInfoComponent } from '../blocks/coupon-base-info.component';
import { GrantAmountComponent } from '../blocks/grant-amount.component';
import { GrantUsersComponent } from '../blocks/grant-users.component';
import { UseConditionComponent } from '../blocks/use-condition.component';
import { serviceNames } from '../service-names';
import { wrongGrant, wrongTerms } from './coupon-form';

/**
 * Counts rows, not filled-in numbers: a blank row takes up a place too.
 */
const MOST_PHONES = 5;

interface PhoneRow {
  value: string;
  /** The platform knows this very number. */
  isCustomer: boolean;
}
/**
 * Each call makes a fresh object, because check recognises a row by identity and not by its
 * number. A row starts as no customer, so wrongGrant refuses a number whose lookup has not yet
 * answered.
 */
const newRow = (value = ''): PhoneRow => ({ value, isCustomer: false });

/** Makes a coupon, then sends it to a few customers. One that was made before and not sent goes on with the second step. */
@Component({
  selector: 'app-grantcoupon',
  imports: [
    CouponBaseInfoComponent,
    GrantAmountComponent,
    GrantUsersComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    SmsCodeComponent,
    UseConditionComponent,
  ],
  template: `
    <app-nav-header title="发放优惠券" />
    <ion-content>
      <main class="page">
        @if (!isNew() && !coupon.value()) {
          <app-load-state [of]="coupon" />
        } @else {
          <app-baseinfo
            [activityName]="activityName()"
            [showMore]="showMore()"
            (changeFn)="activityName.set($event)"
          />
          <app-usecondition
            [from]="showMore() ? 'detail' : ''"
            [storeAmount]="serviceSubjects().length"
            [serviceTypeName]="serviceTypeName()"
            [couponDetail]="terms()"
            (selectStore)="selectStore()"
            (timeChange)="
              $event.type === 'startTime' ? startTime.set($event.value) : endTime.set($event.value)
            "
          />
          @if (showMore()) {
            <app-grantusers
              [list]="phones()"
              (addPhoneFn)="addPhoneFn()"
              (deletePhoneFn)="deletePhoneFn($event)"
              (changeFn)="phoneListChange($event.index, $event.value)"
            />
            <app-grantamount
              [grantCost]="grantCost()"
              (changeFn)="
                $event.type === 'grantCost' ? grantCost.set($event.value) : grantAmount.set($event.value)
              "
            />
            <section class="card">
              <header class="section-title"><h2>其他</h2></header>
              <label class="row">
                <span>短信验证码</span>
                <app-sms-code sentText="" [(code)]="captcha" [send]="sendCode" />
              </label>
              <label class="row note">
                <span>备注</span>
                <textarea
                  #note
                  rows="4"
                  maxlength="100"
                  placeholder="最多100字，可不填"
                  [value]="remark()"
                  (input)="remark.set(note.value)"
                ></textarea>
              </label>
            </section>
            <app-norvubutton buttonText="确认发券" (clickFn)="confirmGrant()" />
          } @else {
            <app-norvubutton buttonText="填写更多" (clickFn)="fillMore()" />
          }
        }
      </main>
    </ion-content>
  `,
  styles: `
    .note {
      align-items: start;
    }
    textarea {
      flex: 1;
      min-inline-size: 0;
      border: 0;
      outline: 0;
      background: none;
      font: inherit;
      resize: none;
    }
  `,
})
export class GrantcouponPage implements OnInit {
  private readonly client = inject(MarketingService);
  private readonly operator = inject(UserInfoService);
  /**
   * Spread into both commands below; the coupon list page listens for this same key and loads
   * again.
   */
  private readonly news = tellsList('boxCouponListRefresh');
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly pickers = inject(PickerService);
  private readonly destroyRef = inject(DestroyRef);

  /** "default" begins a new coupon. */
  readonly id = input('default');
  /** What a new coupon pays for: service keys joined by commas. */
  readonly serviceType = input('');

  /**
   * Tells a new coupon, which has no record to load, from one that must be loaded before the form
   * is drawn.
   */
  protected readonly isNew = computed(() => this.id() === 'default');
  protected readonly coupon = latest((query: { id: string }) => this.client.couponDetail(query));
  /** Known by its address, whatever its record says. */
  private readonly couponId = linkedSignal<Id | undefined>(() => this.coupon.value() && this.id());
  /**
   * Turns true when a record has loaded or when fillMore stores the id of the new coupon. From
   * then on the terms are read-only and the second form is drawn.
   */
  protected readonly showMore = computed(() => this.couponId() !== undefined);

  // The first step
  private readonly serviceTypes = computed(
    () =>
      this.coupon.value()?.serviceType ??
      (this.serviceType() ?? '')
        .split(',')
        .filter((key): key is ServiceKey => Object.hasOwn(ServiceTypeKey, key))
        .map(key => ServiceTypeKey[key] as number),
  );
  /**
   * The numbers of a loaded coupon take precedence over the serviceType input. Of the keys in that
   * input, those which ServiceTypeKey does not own are dropped.
   */
  protected readonly serviceTypeName = computed(() => serviceNames(this.serviceTypes()));
  /**
   * A linked signal can be edited by the form, yet starts afresh from the record whenever another
   * one is loaded. The places and both dates work the same way.
   */
  protected readonly activityName = linkedSignal(() => this.coupon.value()?.activityName ?? '');
  protected readonly serviceSubjects = linkedSignal<Id[]>(() => this.coupon.value()?.serviceSubjects ?? []);
  protected readonly startTime = linkedSignal(
    () => this.coupon.value()?.activityStartTime ?? dateText(dayjs()),
  );
  /**
   * With no record, a page opened on 2026-05-20 proposes 2026-05-20 to 2027-05-20.
   */
  protected readonly endTime = linkedSignal(
    () => this.coupon.value()?.activityEndTime ?? dateText(dayjs().add(1, 'year')),
  );
  /**
   * Closes the loop with the terms block: a picked day is set on startTime or endTime and returns
   * to the block through here. The service is text in this object, while createCoupon sends the
   * numbers.
   */
  protected readonly terms = computed(() => ({
    serviceSubjects: this.serviceSubjects(),
    serviceType: this.serviceTypeName(),
    activityStartTime: this.startTime(),
    activityEndTime: this.endTime(),
  }));

  // The second
  protected readonly phones = signal([newRow()]);
  /**
   * Kept as typed text, since wrongGrant tests the form of the input, such as a leading zero in
   * "05", which a number would lose.
   */
  protected readonly grantAmount = signal('');
  protected readonly grantCost = signal('');
  protected readonly captcha = signal('');
  protected readonly remark = signal('');
  private readonly ownMobile = () => this.operator.getUserInfo()?.mobile ?? '';
  /**
   * The code is requested for the operator's own mobile and not for a customer's. confirmGrant
   * sends that same number as managerMobile along with the code.
   */
  protected readonly sendCode = () => this.client.getSmsCode({ mobile: this.ownMobile() }, { quiet: true });

  /**
   * The callback yields either a message or the action to run. An empty message is falsy, so ||
   * goes on to the action only when the terms are in order.
   */
  protected readonly fillMore = command(
    () =>
      wrongTerms({
        activityName: this.activityName(),
        serviceSubjects: this.serviceSubjects(),
        startTime: this.startTime(),
        endTime: this.endTime(),
      }) || {
        busy: '正在创建优惠券',
        send: () =>
          this.client.createCoupon({
            activityName: this.activityName(),
            activityType: 1,
            activityStatus: 1,
            serviceSubjects: this.serviceSubjects(),
            serviceType: this.serviceTypes(),
            activityStartTime: this.startTime(),
            activityEndTime: this.endTime(),
          }),
        ...this.news,
        // Without a record in the answer nothing is set, and the page stays at the first step.
        // Otherwise the dates are taken over from the created record, so the read-only terms show
        // what it holds.
        done: created => {
          if (!created) return;
          this.startTime.set(created.activityStartTime);
          this.endTime.set(created.activityEndTime);
          // The id input is still "default" here, so the new id has to be set by hand. This is
          // what opens the second step, without any navigation.
          this.couponId.set(created.id);
        },
      },
  );

  /**
   * Same contract as fillMore: a returned text stops the sending, an object describes it.
   */
  protected readonly confirmGrant = command(() => {
    const wrong = wrongGrant({
      phones: this.phones(),
      grantAmount: this.grantAmount(),
      grantCost: this.grantCost(),
      captcha: this.captcha(),
    });
    if (wrong) return wrong;

    return {
      busy: '正在发券',
      // The id is certain to be set, because the button for this command is drawn only while
      // showMore holds. Blank rows are left out of userMobiles: "13512345678" and "" become a list
      // of one.
      send: () =>
        this.client.sendCoupon({
          couponId: this.couponId()!,
          value: sentPrice(this.grantCost()),
          totalAmount: this.grantAmount(),
          description: this.remark(),
          captcha: this.captcha(),
          userMobiles: this.phones().flatMap(({ value }) => value || []),
          managerMobile: this.ownMobile(),
        }),
      ...this.news,
      said: () => '优惠券发送成功！',
      done: () => this.nav.navigateBack('/coupon-by-phone'),
    };
  });

  ngOnInit() {
    if (!this.isNew()) void this.coupon.load({ id: this.id() });
  }

  /**
   * In the second step the places can only be looked at. In the first, a pick that yields nothing
   * keeps the earlier choice, while a real one replaces the whole list with the ids of the chosen
   * places.
   */
  protected async selectStore() {
    if (this.showMore()) return void this.pickers.showServiceSubjects(this.serviceSubjects());
    const chosen = await this.pickers.pickServiceSubject(this.serviceSubjects());
    if (chosen) this.serviceSubjects.set(chosen.map(({ serviceSubjectId }) => serviceSubjectId));
  }

  /**
   * With four rows a fifth is added; with five the operator gets a toast and the list stays as it
   * is.
   */
  protected addPhoneFn() {
    if (this.phones().length >= MOST_PHONES) return void this.toast.showToast('最多只能发5个手机号');
    this.phones.update(phones => [...phones, newRow()]);
  }

  protected deletePhoneFn(index: number) {
    // Copying the array gives the signal a new reference to notice, while the remaining rows keep
    // their identity, so lookups still running for them can land.
    this.phones.update(phones => phones.toSpliced(index, 1));
  }

  /** Another number is another customer: it gets a row of its own, which no late answer about the one before can reach. */
  protected phoneListChange(index: number, value: string) {
    const row = newRow(value);
    this.phones.update(phones => phones.with(index, row));
    // An incomplete number such as "135" asks nothing and keeps isCustomer false.
    if (PHONE_REG.test(value)) this.check(row);
  }

  /**
   * Asks whether the number belongs to a customer and records the answer on the row. The
   * DestroyRef is passed on because this runs outside an injection context, where
   * takeUntilDestroyed could not find one itself.
   */
  private check(row: PhoneRow) {
    this.client
      .isCustomer({ mobile: row.value })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: ({ code, data }) => {
          // A row that was retyped or deleted meanwhile is no longer in the list, so its answer is
          // dropped without a toast.
          if (code !== 0 || !this.phones().includes(row)) return;
          // Changes the row in place, which does not notify the phones signal; confirmGrant reads
          // the flag when it runs. After a failed request or a code other than 0 the flag stays
          // false, and the number is refused there.
          row.isCustomer = !!data?.isCustomer;
          if (!row.isCustomer) this.toast.showToast('该手机号未注册');
        },
        // The request layer has told the operator.
        error: () => undefined,
      });
  }
}
