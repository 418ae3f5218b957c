import { inject } from '@angular/core';
import { ModalController, NavController } from '@ionic/angular';

/** Closes a dialog. Opened as a page of its own it has none to close, and leads back. */
export function closeDialog() {
  const modals = inject(ModalController);
  const nav = inject(NavController);
  return async () => {
    if (await modals.getTop()) await modals.dismiss();
    else await nav.pop();
  };
}
