/*
 * Gathers the details of a payout account and binds it, or changes the bound one. The inputs
 * decide whose account it is; from them and the operator's certification follow the fixed name,
 * which fields are sent and the closing message. The signals hold what is typed, card() turns them
 * into one request, and bind checks that request before sending it. Afterwards the result page
 * shows how the card stands.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { BankCardRequest } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { AgreementTickComponent } from '@ui/buttons/agreement-tick.component';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { command } from '@ui/flow/command';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { RedNoticeComponent } from '@ui/notices/red-notice.component';
import { CityPickerService, type Place } from '@ui/region/city-picker.service';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';
import { ownerOnly } from './owner-only';
import { wrongCard } from './wrong-card';

const PRIVATE = 0;
const COMPANY = 1;

/** The account that income is transferred to: the operator's own, or that of somebody else. */
@Component({
  selector: 'app-bind-bank-card',
  imports: [
    AgreementTickComponent,
    EmptyDataComponent,
    InfoRowComponent,
    IonContent,
    NavHeaderComponent,
    NorvubuttonComponent,
    RedNoticeComponent,
    SmsCodeComponent,
    StoreRowComponent,
  ],
  templateUrl: './bind-bank-card.page.html',
})
export class BindBankCardPage {
  private readonly client = inject(UserInfoApiService);
  private readonly userInfo = inject(UserInfoService);
  private readonly cities = inject(CityPickerService);
  private readonly nav = inject(NavController);

  /** 0 a private account, 2 a corporate one. */
  readonly type = input('');
  /** "true" for the operator's own private account. */
  readonly isOwner = input('');
  /** "1" changes the card that is bound. */
  readonly isEdit = input('');

  protected readonly mayBind = ownerOnly();
  /**
   * The type is text, so it is converted before comparing: '0' gives 0 and is private, '2' is not.
   */
  protected readonly isPrivate = computed(() => Number(this.type()) === PRIVATE);
  /**
   * Both conditions are needed: isOwner 'true' with type '2' is not an own private account.
   */
  private readonly isOwn = computed(() => this.isPrivate() && this.isOwner() === 'true');
  private readonly isCompany = computed(() => this.userInfo.getUserInfo()?.idAuthType === COMPANY);
  /** The name of the certified person or company; nothing when the account is somebody else's. */
  protected readonly ownName = computed(() =>
    this.isOwn() || (!this.isPrivate() && this.isCompany())
      ? (this.userInfo.getUserInfo()?.username ?? '')
      : undefined,
  );

  protected readonly realName = signal('');
  protected readonly number = signal('');
  protected readonly mobile = signal('');
  protected readonly idNumber = signal('');
  protected readonly place = signal<Place | undefined>(undefined);
  /**
   * Runs the names of the chosen regions together without a separator; undefined until a place is
   * chosen.
   */
  protected readonly placeName = computed(() =>
    this.place()
      ?.map(region => region?.name)
      .join(''),
  );
  protected readonly bank = signal('');
  protected readonly code = signal('');
  protected readonly agreed = signal(false);
  protected readonly agreement = settings.bankCardAgreement;

  /**
   * The request is built anew at each press, so it holds the fields as they are then. If wrongCard
   * returns anything truthy, that takes the place of the steps below and nothing is sent.
   */
  protected readonly bind = command(() => {
    const card = this.card();
    // Picks the closing words only: an own account, or any account of a certified company, is
    // reported as bound, the rest as an application handed in. The request is the same either way.
    const isAtOnce = this.isOwn() || this.isCompany();
    return (
      wrongCard(card, this.agreed()) || {
        send: () => (this.isEdit() === '1' ? this.client.updateCard(card) : this.client.bindBankCard(card)),
        said: () => (isAtOnce ? '银行卡绑定成功' : '银行卡绑定申请提交成功'),
        done: () => this.nav.navigateForward('/my/bank-result'),
      }
    );
  });

  /**
   * The code goes to the mobile number in the operator's user information, not to the one typed in
   * the form for the card. Without such a number no request is made.
   */
  protected readonly sendCode = () => {
    const mobile = this.userInfo.getUserInfo()?.mobile;
    return mobile ? this.client.getSmsCode({ mobile }) : undefined;
  };

  /**
   * The place is set only after the picker has answered. Nothing is sent to the platform here, so
   * the command ends without steps.
   */
  protected readonly choosePlace = command(async (_, given) => {
    this.place.set(await given(this.cities.citySelect()));
    return undefined;
  });

  /**
   * Fields that do not fit the kind of account go out empty, even if something was typed before.
   * For type '0' with isOwner 'false' the typed name, mobile and ID number are sent; with 'true'
   * the certified name replaces the typed one and the ID number stays empty; for type '2' both
   * mobile and ID number are empty.
   */
  private card(): BankCardRequest {
    // Without a chosen place both parts are undefined, and the request carries empty names instead
    // of failing here.
    const [province, city] = this.place() ?? [];
    return {
      card_type: this.isPrivate() ? '0' : '2',
      isOwner: this.isOwn(),
      real_name: this.ownName() ?? this.realName(),
      bank_card: this.number(),
      bank_name: this.bank(),
      card_province: province?.name ?? '',
      card_city: city?.name ?? '',
      bankcard_mobile: this.isPrivate() ? this.mobile() : '',
      bankcard_id_no: this.isPrivate() && !this.isOwn() ? this.idNumber() : '',
      code: this.code(),
    };
  }
}
