/*
 * Requests a coupon activity by its id when the caller starts the loader, and keeps just the
 * coupon card out of the reply's data.
 */
import { inject } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { withData } from '@core/request.service';
import { latest } from '@ui/flow/latest';

/** The record of a coupon activity. */
export function couponCard() {
  const client = inject(MarketingService);
  return latest((query: { couponCardId: number }) =>
    client.couponCardDetail(query).pipe(withData(data => data?.couponCard)),
  );
}
