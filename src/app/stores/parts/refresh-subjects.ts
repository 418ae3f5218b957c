import { DestroyRef, inject } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import type { RequestOptions } from '@core/request.service';

/**
 * Has the list of service subjects begin anew when one or its stores have changed. After a failure it stays as it is for
 * whoever is still here: it asks for its rows when he comes back, and he keeps his place.
 */
export function refreshSubjects() {
  const events = inject(EventsBusService);
  const page = inject(DestroyRef);
  return (afterFailure?: RequestOptions) => {
    if (!afterFailure || page.destroyed) events.$emit('salesPointsHomeRefresh');
  };
}
