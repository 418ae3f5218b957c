import { DestroyRef, inject } from '@angular/core';
import { NavController } from '@ionic/angular';
import { watchPresence } from './presence';

/**
 * How a page closes after a success: `leave()`, or `leave(1000)` to let the words be read that have just been said. When
 * the operator has left the page meanwhile, nothing more is closed. Home opens where no page lies behind, as under one
 * that was opened by its address: Ionic lets it take the place of the page before.
 */
export function leavePage() {
  const nav = inject(NavController);
  const presence = watchPresence();
  const destroyRef = inject(DestroyRef);

  return async (afterMs = 0) => {
    const isHere = presence();
    if (afterMs) await new Promise(resolve => setTimeout(resolve, afterMs));
    if (!isHere()) return;
    // The page still slides away when the router has done its part. Until it has gone, it would load itself anew.
    const gone = new Promise<void>(resolve => destroyRef.onDestroy(resolve));
    if (!(await nav.pop())) await nav.navigateRoot('/index/home');
    await gone;
  };
}
