import { DestroyRef, inject } from '@angular/core';
import { type AppEvent, EventsBusService } from '@core/events-bus.service';

/**
 * Refreshes the device list behind a bind page by its event. After a try the list knows nothing yet of a device that may
 * have been bound whatever was answered: who leaves then finds it as it is.
 */
export function listAfterBind(event: AppEvent) {
  const events = inject(EventsBusService);
  const screen = inject(DestroyRef);
  let hasTried = false;

  const refresh = () => {
    hasTried = false;
    events.$emit(event);
  };
  screen.onDestroy(() => hasTried && refresh());

  return {
    refresh,
    tried: () => void (hasTried = true),
    /** The answer has come. Who left before it finds the list as it is after it. */
    answered: () => screen.destroyed && refresh(),
  };
}
