/*
 * Turns a ticket activity's record into the texts of its origin rows. Who ended it is '' without a
 * name, which keeps that row hidden.
 */
import type { BillMarketActivity } from '@api/marketing.records';
import { formatTimestamp } from '@core/common-utils';
import type { Origin } from './activity-origin.component';

/** The origin of an activity around shop tickets. */
export function originOf(activity?: BillMarketActivity): Origin {
  // The empty object keeps destructuring from throwing while no record is there.
  const { creatorName, creatorMobile, createAt } = activity ?? {};
  const { invalidatorName, invalidatorMobile, invalidateAt } = activity ?? {};
  return {
    by: `${creatorName ?? ''} ${creatorMobile ?? ''}`,
    at: formatTimestamp(createAt),
    voidedBy: invalidatorName ? `${invalidatorName} ${invalidatorMobile ?? ''}` : '',
    voidedAt: formatTimestamp(invalidateAt),
  };
}
