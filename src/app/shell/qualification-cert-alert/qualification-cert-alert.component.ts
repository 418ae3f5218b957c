import { Component, effect, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { CertificationService } from '@api/certification.service';
import { type AppEvents, EventsBusService } from '@core/events-bus.service';
import { StorageService } from '@core/storage.service';
import { UserInfoService } from '@core/user-info.service';
import { NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { NoticeCardComponent } from '@ui/popups/notice-card.component';
import { endsWithHome } from '../ends-with-home';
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
  private readonly router = inject(Router);

  protected readonly shown = signal(false);
  protected readonly step = signal(1);
  /** The operator's state when the notice was last asked for. */
  protected readonly state = signal({ registerType: NOTHING, authStatus: 0, idAuthType: 0 });

  /** A company's certification begins where the personal one is gone. */
  private readonly startAnew = command(() => ({
    send: () => this.certification.resetIdAuth(),
    changed: () => this.userInfo.userInfoData(),
    done: () => this.openEnterprise(0),
  }));

  constructor() {
    inject(EventsBusService).$on('checkQualificationCert', check => this.check(check));
    endsWithHome(() => this.shown.set(false));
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
    const { registerType, authStatus, idAuthType } = this.state();
    this.close();
    if (registerType !== LICENCE) this.nav.navigateForward('/my/qualification-cert-personal');
    else if (idAuthType === PERSONAL && authStatus !== NOT_CERTIFIED) this.startAnew();
    else this.openEnterprise(authStatus === REFUSED ? 0 : authStatus);
  }

  private openEnterprise(stepIndex: number) {
    this.nav.navigateForward('/my/enterprise-authentication', { queryParams: { stepIndex } });
  }

  private check({ placement, callback }: Check) {
    if (this.shown()) return;
    // Home asks when its advertisement is over: the operator may have gone on by then.
    const isHere = this.router.url.split('?')[0].endsWith(`/${placement}`);
    const operator = isHere ? this.userInfo.getUserInfo() : undefined;
    const { registerType = NOTHING, authStatus = 0, idAuthType = 0 } = operator ?? {};
    this.state.set({ registerType, authStatus, idAuthType });
    if (operator && registerType !== NOTHING && countShowing(this.storage, placement, operator)) {
      this.step.set(1);
      this.shown.set(true);
    }
    callback?.(this.shown());
  }
}
