/** A page, or the content of a modal. */
export const PAGE = 'ion-app > ion-router-outlet > *, ion-modal > *';

/** Larger than any page. */
const FAR = 9999;

const openPages = () => [...document.querySelectorAll(PAGE)];

/** The page of an element. What has none, as a service or a notice over the app, acts on the one on top. */
const pageOf = (element?: Element) =>
  element?.closest(PAGE) ?? openPages().findLast(page => !page.matches('.ion-page-hidden'));

/** Whether something is under way on the page of this element. */
export const isCovered = (element?: Element) =>
  !!pageOf(element)?.querySelector(':scope > .cover:not(.is-open)');

/**
 * A pane to lay over the page of a tap, from the tap to its last answer: nothing can be touched or typed meanwhile, so that
 * what the tap began with still holds. Back alone answers. Sheets lie below it, questions that come up later above.
 */
export function coverOf(element?: Element) {
  const page = pageOf(element);
  const pane = document.createElement('div');
  const before = document.activeElement as HTMLElement | null;
  pane.className = 'cover';
  pane.tabIndex = -1;
  pane.ariaLabel = '请稍候';
  pane.addEventListener('keydown', event => event.preventDefault());
  let laying: ReturnType<typeof setTimeout>;

  return {
    lay: () => {
      // A tap that ends a field begins what the field does, and is still on its way to a button.
      laying = setTimeout(() => {
        if (!page) return;
        pane.style.clipPath = allButBack(page);
        page.append(pane);
        // For styles on older phones, which can't look for the pane by :has.
        page.parentElement?.classList.add('is-covered');
        pane.focus({ preventScroll: true });
      });
    },
    /** Whether a wheel turns on it when this takes longer than a moment: not while other words stand there. */
    turns: (turns: boolean) => pane.classList.toggle('is-still', !turns),
    /** Lets the page be touched for so long. */
    open: (isOpen: boolean) => pane.classList.toggle('is-open', isOpen),
    lift: () => {
      clearTimeout(laying);
      const hadFocus = document.activeElement === pane;
      pane.remove();
      page?.parentElement?.classList.remove('is-covered');
      // A field would bring the keyboard up again.
      if (hadFocus && !before?.matches('input, textarea')) before?.focus({ preventScroll: true });
    },
  };
}

/** The shape of a page with a hole where back is, for what may cover everything else. */
function allButBack(page: Element) {
  const back = [...page.querySelectorAll('ion-header .back')].find(it => it.getClientRects().length);
  if (!back) return '';
  const { left, top } = page.getBoundingClientRect();
  const hole = back.getBoundingClientRect();
  const rectangle = (x: number, y: number, right: number, bottom: number) =>
    [
      `${x}px ${y}px`,
      `${right}px ${y}px`,
      `${right}px ${bottom}px`,
      `${x}px ${bottom}px`,
      `${x}px ${y}px`,
    ].join();
  const free = rectangle(hole.left - left, hole.top - top, hole.right - left, hole.bottom - top);
  return `polygon(evenodd, ${rectangle(0, 0, FAR, FAR)}, ${free})`;
}
