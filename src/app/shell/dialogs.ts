/** Ionic's dialogs: they lie over the pages and wait for an answer. */
const DIALOGS = 'ion-modal, ion-alert, ion-action-sheet, ion-popover';

const dialogs = () => [...document.querySelectorAll<HTMLIonModalElement>(DIALOGS)];

/**
 * Closes the newest dialog; false when there is none. Ionic counts toasts and loading indicators too, and with one
 * of them on top the way back would take the page from under a question.
 */
export function closeDialog() {
  const dialog = dialogs().at(-1);
  // A question that a tap beside it leaves open is closed all the same, without an answer.
  if (dialog?.backdropDismiss || dialog?.matches('ion-alert')) void dialog.dismiss(undefined, 'backdrop');
  return !!dialog;
}

export function closeDialogs() {
  for (const dialog of dialogs()) void dialog.dismiss();
}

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
