import { inject } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { latest } from '@ui/flow/latest';
import { map } from 'rxjs';

/** The record of a coupon activity. */
export function couponCard() {
  const client = inject(MarketingService);
  return latest((query: { couponCardId: number }, how) =>
    client.couponCardDetail(query, how).pipe(map(reply => ({ ...reply, data: reply.data?.couponCard }))),
  );
}
