const PAGE = 'ion-app > ion-router-outlet > *';

/**
 * Leads the focus along with the pages, for those who hear the app or work it by keys: to the title of a page that has
 * opened, and back to what was tapped on the page that comes back. A page that has led the focus itself, as to a field,
 * keeps it.
 */
export function leadFocusAlong() {
  const left = new WeakMap<Element, HTMLElement>();
  const remember = () => {
    const tapped = document.activeElement as HTMLElement;
    const page = tapped.closest(PAGE);
    // Titles and dialogs get the focus from the app alone, and a field would bring the keyboard up.
    if (page && tapped.tabIndex >= 0 && !tapped.matches('input, textarea')) left.set(page, tapped);
  };
  document.addEventListener('click', remember, true);
  // Ionic's own events don't rise from the page.
  const entered = ({ target }: Event) => {
    const page = target as Element;
    const focused = document.activeElement;
    if (!page.matches(PAGE) || page.contains(focused) || focused?.closest('[aria-modal=true]')) return;
    const tapped = left.get(page);
    const title = page.querySelector('h1');
    if (title) title.tabIndex = -1;
    (tapped?.getClientRects().length ? tapped : title)?.focus({ preventScroll: true });
  };
  document.addEventListener('ionViewDidEnter', entered, true);
}

/**
 * Enter and the space bar tap a row that has the role of a button or a link, as they tap the browser's own. They don't when
 * the focus is on a button within the row.
 */
export function tapByKeys() {
  document.addEventListener('keydown', event => {
    const target = event.target as HTMLElement;
    if (!target.matches('[role][tabindex="0"]:not(button, a, input)')) return;
    if (event.key !== 'Enter' && (event.key !== ' ' || target.role === 'link')) return;
    event.preventDefault();
    target.click();
  });
}
