import { inject } from '@angular/core';
import { type AppEvent, type AppEvents, EventsBusService } from '@core/events-bus.service';
import type { ReplyEnvelope } from '@core/request.service';

type Refresh = { [Name in AppEvent]: AppEvents[Name] extends void ? Name : never }[AppEvent];

/**
 * The steps of a `command` that have a list load anew when something in it was made, changed or has ended. After a lost
 * answer, too: the list shows whether it happened.
 */
export function tellsList(event: Refresh) {
  const events = inject(EventsBusService);
  const tell = () => events.$emit(event);
  return { changed: tell, failed: (refusal?: ReplyEnvelope) => refusal || tell() };
}
