import { DestroyRef, inject } from '@angular/core';
import { Router } from '@angular/router';

/**
 * Tells whether the page is still the one on which something began that takes its time:
 * `const isHere = presence();` at the beginning, and `if (!isHere()) return;` after each wait.
 */
export function watchPresence() {
  const router = inject(Router);
  let left = false;
  inject(DestroyRef, { optional: true })?.onDestroy(() => (left = true));

  return () => {
    const { url } = router;
    return () => !left && router.url === url;
  };
}
