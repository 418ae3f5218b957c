import { DestroyRef, inject } from '@angular/core';
import { LoadingIndicator } from '@core/loading-indicator';
import { LoadingController } from '@ionic/angular';

/** An indicator that the screen alone ends, or takes along when it goes. The app's common one ends with any reply. */
export function ownLoading() {
  const indicator = new LoadingIndicator(inject(LoadingController));
  inject(DestroyRef).onDestroy(() => indicator.hide());
  return indicator;
}
