import { DestroyRef, inject } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import type { RequestOptions } from '@core/request.service';

/**
 * Has the list of service subjects begin anew when one or its stores have changed. After a failure it stays as it is for
 * whoever is still here: it asks for its rows when he comes back, and he keeps his place. The page itself renews its record
 * when another one has changed something: he may have left that one, and be here, before its answer.
 */
export function refreshSubjects(renew: () => unknown) {
  const events = inject(EventsBusService);
  const page = inject(DestroyRef);
  let isOwn = false;
  page.onDestroy(events.$on('salesPointsHomeRefresh', () => isOwn || renew()));
  return (afterFailure?: RequestOptions) => {
    if (afterFailure && !page.destroyed) return;
    isOwn = true;
    events.$emit('salesPointsHomeRefresh');
    isOwn = false;
  };
}
