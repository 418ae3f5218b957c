import { Component, computed, inject } from '@angular/core';
import type { CertificationRecord } from '@api/certification.records';
import { CertificationService } from '@api/certification.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { onChange } from '@ui/flow/on-change';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { RedNoticeComponent } from '@ui/notices/red-notice.component';
import { RealNameCardComponent } from '../real-name-card.component';

const REFUSED = 3;

/** Where a certification begins, as a person or as a company, and where one under way goes on. */
@Component({
  selector: 'app-real-name',
  imports: [
    DataBuriedPointDirective,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    RealNameCardComponent,
    RedNoticeComponent,
  ],
  template: `
    <app-nav-header title="实名认证" />
    <ion-content>
      <main class="page">
        <app-red-notice tipText="认证通过审核后，将不可修改，请谨慎操作" />
        @for (kind of offered(); track kind.type) {
          <app-real-name-card
            [realNameCard]="kind"
            [appDataBuriedPoint]="'实名认证-' + kind.title"
            (click)="open(kind.type)"
          />
        }
        @if (!record.value()) {
          <app-load-state [of]="record" />
        }
      </main>
    </ion-content>
  `,
})
export class RealNamePage {
  private readonly client = inject(CertificationService);
  private readonly userInfo = inject(UserInfoService);
  private readonly nav = inject(NavController);

  protected readonly record = latest<void, CertificationRecord>(() => this.client.fetchRegisterInfo());
  private readonly state = computed(() => Number(this.record.value()?.authStatus));
  private readonly kinds = [
    {
      type: 0,
      title: '个人认证',
      subTitle: '无企业营业执照的个人用户请选择个人认证',
      imgSrc: 'assets/images/real-name-person-card.png',
    },
    {
      type: 1,
      title: '企业认证',
      subTitle: '有企业营业执照的用户请选择企业认证',
      imgSrc: 'assets/images/real-name-company-card.png',
    },
  ];
  /** Whoever has begun goes on as what he began. */
  protected readonly offered = computed(() =>
    this.kinds.filter(({ type }) => this.state() === 0 || Number(this.record.value()?.type) === type),
  );

  constructor() {
    // He may have come back before the platform had answered.
    onChange(
      () => this.userInfo.getUserInfo()?.authStatus,
      () => void this.record.reload(),
    );
  }

  /** Also when he comes back from a step that has changed the state. */
  ionViewWillEnter() {
    this.record.load();
  }

  protected readonly open = command(async (type: number, given) => {
    // What stands there from before may be over.
    if (this.record.state() !== 'ready') await given(this.record.reload());
    if (this.offered().some(kind => kind.type === type)) void this.goOn(type);
    return undefined;
  });

  private goOn(type: number) {
    const stepIndex = this.state();
    if (stepIndex >= REFUSED) return this.nav.navigateForward('/my/certification-result');
    // Before a person is certified, he declares why his business needs no licence.
    if (type === 0 && !stepIndex) return this.nav.navigateForward('/my/qualification-cert-personal');
    const page = type === 0 ? 'personal-authentication' : 'enterprise-authentication';
    return this.nav.navigateForward(`/my/${page}`, { queryParams: { stepIndex } });
  }
}
