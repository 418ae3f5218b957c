import { Component, inject, OnDestroy, signal } from '@angular/core';
import { HomeApiService } from '@api/home-api.service';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { LogService } from '@core/log.service';
import { ToastService } from '@core/toast.service';
import { settings } from '@settings';
import { Subscription } from 'rxjs';
import { SquareCheckboxComponent } from '../buttons/square-checkbox.component';
import { NoticeCardComponent } from '../popups/notice-card.component';
import { OverPageDirective } from '../popups/over-page.directive';

/**
 * Makes the operator sign the launcher agreement. Whoever needs it signed waits for `signed()`. "checkLauncherPolicy" does
 * the same with a function, which gets true once he has signed, and hears nothing when that doesn't come about.
 */
@Component({
  selector: 'app-launcher-policy',
  imports: [NoticeCardComponent, OverPageDirective, SquareCheckboxComponent],
  template: `
    @if (shown()) {
      <div appOverPage leavesBack>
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
  private answer: (signed: boolean) => void = () => undefined;
  /** The call under way. Its answer counts only while the page is open and has asked nothing newer. */
  private call?: Subscription;
  private readonly stopListening = inject(EventsBusService).$on('checkLauncherPolicy', answer =>
    this.check(signed => signed && answer?.(true)),
  );

  ngOnDestroy() {
    this.stopListening();
    this.call?.unsubscribe();
    this.answer(false);
  }

  /** Whether he has signed, now or before: false when that can't be found out, or when he leaves. */
  signed() {
    return new Promise<boolean>(resolve => this.check(resolve));
  }

  protected read() {
    void this.browser.createBrowser(settings.launcherAgreement);
  }

  protected sign() {
    if (!this.shown()) return;
    if (!this.agreed()) return void this.toast.showToast('请先阅读并同意《投放器使用协议》');
    this.shown.set(false);
    this.log.franchiseeEvent('点击按钮', { name: '投放器使用说明-下一步' });
    // Unsigned he can't go on: after a failure he signs again.
    this.call = this.api.signLauncherPolicy().subscribe({
      next: ({ code }) => (code === 0 ? this.answer(true) : this.shown.set(true)),
      error: () => this.shown.set(true),
    });
  }

  private check(answer: typeof this.answer) {
    this.answer = answer;
    this.call?.unsubscribe();
    this.call = this.api.getLauncherPolicySignStatus().subscribe({
      next: ({ code, data: signed }) => {
        this.shown.set(code === 0 && signed === false);
        // Nobody waits for an answer that doesn't say whether he has signed.
        if (!this.shown()) answer(code === 0 && !!signed);
      },
      error: () => answer(false),
    });
  }
}
