import { Component, computed, effect, inject, input, linkedSignal, signal } from '@angular/core';
import type { CertificatePhoto, EnterpriseIdentity, PersonalIdentity } from '@api/certification.records';
import { CertificationService } from '@api/certification.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { AgreementTickComponent } from '@ui/buttons/agreement-tick.component';
import { QUIET_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { command } from '@ui/flow/command';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AuthNoticeComponent } from '@ui/notices/auth-notice.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { AuthStepperComponent } from './auth-stepper.component';
import { AuthUploadComponent, type PhotoFrame } from './auth-upload.component';

/** A text that the operator types. */
export interface IdentityField {
  key: 'name' | 'idNumber' | 'corpName' | 'corpCode' | 'corpCity';
  label: string;
  maxlength: number;
  placeholder: string;
  /** What is said when it is empty. */
  missing: string;
}

type Form = Partial<Record<IdentityField['key'], string>>;

const DATA = 0;
const AGREEMENT = 1;
const REVIEW = 2;

const EXAMPLES: Record<CertificatePhoto, string> = {
  idNumberPicFront: 'assets/images/idCardFront.png',
  idNumberPicBack: 'assets/images/idCardEnd.png',
  licencePic: 'assets/images/businessLicense.png',
};

/**
 * The certification of a person or a company: data and photos, the agreement, the wait for the review. Its steps are the
 * states that the platform goes through, so that each of them can be opened alone.
 */
@Component({
  selector: 'app-certification-flow',
  imports: [
    AgreementTickComponent,
    AuthNoticeComponent,
    AuthStepperComponent,
    AuthUploadComponent,
    InfoRowComponent,
    IonContent,
    NavHeaderComponent,
    NorvubuttonComponent,
  ],
  templateUrl: './certification-flow.component.html',
  styleUrl: './certification-flow.component.css',
})
export class CertificationFlowComponent {
  private readonly client = inject(CertificationService);
  private readonly userInfo = inject(UserInfoService);
  private readonly nav = inject(NavController);

  readonly title = input.required<string>();
  /** 0 a person, 1 a company. */
  readonly type = input.required<0 | 1>();
  readonly fields = input.required<IdentityField[]>();
  readonly photos = input.required<CertificatePhoto[]>();
  /** The step to begin with, as it stands in the address. */
  readonly stepIndex = input<string>();
  /** "重新申请" opens in place of this page, so that nobody comes back to it. */
  readonly replaced = input(false);

  protected readonly steps = ['填写认证信息', '签订协议', '等待审核', '认证成功'].map((title, no) => ({
    no,
    title,
  }));
  protected readonly step = linkedSignal(() => Number(this.stepIndex()) || DATA);
  protected readonly form = signal<Form>({});
  protected readonly frames = linkedSignal<PhotoFrame[]>(() =>
    this.photos().map(type => ({ type, imgSrc: EXAMPLES[type] })),
  );
  protected readonly agreed = signal(false);
  protected readonly agreement = settings.bankCardAgreement;
  protected readonly quiet = QUIET_BUTTON;
  protected readonly typeName = computed(() => (this.type() === 0 ? '个人认证' : '企业认证'));

  protected readonly submit = command(() => {
    const form = this.form();
    const empty = this.fields().find(({ key }) => !form[key]);
    if (empty) return empty.missing;
    const identity = { type: this.type(), ...form } as PersonalIdentity | EnterpriseIdentity;
    return {
      send: () => this.client.createRegisterIdAuth(identity),
      changed: () => this.userInfo.userInfoData(),
      said: () => '认证信息提交成功',
      done: () => this.step.set(AGREEMENT),
    };
  });

  protected readonly sign = command(() => {
    if (!this.agreed()) return '请勾选同意协议';
    return {
      send: () => this.client.signAgreement(),
      changed: () => this.userInfo.userInfoData(),
      done: () => this.step.set(REVIEW),
    };
  });

  protected readonly startAnew = command(() => ({
    send: () => this.client.resetIdAuth(),
    changed: () => this.userInfo.userInfoData(),
    done: () => this.nav.navigateForward('/my/real-name', { replaceUrl: this.replaced() }),
  }));

  /** Back to the data, as the platform has them. */
  protected readonly back = command(async (_, given) => {
    this.step.set(DATA);
    const record = await given(this.client.fetchRegisterInfo());
    this.form.set(Object.fromEntries(this.fields().map(({ key }) => [key, record[key] ?? ''])));
    this.frames.set(this.photos().map(type => ({ type, imgSrc: record[type] ?? '' })));
    return undefined;
  });

  constructor() {
    // What comes after the review has a page of its own.
    effect(() => {
      if (this.step() > REVIEW)
        void this.nav.navigateForward('/my/certification-result', { replaceUrl: true });
    });
  }

  protected fill(key: IdentityField['key'], text: string) {
    this.form.update(form => ({ ...form, [key]: text }));
  }

  protected replace(frame: PhotoFrame) {
    this.frames.update(frames => frames.map(one => (one.type === frame.type ? frame : one)));
  }

  protected goHome() {
    this.nav.navigateRoot('/index/home');
  }
}
