/** Ionic's dialogs: they lie over the pages and wait for an answer. */
export const DIALOGS = 'ion-modal, ion-alert, ion-action-sheet, ion-popover';

/**
 * While a dialog or a loading indicator stands, Ionic hides the pages from screen readers and keeps them from
 * scrolling. When two of them leave together it forgets to end that; here it ends with the last of them.
 */
export function keepPagesReadable() {
  const standing = `:is(${DIALOGS}, ion-loading):not(.overlay-hidden)`;
  const showPages = () => {
    if (document.querySelector(standing)) return;
    document.querySelector('ion-app > ion-router-outlet')?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  };
  // All of them report this way, and go right after they have told of their end.
  document.addEventListener('didDismiss', () => queueMicrotask(showPages));
}
