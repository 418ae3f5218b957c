import { ElementRef, inject, signal } from '@angular/core';
import type { TimeSpan } from './day-bounds';

/**
 * The days up to today that a list begins with. Back in the app the next morning, the operator would else look in vain for
 * what has come in since: the new day joins them, and the list is loaded again. Days that he has chosen himself stay.
 */
export function recentDays(upToToday: () => TimeSpan, load: () => void) {
  let own = upToToday();
  const days = signal(own);
  const takeIn = () => {
    if (days() !== own || own.endTime > Date.now()) return;
    own = upToToday();
    days.set(own);
    load();
  };
  // Whoever is still up at midnight pulls the list down.
  inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener('ionRefresh', takeIn, true);
  return days;
}
