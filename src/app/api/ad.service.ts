import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type { AdBid, AdBidQuery, AdPlacements } from './ad.records';

/** Advertisements never hold up a screen, and nobody hears of one that fails. */
const ASIDE = { base: 'advertising', quiet: true, timeoutMs: 750 } as const;

/** The advertising service. */
@Injectable({ providedIn: 'root' })
export class AdService {
  private readonly request = inject(RequestService);

  getAdPlacement(query: { code: AdBidQuery['appCode'] }) {
    return this.request.get<AdPlacements>('ads/placement', query, ASIDE);
  }

  /** No data when nobody wants the place. */
  getAdMerchantBid(query: AdBidQuery) {
    return this.request.get<AdBid>('ads/merchant/bid', query, ASIDE);
  }

  /** Calls an advertiser's counting address. It learns nothing of the operator, and its answer is of no interest. */
  adReport(url: string) {
    fetch(url, { mode: 'no-cors', credentials: 'omit', referrerPolicy: 'no-referrer' }).catch(
      () => undefined,
    );
  }
}
