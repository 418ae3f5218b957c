/*
 * Looks for an advertisement on `getSplashAdInfo` and takes one of three ways: it shows a creative
 * to read, opens a landing page in the browser, or goes straight on. With a creative, `finish`
 * waits until the reader closes it; otherwise it follows at once.
 */
import { Component, inject, signal } from '@angular/core';
import { AdInfoService } from '@api/ad-info.service';
import type { AdBid } from '@api/ad.records';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { SplashService } from '@core/splash.service';
import { UserInfoService } from '@core/user-info.service';
import { AdCreativeComponent } from '../ad-creative/ad-creative.component';

/** How often, and how many times, it looks whether the operator is known by now. */
const LOOK_EVERY_MS = 500;
const LOOKS = 11;

/** The advertisement at the start of the app. Whatever comes of it, "splashAdFinish" lets the start go on. */
@Component({
  selector: 'app-ad-splash',
  imports: [AdCreativeComponent],
  template: `
    @if (bid(); as shown) {
      <app-ad-creative [mayEndAtTop]="true" [bid]="shown" [countAfterMs]="1000" (closed)="finish()" />
    }
  `,
})
export class AdSplashComponent {
  private readonly adInfo = inject(AdInfoService);
  private readonly userInfo = inject(UserInfoService);
  private readonly events = inject(EventsBusService);
  private readonly browser = inject(InAppBrowserService);
  private readonly splash = inject(SplashService);

  protected readonly bid = signal<AdBid | undefined>(undefined);

  constructor() {
    this.events.$on('getSplashAdInfo', isOff => {
      if (!isOff) void this.run();
    });
  }

  /**
   * Also takes the creative off the screen; where none was shown, that changes nothing.
   */
  protected finish() {
    this.bid.set(undefined);
    this.events.$emit('splashAdFinish');
  }

  private async run() {
    const reply = await this.findBid();
    const bid = reply?.data;
    this.adInfo.adReport(2, bid?.extend?.events);
    // A creative goes before a landing page if the bid has both. Returning here holds back
    // `finish`, which the creative calls when it closes.
    if (reply?.code === 0 && bid?.creativeNumber) {
      this.showApp();
      return this.bid.set(bid);
    }
    if (bid?.landingURL) {
      this.showApp();
      // Not waited for: the start goes on while the browser opens.
      void this.browser.openUnasked(bid.landingURL);
    }
    this.finish();
  }

  /**
   * The placement is asked for first, so a start without one does not wait for the operator.
   */
  private async findBid() {
    const placement = await this.adInfo.getAdPlacementInfo('home', 1, 1);
    if (!placement?.id || !(await this.operatorIsKnown())) return undefined;
    return this.adInfo.getBid(placement.id);
  }

  /**
   * Waits before each look, so even a known operator costs 500 ms. After 11 looks, about 5.5 s, it
   * gives up and no bid is fetched.
   */
  private async operatorIsKnown() {
    for (let look = 0; look < LOOKS; look++) {
      await new Promise(resolve => setTimeout(resolve, LOOK_EVERY_MS));
      if (this.userInfo.getUserInfo()?.managerId) return true;
    }
    return false;
  }

  /** The phone's own start picture would lie over the advertisement. */
  private showApp() {
    // A failure is swallowed, since the advertisement is shown regardless.
    this.splash.hideSplash().catch(() => undefined);
  }
}
