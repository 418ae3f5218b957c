import { Component, effect, ElementRef, inject, signal, viewChild } from '@angular/core';
import { ChildrenOutletContexts } from '@angular/router';
import { CertificationService } from '@api/certification.service';
import { type AppEvents, EventsBusService } from '@core/events-bus.service';
import { StorageService } from '@core/storage.service';
import { UserInfoService } from '@core/user-info.service';
import { type IonRouterOutlet, NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { NoticeCardComponent } from '@ui/popups/notice-card.component';
import { countShowing } from './showings';

/** What a business must do: publish its licence, declare that it needs none, or nothing. */
const LICENCE = 1;
const NOTHING = 2;
const PERSONAL = 0;
const NOT_CERTIFIED = 0;
const REFUSED = 3;

type Check = AppEvents['checkQualificationCert'];

/** Asks operators whose business has to be registered to certify it: first in one line, then in detail. */
@Component({
  selector: 'app-qualification-cert-alert',
  imports: [DataBuriedPointDirective, NoticeCardComponent],
  templateUrl: './qualification-cert-alert.component.html',
  styleUrl: './qualification-cert-alert.component.css',
})
export class QualificationCertAlertComponent {
  private readonly userInfo = inject(UserInfoService);
  private readonly storage = inject(StorageService);
  private readonly certification = inject(CertificationService);
  private readonly nav = inject(NavController);

  protected readonly shown = signal(false);
  protected readonly step = signal(1);
  private readonly band = viewChild<ElementRef<HTMLElement>>('band');
  /** The operator's state when the notice was last asked for. */
  protected readonly state = signal({ registerType: NOTHING, authStatus: 0, idAuthType: 0 });

  /** A company's certification begins where the personal one is gone. */
  private readonly startAnew = command(async (_, given) => {
    // He may have applied as a company meanwhile, or need no licence any more: nothing is to be thrown away then.
    await given(this.userInfo.asyncUserInfoData());
    const { authStatus = NOT_CERTIFIED, idAuthType, registerType } = this.userInfo.getUserInfo() ?? {};
    if (idAuthType !== PERSONAL) return void this.openEnterprise(authStatus);
    if (registerType !== LICENCE) return '贵店铺目前无需办理企业认证';
    return {
      busy: '正在删除个人认证',
      send: () => this.certification.resetIdAuth(),
      changed: () => this.userInfo.userInfoData(),
      done: () => this.openEnterprise(NOT_CERTIFIED),
    };
  });

  constructor() {
    const events = inject(EventsBusService);
    events.$on('checkQualificationCert', check => this.check(check));
    events.$on('hideQualificationCertAlert', () => this.shown.set(false));
    // It was asked for with what the phone knew: the review may have passed since.
    events.$on('userInfoRefresh', () => {
      if (this.userInfo.getUserInfo()?.registerType === NOTHING) this.close();
    });
    // The line belongs to its page: what opens there, or over it, covers the line.
    const pages = inject(ChildrenOutletContexts);
    effect(() => {
      const band = this.band()?.nativeElement;
      const outlet = pages.getContext('primary')?.outlet as IonRouterOutlet;
      if (band) outlet.getLastRouteView()?.element.append(band);
    });
    // The foot of the page can be scrolled out from under the band.
    effect(() => document.body.classList.toggle('has-band-at-foot', this.shown() && this.step() === 1));
  }

  protected close() {
    this.shown.set(false);
    this.step.set(1);
  }

  protected openDecision() {
    if (this.state().authStatus === NOT_CERTIFIED) this.certify();
    else this.step.set(3);
  }

  protected certify() {
    const { registerType, authStatus } = this.state();
    this.close();
    if (registerType !== LICENCE) this.nav.navigateForward('/my/qualification-cert-personal');
    else if (this.isPerson()) this.startAnew();
    else this.openEnterprise(authStatus);
  }

  /** Has a personal certification, or one under way, which a company's would replace. */
  private isPerson() {
    const { authStatus, idAuthType } = this.state();
    return idAuthType === PERSONAL && authStatus !== NOT_CERTIFIED;
  }

  private openEnterprise(authStatus: number) {
    const stepIndex = authStatus === REFUSED ? 0 : authStatus;
    this.nav.navigateForward('/my/enterprise-authentication', { queryParams: { stepIndex } });
  }

  private check({ placement, callback }: Check) {
    if (this.shown()) return;
    const operator = this.userInfo.getUserInfo();
    const { registerType = NOTHING, authStatus = 0, idAuthType = 0 } = operator ?? {};
    this.state.set({ registerType, authStatus, idAuthType });
    if (operator && registerType !== NOTHING && countShowing(this.storage, placement, operator)) {
      this.step.set(1);
      this.shown.set(true);
    }
    callback?.(this.shown());
  }
}
