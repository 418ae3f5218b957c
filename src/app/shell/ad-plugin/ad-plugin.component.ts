import { Component, inject, signal } from '@angular/core';
import { AdInfoService } from '@api/ad-info.service';
import type { AdBid } from '@api/ad.records';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { UserInfoService } from '@core/user-info.service';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { DialogDirective } from '@ui/popups/dialog.directive';
import { inTurn } from '@ui/popups/in-turn';
import { closeOutline } from 'ionicons/icons';
import { onPageChange } from '../on-page-change';

addIcons({ closeOutline });

/** Later than this nobody expects a popup any more. */
const LIMIT_MS = 3000;

interface Popup {
  bid: AdBid;
  /** Tells the screen that asked whether the operator tapped the picture. */
  answer: (tapped: boolean) => void;
}

/**
 * The popup advertisement: a picture over the home tab. It comes with its picture loaded or not at all, so that no
 * layer without a button ever lies over the app.
 */
@Component({
  selector: 'app-ad-plugin',
  imports: [DialogDirective, IconComponent],
  template: `
    @if (shown(); as popup) {
      <div class="mask" role="dialog" aria-modal="true" aria-label="广告">
        <button type="button" aria-label="查看详情" (click)="open(popup)">
          <img [src]="popup.bid.imageURL" alt="" />
        </button>
        <button type="button" class="close" data-back aria-label="关闭" (click)="end(popup, false)">
          <app-icon class="icon" name="close-outline" />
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
      padding: 14dvh var(--s24) var(--s24);
    }
    /* It comes unasked: a tap that was meant for home opens no advertisement. */
    button {
      animation: settle 0.5s step-end;
    }
    img {
      display: block;
      max-inline-size: 100%;
      max-block-size: 60dvh;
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
  private readonly userInfo = inject(UserInfoService);
  private readonly browser = inject(InAppBrowserService);

  private readonly popup = signal<Popup | undefined>(undefined);
  protected readonly shown = inTurn(this.popup);
  /** The screen that asked last, while he is there. */
  private asker?: Popup['answer'];

  constructor() {
    inject(EventsBusService).$on('getPluginAdInfo', ({ callback }) => this.offer(callback));
    onPageChange(() => {
      this.asker = undefined;
      const popup = this.popup();
      if (popup) this.end(popup, false);
    });
  }

  protected open(popup: Popup) {
    const { landingURL, extend } = popup.bid;
    this.end(popup, true);
    this.adInfo.adReport(501, extend?.events);
    if (landingURL) void this.browser.createBrowser(landingURL);
  }

  protected end(popup: Popup, tapped: boolean) {
    this.popup.set(undefined);
    popup.answer(tapped);
  }

  private async offer(answer: Popup['answer']) {
    this.asker = answer;
    const limit = new Promise<undefined>(resolve => setTimeout(resolve, LIMIT_MS));
    const bid = await Promise.race([this.findBid(), limit]);
    if (!bid || this.asker !== answer) return answer(false);
    // The one that is still open makes room.
    this.popup()?.answer(false);
    this.popup.set({ bid, answer });
    this.adInfo.adReport(2, bid.extend?.events);
  }

  /** An advertisement whose picture is on the phone; nothing when there is none. */
  private async findBid(): Promise<AdBid | undefined> {
    const placement = await this.adInfo.getAdPlacementInfo('home', 1, 0);
    if (!placement?.id) return undefined;
    // Until somebody is known, the question stays open.
    if (!this.userInfo.getUserInfo()) return new Promise(() => undefined);
    const reply = await this.adInfo.getBid(placement.id);
    const bid = reply?.code === 0 ? reply.data : undefined;
    return bid?.imageURL && (await loads(bid.imageURL)) ? bid : undefined;
  }
}

function loads(address: string) {
  const picture = new Image();
  picture.src = address;
  return picture.decode().then(
    () => true,
    () => false,
  );
}
