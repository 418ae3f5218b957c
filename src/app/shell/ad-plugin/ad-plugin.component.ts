/*
 * Finds a popup advertisement on request, lays its picture over the page and tells the asker
 * whether it was tapped. The `getPluginAdInfo` event brings a callback, which is kept beside the
 * bid in one `Popup`, so that ending the popup can answer the right asker. `offer` puts it into
 * `popups`, the loaded picture makes it visible through `show`, and a tap, the close button or a
 * failed picture lead to `end`.
 */
import { Component, inject, signal } from '@angular/core';
import { AdInfoService } from '@api/ad-info.service';
import type { AdBid } from '@api/ad.records';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { IconComponent } from '@ui/icons/icon.component';
import { DialogDirective } from '@ui/popups/dialog.directive';
import { endsWithHome } from '../ends-with-home';

/** Later than this nobody expects a popup any more. */
const LIMIT_MS = 3000;

interface Popup {
  bid: AdBid;
  /** Tells the screen that asked whether the operator tapped the picture. */
  answer: (tapped: boolean) => void;
}

/** The popup advertisement: a picture over the home tab. */
@Component({
  selector: 'app-ad-plugin',
  imports: [DialogDirective, IconComponent],
  template: `
    @for (popup of popups(); track popup) {
      <div class="mask" role="dialog" aria-modal="true" aria-label="广告" [inert]="!isLoaded()">
        <button type="button" aria-label="查看详情" (click)="open(popup)">
          <img alt="" [src]="popup.bid.imageURL" (load)="show(popup)" (error)="end(popup, false)" />
        </button>
        <button type="button" class="close" aria-label="关闭" (click)="end(popup, false)">
          <app-icon class="icon" name="closeOutline" />
        </button>
      </div>
    }
  `,
  styles: `
    .mask {
      display: grid;
      justify-items: center;
      align-content: start;
      gap: var(--s24);
      padding: 14vh var(--s24) var(--s24);
    }
    /* Without its picture it would only keep taps from the page. */
    .mask[inert] {
      visibility: hidden;
    }
    /* It comes unasked: a tap that was meant for home opens no advertisement. */
    button {
      animation: settle 0.5s step-end;
    }
    img {
      display: block;
      max-inline-size: 100%;
      max-block-size: 60vh;
      border-radius: var(--round-m);
    }
    .close {
      display: grid;
      place-items: center;
      inline-size: var(--touch);
      block-size: var(--touch);
      border: 1px solid currentColor;
      border-radius: 50%;
      background: var(--veil);
      color: var(--on-dark);
    }
  `,
})
export class AdPluginComponent {
  private readonly adInfo = inject(AdInfoService);
  private readonly browser = inject(InAppBrowserService);

  /** None or one. As an entry of a list each has its own <img>: the old one would not load the same picture again. */
  protected readonly popups = signal<Popup[]>([]);
  /**
   * False until the picture has come; meanwhile the mask is inert, and the style hides it.
   */
  protected readonly isLoaded = signal(false);

  constructor() {
    inject(EventsBusService).$on('getPluginAdInfo', ({ callback }) => this.offer(callback));
    // A popup still open then counts as not tapped. With none open there is nobody left to answer.
    endsWithHome(() => this.popups().forEach(popup => this.end(popup, false)));
  }

  /**
   * Runs on the picture's load, so a popup whose picture fails makes no report.
   */
  protected show({ bid }: Popup) {
    this.isLoaded.set(true);
    this.adInfo.adReport(2, bid.extend?.events);
  }

  /**
   * The asker hears of the tap before the browser opens. The tap is reported even if the bid has
   * no landing page.
   */
  protected open(popup: Popup) {
    const { landingURL, extend } = popup.bid;
    this.end(popup, true);
    this.adInfo.adReport(501, extend?.events);
    if (landingURL) void this.browser.createBrowser(landingURL);
  }

  /**
   * The popup is taken away before the callback runs, so the asker finds it gone already.
   */
  protected end(popup: Popup, tapped: boolean) {
    this.popups.set([]);
    popup.answer(tapped);
  }

  /**
   * The limit resolves to undefined, just like a search without result, so one check covers both.
   * A bid that takes 3500 ms loses to the 3000 ms limit: the asker gets false, and the late bid is
   * dropped, though its request is not stopped.
   */
  private async offer(answer: Popup['answer']) {
    const limit = new Promise<undefined>(resolve => setTimeout(resolve, LIMIT_MS));
    const bid = await Promise.race([this.findBid(), limit]);
    if (!bid) return answer(false);
    // Left at true by an earlier popup, it would show the new mask before its picture is there.
    this.isLoaded.set(false);
    this.popups.set([{ bid, answer }]);
  }

  /**
   * No bid is asked for without a placement. The popup is nothing but its picture, so a bid
   * lacking one counts as none.
   */
  private async findBid() {
    const placement = await this.adInfo.getAdPlacementInfo('home', 1, 0);
    const reply = placement?.id ? await this.adInfo.getBid(placement.id) : undefined;
    return reply?.code === 0 && reply.data?.imageURL ? reply.data : undefined;
  }
}
