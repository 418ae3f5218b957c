import { Component, inject, OnDestroy, signal } from '@angular/core';
import { HomeApiService } from '@api/home-api.service';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { LogService } from '@core/log.service';
import type { Reply, ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { settings } from '@settings';
import { firstValueFrom } from 'rxjs';
import { SquareCheckboxComponent } from '../buttons/square-checkbox.component';
import { backCloses } from '../popups/back-closes';
import { NoticeCardComponent } from '../popups/notice-card.component';
import { OverPageDirective } from '../popups/over-page.directive';

/**
 * Makes the operator read and sign the launcher agreement. Who asks by "checkLauncherPolicy" hears of it once it is signed,
 * and nothing otherwise; back then leaves their page. Where somebody waits for `signed`, back closes the agreement alone.
 */
@Component({
  selector: 'app-launcher-policy',
  imports: [NoticeCardComponent, OverPageDirective, SquareCheckboxComponent],
  template: `
    @if (shown()) {
      <div appOverPage>
        <app-notice-card title="投放器使用说明">
          <p>尊敬的商家，为了保证洗衣机的正常运行和您的使用体验，请您务必注意以下事项：</p>
          <p>
            <b> 1.禁止投放非指定的洗衣液</b>
            投放器只能使用品牌指定的洗衣液。如投放其他洗衣液，平台有权终止合作。
          </p>
          <p>
            <b> 2.签署《投放器使用协议》</b>
            使用洗衣机前，请仔细阅读并签署协议，其中写明了双方的权利和义务。
          </p>
          <div class="line">
            <app-square-checkbox [checked]="agreed()" (change)="agreed.set(!$event)" />
            <span (click)="agreed.set(!agreed())"> 我已阅读并同意</span>
            <button type="button" class="link" (click)="read()">《投放器使用协议》</button>
          </div>
          <button type="button" class="btn" (click)="sign()">下一步</button>
        </app-notice-card>
      </div>
    }
  `,
  styles: `
    b {
      display: block;
      color: var(--ink);
    }
    .link {
      margin-inline-start: calc(-1 * var(--s8));
    }
  `,
})
export class LauncherPolicyComponent implements OnDestroy {
  private readonly api = inject(HomeApiService);
  private readonly browser = inject(InAppBrowserService);
  private readonly log = inject(LogService);
  private readonly toast = inject(ToastService);

  protected readonly shown = signal(false);
  protected readonly agreed = signal(false);
  private readonly isAwaited = signal(false);
  private answer: (signed: boolean) => void = () => undefined;
  private readonly stopListening = inject(EventsBusService).$on('checkLauncherPolicy', answer => {
    void this.check().then(signed => signed && answer?.(true));
  });

  constructor() {
    backCloses(
      () => this.shown() && this.isAwaited(),
      () => {
        this.shown.set(false);
        this.answer(false);
      },
    );
  }

  ngOnDestroy() {
    this.stopListening();
  }

  /** Whether the operator has signed, before or now: false also when that can't be found out, has failed, or was left. */
  signed() {
    this.isAwaited.set(true);
    return this.check();
  }

  private async check() {
    const { code, data } = await answerOf(this.api.getLauncherPolicySignStatus());
    if (code !== 0 || data !== false) return code === 0 && data === true;
    this.shown.set(true);
    return new Promise<boolean>(resolve => (this.answer = resolve));
  }

  protected read() {
    void this.browser.createBrowser(settings.launcherAgreement);
  }

  protected async sign() {
    if (!this.agreed()) return void this.toast.showToast('请先阅读并同意《投放器使用协议》');
    this.shown.set(false);
    this.log.franchiseeEvent('点击按钮', { name: '投放器使用说明-下一步' });
    this.answer((await answerOf(this.api.signLauncherPolicy())).code === 0);
  }
}

/** The request layer has told the operator when none came. */
const answerOf = <T>(reply: Reply<T>) => firstValueFrom(reply).catch((): ReplyEnvelope<T> => ({ code: -1 }));
