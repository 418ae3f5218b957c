import { computed, DestroyRef, effect, inject, Injectable, type Signal, signal } from '@angular/core';

/** Those that want to come over the page unasked; the first of them stands there. */
@Injectable({ providedIn: 'root' })
class Line {
  readonly waiting = signal<readonly Signal<unknown>[]>([]);
}

/**
 * For what comes over the page unasked, such as an update and an advertisement: one after the other, never over each
 * other. Gives what it is handed once those before it have gone. What is `urgent` waits for nobody.
 */
export function inTurn<Content>(wanted: Signal<Content | undefined>, { urgent = false } = {}) {
  const { waiting } = inject(Line);
  const leave = () => waiting.update(line => line.filter(one => one !== wanted));
  effect(() => {
    if (!wanted()) leave();
    else
      waiting.update(line => (line.includes(wanted) ? line : urgent ? [wanted, ...line] : [...line, wanted]));
  });
  inject(DestroyRef).onDestroy(leave);
  return computed(() => (waiting()[0] === wanted ? wanted() : undefined));
}
