import { DestroyRef, inject } from '@angular/core';

/**
 * For components that report while their inputs are being set. At that moment their screen is in the middle of its own
 * check, so the report goes out on the next microtask: before anything is painted, and in the order of the reports.
 */
export function reportLater() {
  let gone = false;
  inject(DestroyRef).onDestroy(() => (gone = true));
  return (report: () => void) => queueMicrotask(() => gone || report());
}
