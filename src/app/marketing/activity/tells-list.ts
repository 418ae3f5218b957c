import { inject } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import type { ReplyEnvelope } from '@core/request.service';

/**
 * Has a list load anew when something in it was made or has ended. After a lost answer, too: the list shows whether it
 * happened.
 */
export function tellsList(event: 'activityListRefresh' | 'boxCouponListRefresh' = 'activityListRefresh') {
  const events = inject(EventsBusService);
  const tell = () => events.$emit(event);
  return { changed: tell, failed: (refusal?: ReplyEnvelope) => refusal || tell() };
}
