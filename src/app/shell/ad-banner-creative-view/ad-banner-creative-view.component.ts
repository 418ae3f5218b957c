/*
 * Opens an advertisement's page when a bid arrives with the `getHomeAdInfo` event. The `bid`
 * signal is both content and switch: a value draws the page, and undefined, set by its closing or
 * by `endsWithHome`, removes it.
 */
import { Component, inject, signal } from '@angular/core';
import type { AdBid } from '@api/ad.records';
import { EventsBusService } from '@core/events-bus.service';
import { AdCreativeComponent } from '../ad-creative/ad-creative.component';
import { endsWithHome } from '../ends-with-home';

/** The page behind a banner, over the whole screen. */
@Component({
  selector: 'app-ad-banner-creative-view',
  imports: [AdCreativeComponent],
  template: `
    @if (bid(); as shown) {
      <app-ad-creative [bid]="shown" (closed)="bid.set(undefined)" />
    }
  `,
})
export class AdBannerCreativeViewComponent {
  protected readonly bid = signal<AdBid | undefined>(undefined);

  constructor() {
    // An event without a bid changes nothing, so a page already open stays.
    inject(EventsBusService).$on('getHomeAdInfo', bid => bid && this.bid.set(bid));
    endsWithHome(() => this.bid.set(undefined));
  }
}
