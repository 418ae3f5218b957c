import { DestroyRef, ElementRef, inject, signal } from '@angular/core';
import { onAppStateChange } from '@native/app';
import { onChange } from './on-change';

/** A short look at another app leaves everything as it is. */
const AWAY_MS = 60_000;

/** Counts the answers that came when the operator had left the page of his tap: others may show what stood there before. */
export const lateAnswers = signal(0);

/**
 * Runs when the operator comes back to the app after a while, or has just heard how something ended that he had left: at
 * once for the page on top, for one below it when he is back there. He takes what it says for the state of this moment.
 */
export function onReturn(renew: () => void) {
  const place = inject<ElementRef<HTMLElement>>(ElementRef, { optional: true })?.nativeElement;
  let leftAt = Infinity;
  const stop = onAppStateChange(({ isActive }) => {
    if (!isActive) leftAt = Date.now();
    else if (Date.now() - leftAt >= AWAY_MS) {
      // The page is asked: a part of it may have no box of its own.
      const page = place?.closest('.ion-page') ?? place;
      if (page?.getClientRects().length) renew();
      else page?.addEventListener('ionViewWillEnter', renew, { once: true });
    }
  });
  inject(DestroyRef).onDestroy(stop);
  onChange(lateAnswers, renew);
}
