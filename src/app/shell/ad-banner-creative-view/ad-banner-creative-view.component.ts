import { Component, inject, signal } from '@angular/core';
import type { AdBid } from '@api/ad.records';
import { EventsBusService } from '@core/events-bus.service';
import { inTurn } from '@ui/popups/in-turn';
import { AdCreativeComponent } from '../ad-creative/ad-creative.component';
import { onPageChange } from '../on-page-change';

/** The page behind a banner, over the whole screen. */
@Component({
  selector: 'app-ad-banner-creative-view',
  imports: [AdCreativeComponent],
  template: `
    @if (shown(); as bid) {
      <app-ad-creative [bid]="bid" (closed)="this.bid.set(undefined)" />
    }
  `,
})
export class AdBannerCreativeViewComponent {
  protected readonly bid = signal<AdBid | undefined>(undefined);
  protected readonly shown = inTurn(this.bid);

  constructor() {
    inject(EventsBusService).$on('getHomeAdInfo', bid => {
      // A copy, so that the same advertisement is read anew.
      if (bid) this.bid.set({ ...bid });
    });
    onPageChange(() => this.bid.set(undefined));
  }
}
