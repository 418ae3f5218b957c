/*
 * Shows the picture of the bid it is given and, on a tap, opens the landing page, tells the rest
 * of the app through the event bus and reports the tap.
 */
import { Component, inject, input } from '@angular/core';
import { AdInfoService } from '@api/ad-info.service';
import type { AdBid } from '@api/ad.records';
import { CheckLoginService } from '@core/auth.guard';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';

const DEFAULT_PICTURE = 'assets/images/banner.svg';

/** A banner advertisement, or the app's own picture while nobody wants the place. */
@Component({
  selector: 'app-ad-banner',
  template: `
    <button type="button" (click)="open()">
      <img alt="广告" [src]="bannerAdInfo()?.imageURL || defaultPicture" />
    </button>
  `,
  styles: `
    :host,
    button,
    img {
      display: block;
      inline-size: 100%;
    }
    button {
      border-radius: var(--round-m);
      overflow: clip;
    }
  `,
})
export class AdBannerComponent {
  private readonly login = inject(CheckLoginService);
  private readonly browser = inject(InAppBrowserService);
  private readonly events = inject(EventsBusService);
  private readonly adInfo = inject(AdInfoService);

  /**
   * Both a missing bid and an empty imageURL fall back to the default picture.
   */
  readonly bannerAdInfo = input<AdBid>();
  protected readonly defaultPicture = DEFAULT_PICTURE;

  protected open() {
    const bid = this.bannerAdInfo();
    // The default picture does nothing when tapped, and neither does an advertisement for an
    // operator who isn't logged in: no page, no event, no report.
    if (!bid || !this.login.isLogin()) return;
    // Not awaited, so the event and the report don't wait for the browser. Landing page and
    // creative number are independent; a bid with neither is still reported.
    if (bid.landingURL) void this.browser.createBrowser(bid.landingURL);
    if (bid.creativeNumber) this.events.$emit('getHomeAdInfo', bid);
    this.adInfo.adReport(501, bid.extend?.events);
  }
}
