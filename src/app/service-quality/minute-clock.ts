import { DestroyRef, inject, signal } from '@angular/core';

const MINUTE_MS = 60_000;

/** The time, for what a page says about it: it is read anew each minute until the page closes. */
export function minuteClock() {
  const now = signal(Date.now());
  const clock = setInterval(() => now.set(Date.now()), MINUTE_MS);
  inject(DestroyRef).onDestroy(() => clearInterval(clock));
  return now.asReadonly();
}
