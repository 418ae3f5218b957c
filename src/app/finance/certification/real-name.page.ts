/*
 * Loads the certification record on each entry and offers the kinds of certification as cards. A
 * tap picks the next page from the kind and the status: the result page, the declaration, or the
 * flow at the step reached. The record thus decides both which cards appear and where they lead.
 */
import { Component, computed, inject } from '@angular/core';
import type { CertificationRecord } from '@api/certification.records';
import { CertificationService } from '@api/certification.service';
import { IonContent, NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { RedNoticeComponent } from '@ui/notices/red-notice.component';
import { RealNameCardComponent } from '../real-name-card.component';

/**
 * From this status on the review has decided, so the result page takes over.
 */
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
        <app-load-state [of]="record" />
      </main>
    </ion-content>
  `,
})
export class RealNamePage {
  private readonly client = inject(CertificationService);
  private readonly nav = inject(NavController);

  protected readonly record = latest<void, CertificationRecord>(() => this.client.fetchRegisterInfo());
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
  /** Whoever has begun as one kind goes on as that. */
  protected readonly offered = computed(() => {
    const record = this.record.value();
    // Without a record there are no cards. Status 0 offers both kinds; with status 2 and type 1,
    // just the company card remains.
    return this.kinds.filter(({ type }) => record && (record.authStatus === 0 || record.type === type));
  });

  ionViewWillEnter() {
    // Loaded on entry, since the status may have moved on while another page lay on top.
    this.record.load();
  }

  protected open(type: number) {
    // A missing status counts as 0, the beginning.
    const stepIndex = this.record.value()?.authStatus ?? 0;
    if (stepIndex >= REFUSED) return this.nav.navigateForward('/my/certification-result');
    // A person first declares why the business needs no licence.
    if (type === 0 && !stepIndex) return this.nav.navigateForward('/my/qualification-cert-personal');
    // Arrives here with status 1 or 2 for a person, and 0 to 2 for a company. These numbers are
    // the same as the steps of the flow, so the status can be handed on as it is.
    const page = type === 0 ? 'personal-authentication' : 'enterprise-authentication';
    return this.nav.navigateForward(`/my/${page}`, { queryParams: { stepIndex } });
  }
}
