import { effect, ElementRef, inject } from '@angular/core';
import { onBackButton } from '@native/app';

/** Before the step back to the last page, after the alerts and wheels that may lie above. */
const PRIORITY = 50;

/**
 * While a part of a page covers it, the phone's back button closes that part and leaves the page open. Of several parts
 * the one that opened last hears the button first.
 */
export function backCloses(isOpen: () => boolean, close: () => void) {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  // What is open on a page under another one waits for its page to come back.
  const isOnTop = () => !element.closest('.ion-page-hidden');
  const listen = () => onBackButton(PRIORITY, next => (isOpen() && isOnTop() ? close() : next()));
  effect(stop => {
    if (isOpen()) stop(listen());
  });
}
