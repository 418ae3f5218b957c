import type { BillMarketActivity } from '@api/marketing.records';
import { formatTimestamp } from '@core/common-utils';

/** Who created an activity around shop tickets and who ended it early, and when, as `app-activity-origin` takes it. */
export function originOf(activity?: BillMarketActivity) {
  const { creatorName, creatorMobile, createAt } = activity ?? {};
  const { invalidatorName, invalidatorMobile, invalidateAt } = activity ?? {};
  return {
    by: `${creatorName ?? ''} ${creatorMobile ?? ''}`,
    at: formatTimestamp(createAt),
    voidedBy: invalidatorName ? `${invalidatorName} ${invalidatorMobile ?? ''}` : '',
    voidedAt: formatTimestamp(invalidateAt),
  };
}
