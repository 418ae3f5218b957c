/*
 * Loads an activity whenever its id changes and derives the gifts and the origin from the one
 * loaded record, so a reload renews both. Ending works on that record too. It has to be called
 * where Angular can inject, since it injects a service and sets up an effect.
 */
import { computed, effect, inject, untracked } from '@angular/core';
import type { BillMarketActivity } from '@api/marketing.records';
import { MarketingService } from '@api/marketing.service';
import type { Id } from '@api/values';
import { formatTimestamp } from '@core/common-utils';
import { latest } from '@ui/flow/latest';
import type { Origin } from './activity-origin.component';
import { voidActivity } from './void-activity';

/** An activity around shop tickets: its record, what it gives, where it comes from, and how it ends (`what` names it). */
export function ticketActivity(id: () => Id, what?: string) {
  const client = inject(MarketingService);
  const record = latest((id: number) => client.billMarketDetails({ id }));
  effect(() => {
    // An empty id gives 0 and a text that is no number gives NaN; both are falsy, so nothing is
    // requested.
    const asked = Number(id());
    // Untracked, so that signals read inside `load` cannot start the effect again; only `id` does.
    if (asked) untracked(() => record.load(asked));
  });

  return {
    record,
    gifts: computed(() => [record.value()?.content ?? []].flat()),
    origin: computed(() => originOf(record.value())),
    end: voidActivity(() => {
      // The id comes from the loaded record, not from the address. Until the record is there the
      // result is undefined and no question is asked.
      const id = record.value()?.id;
      return id
        ? { what, send: () => client.cancelMarket({ id }), reload: () => record.reload() }
        : undefined;
    }),
  };
}

/**
 * The mobile of whoever ended the activity is shown only together with a name.
 */
function originOf(activity?: BillMarketActivity): Origin {
  const { creatorName, creatorMobile, createAt } = activity ?? {};
  const { invalidatorName, invalidatorMobile, invalidateAt } = activity ?? {};
  return {
    by: `${creatorName ?? ''} ${creatorMobile ?? ''}`,
    at: formatTimestamp(createAt),
    voidedBy: invalidatorName ? `${invalidatorName} ${invalidatorMobile ?? ''}` : '',
    voidedAt: formatTimestamp(invalidateAt),
  };
}
