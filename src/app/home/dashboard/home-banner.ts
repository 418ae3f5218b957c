import { inject, Injectable, signal } from '@angular/core';
import { AD_APP_CODE, AdInfoService } from '@api/ad-info.service';
import type { AdBid } from '@api/ad.records';
import { AdService } from '@api/ad.service';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { UserInfoService } from '@core/user-info.service';

/** The platform asks for this category to be opened without a tap. */
const OPENS_UNASKED = 102;

/** The advertisement at the foot of the home tab. */
@Injectable()
export class HomeBanner {
  private readonly ads = inject(AdService);
  private readonly adInfo = inject(AdInfoService);
  private readonly userInfo = inject(UserInfoService);
  private readonly events = inject(EventsBusService);
  private readonly browser = inject(InAppBrowserService);
  private placementId?: number;

  readonly bid = signal<AdBid | undefined>(undefined);

  /** Finds the banner's place and fills it. */
  async load() {
    this.placementId = (await this.adInfo.getAdPlacementInfo('home', 3, 1))?.id;
    this.ask(bid => this.openUnasked(bid));
  }

  /** Fills the place anew, each time the operator comes back. */
  refresh() {
    this.ask();
  }

  private ask(shown?: (bid: AdBid) => void) {
    const managerId = this.userInfo.getUserInfo()?.managerId;
    if (!this.placementId || !managerId) return;
    const query = { managerId, placementId: this.placementId, appCode: AD_APP_CODE } as const;
    this.ads.getAdMerchantBid(query).subscribe({
      next: ({ code, data }) => {
        if (code !== 0) return;
        this.bid.set(data);
        if (!data) return;
        shown?.(data);
        this.adInfo.adReport(2, data.extend?.events);
      },
      error: () => undefined,
    });
  }

  private openUnasked(bid: AdBid) {
    if (bid.category !== OPENS_UNASKED) return;
    if (bid.creativeNumber) setTimeout(() => this.events.$emit('getHomeAdInfo', bid), 1000);
    if (bid.landingURL) void this.browser.createBrowser(bid.landingURL);
  }
}
