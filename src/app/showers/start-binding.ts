import { inject } from '@angular/core';
import { StorageService } from '@core/storage.service';
import { NavController } from '@ionic/angular';

/** Under this key the phone keeps "1" once somebody knows the notice before a bind. */
export const SKIPS_NOTICE = 'clearShowerSkip';

/** Opens the way to a new shower: the notice, or the kinds at once for whoever knows it. */
export function startBinding() {
  const storage = inject(StorageService);
  const nav = inject(NavController);
  return () =>
    nav.navigateForward(
      `/shower-home/${storage.getItem(SKIPS_NOTICE) === '1' ? 'select-kind' : 'bind-tips'}`,
    );
}
