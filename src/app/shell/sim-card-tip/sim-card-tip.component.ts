/*
 * Shows a notice card as long as the notice signal holds something. The events bus fills the
 * signal, and both the button on the card and the callback given to endsWithHome empty it, which
 * takes the card away.
 */
import { Component, inject, signal } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { NoticeCardComponent } from '@ui/popups/notice-card.component';
import { endsWithHome } from '../ends-with-home';

/** Tells of SIM cards whose fees are due. */
@Component({
  selector: 'app-sim-card-tip',
  imports: [DataBuriedPointDirective, NoticeCardComponent],
  template: `
    @if (notice(); as notice) {
      <app-notice-card title="欠费通知">
        <p>{{ notice.content }}</p>
        <button
          type="button"
          class="btn"
          appDataBuriedPoint="首页-sim卡缴费通知-我知道了"
          (click)="this.notice.set(undefined)"
        >
          我知道了
        </button>
      </app-notice-card>
    }
  `,
})
export class SimCardTipComponent {
  protected readonly notice = signal<{ content: string } | undefined>(undefined);

  constructor() {
    // inject works only while the component is being built, so the subscription is made here. A
    // later event replaces a notice that still stands.
    inject(EventsBusService).$on('showFullSimTip', notice => this.notice.set(notice));
    endsWithHome(() => this.notice.set(undefined));
  }
}
