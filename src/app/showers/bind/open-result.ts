import { inject } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import { NavController } from '@ionic/angular';

/** Shows the result of a bind in place of the form: going back, nobody meets a form that is through. */
export function openResult() {
  const events = inject(EventsBusService);
  const nav = inject(NavController);
  return (virtualId: string | undefined) => {
    // The way here may have begun in the list.
    events.$emit('showerDeviceListRefresh');
    return nav.navigateForward('/shower-home/bind-result', { queryParams: { virtualId }, replaceUrl: true });
  };
}
