/*
 * Lets an operator pick a service subject and a period, type a gift for each price tier of that
 * subject, and create the activity with a verification code. Entering the page loads the tiers,
 * and the gift rows are derived from them, so a newly loaded list discards the amounts typed
 * before. The same form snapshot is checked before a code is asked for and again before creation.
 * Changing the tiers themselves happens on another page, and coming back loads them afresh.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import type { Id } from '@api/values';
import { toFen } from '@core/common-utils';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { MarketTimePicketComponent } from '@ui/dates/market-time-picket.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { IconComponent } from '@ui/icons/icon.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import { ActivityHeaderComponent } from '../activity/activity-header.component';
import { creation, showCreated } from '../activity/create-activity';
import { firstMonth } from '../activity/first-month';
import { OperatorCodeComponent } from '../activity/operator-code.component';
import { RemarkRowComponent } from '../activity/remark-row.component';
import { wrongRechargeGift } from './recharge-gift-form';

/** Tickets on top for customers who buy some: a gift for each amount on offer at one service subject. */
@Component({
  selector: 'app-coupon-delivery',
  imports: [
    ActivityHeaderComponent,
    AmountDirective,
    IconComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    MarketTimePicketComponent,
    NorvubuttonComponent,
    OperatorCodeComponent,
    RemarkRowComponent,
    SubjectRowComponent,
    YuanPipe,
  ],
  template: `
    <app-activity-header kind="rechargeGift" />
    <ion-content>
      <main class="page">
        <section class="card">
          <app-subject-row label="活动范围" [(subject)]="subject" />
          <app-info-row label="活动有效期">
            <app-market-time-picket [(timeRange)]="period" />
          </app-info-row>
        </section>

        @if (subject()) {
          <app-load-state [of]="tiers" emptyText="暂无购票档位" />
        }
        @if (gifts().length) {
          <section class="card">
            <header class="section-title"><h2>活动配置</h2></header>
            @for (gift of gifts(); track gift) {
              <label class="row">
                <span>购票：{{ gift.tier.price | yuan }}元</span>
                <span>赠送票</span>
                <input
                  placeholder="不填则不送"
                  [appAmount]="gift.yuan"
                  (appAmountChange)="gift.yuan = $event"
                />
              </label>
            }
            <button type="button" class="link is-wide" (click)="goBill()">
              档位金额不满足需求？立即去修改<app-icon class="icon is-minor" name="chevronForward" />
            </button>
          </section>
        }
        <!-- Only hidden: the seconds until another code can be sent go on while other tiers come. -->
        <section class="card" [hidden]="!gifts().length">
          <app-remark-row [(remarks)]="remarks" />
          <app-operator-code [(code)]="code" [wrong]="wrong" />
        </section>
        @if (gifts().length) {
          <app-norvubutton buttonText="创建活动" (clickFn)="create()" />
        }
      </main>
    </ion-content>
  `,
  styles: `
    .row > input {
      flex: 0 1 7.5em;
      text-align: end;
    }
  `,
})
export class CouponDeliveryPage {
  private readonly client = inject(MarketingService);
  private readonly creation = creation();
  private readonly operator = inject(UserInfoService);
  private readonly nav = inject(NavController);
  private readonly show = showCreated();

  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  protected readonly period = signal(firstMonth());
  /**
   * Takes the id as an argument and does not follow the subject signal, so a newly chosen subject
   * brings its tiers only when load is called with its id.
   */
  protected readonly tiers = latest((serviceSubjectId: Id) =>
    this.client.getRechargeItem({ serviceSubjectId }),
  );
  /** What is typed for each tier; tiers that come anew begin empty. */
  protected readonly gifts = linkedSignal(() =>
    ((this.subject() && this.tiers.value()) ?? []).map(tier => ({ tier, yuan: '' })),
  );
  protected readonly remarks = signal('');
  protected readonly code = signal('');
  private readonly subjectId = computed(() => this.subject()?.serviceSubjectId);

  /**
   * Has to stay a plain function. Typing changes gift.yuan in place, which notifies no signal, so
   * a computed would go on giving an old answer. With true, at least one tier must be filled in.
   */
  protected readonly wrong = () => wrongRechargeGift(this.form(), true);

  /**
   * Each early return gives a message instead of a request, so nothing is sent until the code and
   * the form pass.
   */
  protected readonly create = command(() => {
    const [code, serviceSubjectId] = [this.code(), this.subjectId()];
    if (!code) return '验证码不能为空';
    const wrong = wrongRechargeGift(this.form(), false);
    // wrongRechargeGift already refuses a missing subject; testing the id again narrows its type
    // for the request below.
    if (wrong || !serviceSubjectId) return wrong;
    // Put together before send is called, so the request carries the values of this moment even if
    // the operator goes on typing. A tier left empty is sent with giftAmount 0, not left out; a
    // filled one goes through toFen, as the input is in yuan.
    const activity = {
      category: 1 as const,
      mobile: this.operator.getUserInfo()?.mobile ?? '',
      code,
      ...this.period(),
      serviceSubjectId,
      remarks: this.remarks(),
      content: this.gifts().map(({ tier, yuan }) => ({ ...tier, giftAmount: yuan ? toFen(yuan) : 0 })),
    };
    return {
      ...this.creation,
      send: () => this.client.createBillMarket(activity),
      said: () => '活动新建成功',
      // The answer may come without a body; then the id passed on is undefined.
      done: created => this.show('coupon-delivery-details', created?.id),
    };
  });

  /** Back from the choice of a subject, or from the page where its tiers are changed. */
  ionViewWillEnter() {
    const id = this.subjectId();
    // On the first entry no subject is chosen yet, so nothing is asked for.
    if (id) void this.tiers.load(id);
  }

  /**
   * The void parameter lets the template call goBill() without an argument while the command still
   * gets its second one.
   */
  protected readonly goBill = command(async (_: void, given) => {
    // Waits for the current tiers, so the prices handed over are those of the loaded list, not of
    // the typed gifts.
    const amount = (await given(this.tiers.current())).map(({ price }) => price);
    // A list as a query parameter is repeated in the URL, once for each price, next to the fields
    // of the subject.
    this.nav.navigateForward('/ticket-home/recharge-gear', { queryParams: { ...this.subject(), amount } });
    return undefined;
  });

  /**
   * Amounts stay as typed, empty ones included; wrongRechargeGift drops the empty ones before it
   * checks the rest.
   */
  private form() {
    return {
      serviceSubjectId: this.subjectId(),
      ...this.period(),
      amounts: this.gifts().map(({ yuan }) => yuan),
    };
  }
}
