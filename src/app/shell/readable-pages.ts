const DIALOGS = ['Alert', 'ActionSheet', 'Loading', 'Modal', 'Popover'];

/**
 * While a dialog stands, the toolkit hides the pages from screen readers and keeps them from scrolling. When two dialogs
 * leave together it forgets to end that; here it ends with the last of them.
 */
export function keepPagesReadable() {
  const standing = DIALOGS.map(
    name => `ion-${name.replace(/\B[A-Z]/, '-$&').toLowerCase()}:not(.overlay-hidden)`,
  ).join();
  const showPages = () => {
    if (document.querySelector(standing)) return;
    document.querySelector('ion-app > ion-router-outlet')?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  };
  // The dialog itself goes right after it has told of its end.
  for (const name of DIALOGS)
    document.addEventListener(`ion${name}DidDismiss`, () => queueMicrotask(showPages));
}
