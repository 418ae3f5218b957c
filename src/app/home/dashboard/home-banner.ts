import { inject, Injectable, signal } from '@angular/core';
import { AdInfoService } from '@api/ad-info.service';
import type { AdBid } from '@api/ad.records';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';

/** The platform asks for this category to be opened without a tap. */
const OPENS_UNASKED = 102;

/** The advertisement at the foot of the home tab. */
@Injectable()
export class HomeBanner {
  private readonly adInfo = inject(AdInfoService);
  private readonly events = inject(EventsBusService);
  private readonly browser = inject(InAppBrowserService);
  private placementId?: number;

  readonly bid = signal<AdBid | undefined>(undefined);

  /** Finds the banner's place and fills it. */
  async load() {
    this.placementId = (await this.adInfo.getAdPlacementInfo('home', 3, 1))?.id;
    void this.ask(bid => this.openUnasked(bid));
  }

  /** Fills the place anew, each time the operator comes back. */
  refresh() {
    void this.ask();
  }

  private async ask(shown?: (bid: AdBid) => void) {
    const reply = this.placementId && (await this.adInfo.getBid(this.placementId));
    if (!reply || reply.code !== 0) return;
    this.bid.set(reply.data);
    if (reply.data) shown?.(reply.data);
    this.adInfo.adReport(2, reply.data?.extend?.events);
  }

  private openUnasked(bid: AdBid) {
    if (bid.category !== OPENS_UNASKED) return;
    if (bid.creativeNumber) setTimeout(() => this.events.$emit('getHomeAdInfo', bid), 1000);
    if (bid.landingURL) void this.browser.openUnasked(bid.landingURL);
  }
}
