/*
 * Creates a promotion in two steps held by one page: the form says which devices and days, then
 * isPricing switches to the prices of their programs. Going on checks the form and asks what the
 * chosen devices offer; the answer seeds an editable list of programs and tells how many devices
 * there are. Saving checks form and prices together and sends them as one request. Derived signals
 * hang on the form and the answer, so form changes go through change and a new answer starts the
 * prices afresh.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import type { PromotionProgram } from '@api/marketing.records';
import { MarketingService, promotionKind } from '@api/marketing.service';
import type { Id } from '@api/values';
import { sentPrice } from '@core/common-utils';
import { ToastService } from '@core/toast.service';
import { UNKNOWN } from '@devices/figures';
import { AlertController, IonContent, IonFooter } from '@ionic/angular';
import { QUIET_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { DateFieldComponent } from '@ui/dates/date-field.component';
import { dateText } from '@ui/dates/day-bounds';
import { TimePickerComponent } from '@ui/dates/time-picker.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command, confirmed } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { PickerService } from '@ui/pickers/picker.service';
import { backCloses } from '@ui/popups/back-closes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import dayjs from 'dayjs';
import { ActivityHeaderComponent } from '../activity/activity-header.component';
import { creation } from '../activity/create-activity';
import { OperatorCodeComponent } from '../activity/operator-code.component';
import { RemarkRowComponent } from '../activity/remark-row.component';
import { promotionDays, WEEKDAYS } from './promotion-days';
import { PromotionDaysComponent } from './promotion-days.component';
import { ProgramPricesComponent } from './program-prices.component';
import { LIQUIDS, promotedKinds, type PromotedKind } from './promoted-kinds';
import { type PromotionForm, wrongPrices, wrongPromotion } from './promotion-form';

/** Makes the programs of one type of device cheaper for some days: first which devices, then the prices. */
@Component({
  selector: 'app-free-time-promotion',
  imports: [
    ActivityHeaderComponent,
    DateFieldComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    LoadStateComponent,
    NorvubuttonComponent,
    OperatorCodeComponent,
    ProgramPricesComponent,
    PromotionDaysComponent,
    RemarkRowComponent,
    StoreRowComponent,
    TimePickerComponent,
    ToggleComponent,
  ],
  templateUrl: './free-time-promotion.page.html',
  styles: `
    .span {
      display: flex;
      align-items: center;
      gap: var(--s4);
    }
    .group {
      display: grid;
      gap: var(--s8);
      padding-block: var(--s12);
    }
    .group > p {
      color: var(--ink-2);
    }
    .bar {
      display: flex;
    }
  `,
})
export class FreeTimePromotionPage {
  private readonly client = inject(MarketingService);
  private readonly creation = creation();
  private readonly pickers = inject(PickerService);
  private readonly alerts = inject(AlertController);
  private readonly toast = inject(ToastService);
  private readonly leave = leavePage();

  protected readonly kinds = promotedKinds;
  protected readonly weekdays = WEEKDAYS;
  protected readonly quiet = QUIET_BUTTON;
  protected readonly today = dateText(dayjs());
  protected readonly isPricing = signal(false);
  /**
   * Empty strings and empty lists stand for what hasn't been chosen yet. The whole object is sent
   * on saving, so a field added here goes to the service too.
   */
  protected readonly form = signal<PromotionForm>({
    name: '闲时促销',
    storeIds: [],
    promotionStartTime: '',
    promotionEndTime: '',
    promotionPeriodFrom: '',
    promotionPeriodTo: '',
    promotionDays: '',
    category: '',
    deviceTypeId: '',
    isPeriodOpen: 0,
    captcha: '',
    remark: '',
  });
  /**
   * Undefined until a category is chosen, and typeName with it.
   */
  protected readonly kind = computed(() =>
    promotedKinds.find(({ category }) => category === this.form().category),
  );
  /**
   * Ids are compared strictly, and their types differ by kind: washers use the number 1,
   * appliances the text '1'. The form has to keep the id just as promotedKinds lists it.
   */
  protected readonly typeName = computed(
    () => this.kind()?.types.find(({ id }) => id === this.form().deviceTypeId)?.name,
  );
  /** While the period can't be, the days of before stand. */
  protected readonly days = linkedSignal<PromotionForm, ReturnType<typeof promotionDays> & object>({
    source: this.form,
    // Runs on each change of the form. A null or undefined result keeps the list computed before,
    // and the first time, with nothing before, the list is empty.
    computation: (form, before) => promotionDays(form) ?? before?.value ?? [],
  });

  /** What the chosen devices can do. Each question takes the answer before off the screen, and with it the typed prices. */
  protected readonly offer = latest(
    ({ category, ...query }: { category: string; storeIds: Id[]; deviceTypeId: Id }) =>
      this.client.getActivityPriceAndDeviceInfo(query, promotionKind(category)),
  );
  /**
   * Undefined in each state but ready, so an answer that is being replaced or has failed can't
   * feed the prices or the device count.
   */
  protected readonly answer = computed(() =>
    this.offer.state() === 'ready' ? this.offer.value() : undefined,
  );
  /**
   * Writable, yet bound to the answer: edits last until the answer changes, then the list is built
   * anew. Each program starts with its promotion on and no price typed; while there is no answer
   * the list is empty.
   */
  protected readonly programs = linkedSignal(() =>
    (this.answer()?.programs ?? []).map((program): PromotionProgram => ({
      ...program,
      promotionPrice: '',
      isPromotionOpen: 1,
    })),
  );
  /** The liquid whose prices are shown. */
  protected readonly liquid = signal(LIQUIDS[0]);
  protected readonly unknown = UNKNOWN;
  /**
   * Without an answer the count is 0 as well, the same as when no devices were found.
   */
  private readonly deviceCount = computed(() => this.answer()?.deviceCount ?? 0);

  /**
   * The first complaint wins, so a fault in the form is told before one in the prices. An empty
   * result means both checks passed.
   */
  private readonly wrong = () =>
    wrongPromotion(this.form()) || wrongPrices(this.form(), this.programs(), this.days());

  /** Where there are no such devices yet, the operator is asked whether the promotion is meant. */
  protected readonly wrongBeforeCode = async () => {
    // There are three outcomes: a message when something is wrong, an empty string when the
    // operator agrees to go on with 0 devices, and undefined when they decline. With at least one
    // device no question is asked.
    const wrong = this.wrong();
    if (wrong || this.deviceCount() > 0) return wrong;
    const question = { header: '温馨提示', message: '设备数为0，是否继续创建', confirm: '确定' };
    return (await confirmed(this.alerts, question)) ? '' : undefined;
  };

  /**
   * Gives either a text with the complaint or the request. The code is looked at last: when it is
   * filled in, the middle part is false and the object follows.
   */
  protected readonly save = command(
    () =>
      this.wrong() ||
      (!this.form().captcha && '请输入验证码') || {
        ...this.creation,
        // The typed programs are copied and both prices pass through sentPrice on the way out, so
        // the list on screen keeps its own values if sending fails.
        send: () =>
          this.client.setPromotionActivity(
            {
              ...this.form(),
              promotionPriceList: this.programs().map(program => ({
                ...program,
                price: sentPrice(program.price),
                promotionPrice: sentPrice(program.promotionPrice),
              })),
              deviceCount: this.deviceCount(),
            },
            promotionKind(this.form().category),
          ),
        said: () => '营销活动创建成功',
        done: () => this.leave(),
      },
  );

  /**
   * The callback only leaves the price step; the form is untouched, so the operator finds the
   * first step as it was filled in.
   */
  constructor() {
    backCloses(this.isPricing, () => this.isPricing.set(false));
  }

  /**
   * Makes a new object, because a signal set to the same object doesn't notify and the days, the
   * kind and the checks would go stale. Fields not named in the change are kept.
   */
  protected change(change: Partial<PromotionForm>) {
    this.form.update(form => ({ ...form, ...change }));
  }

  protected async chooseStores() {
    const stores = await this.pickers.pickStores({ mode: 'multiple', chosen: this.form().storeIds });
    // No result leaves the stores as they were. An empty list is still a result and clears them.
    if (!stores) return;
    this.change({ storeIds: stores.map(({ storeId }) => storeId) });
    // The programs and the device count depend on the stores, so in the price step they are asked
    // for again. In the first step that waits for next.
    if (this.isPricing()) this.load();
  }

  /**
   * Type ids repeat between kinds: 1 exists both in category 1 and in category 7. A kept id could
   * therefore silently name a device of the new kind.
   */
  protected chooseKind({ category }: PromotedKind) {
    this.change({ category, deviceTypeId: '' });
  }

  protected toggleDay(day: number) {
    const chosen = this.form().promotionDays;
    // A digit is on if it was chosen or is the one tapped, but not both. From '13', tapping 2
    // gives '123', and tapping 2 again gives '13'. Walking through WEEKDAYS keeps the digits
    // ascending, whatever the order of taps.
    const isOn = (digit: number) => chosen.includes(String(digit)) !== (digit === day);
    this.change({
      promotionDays: WEEKDAYS.map((_, digit) => digit)
        .filter(isOn)
        .join(''),
    });
  }

  /**
   * Checks the form alone, since prices are typed only in the next step. Each pass asks for the
   * offer again, also after going back, so it matches the form as it is now.
   */
  protected next() {
    const wrong = wrongPromotion(this.form());
    if (wrong) return void this.toast.showToast(wrong);
    this.load();
    this.isPricing.set(true);
  }

  private load() {
    const { category, storeIds, deviceTypeId } = this.form();
    void this.offer.load({ category, storeIds, deviceTypeId });
  }
}
