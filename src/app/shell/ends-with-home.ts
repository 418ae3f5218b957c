import { inject } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';

/** For what comes up over home: it ends when home is left, maybe because another operator signs in. */
export function endsWithHome(end: () => void) {
  inject(EventsBusService).$on('hideQualificationCertAlert', end);
}
