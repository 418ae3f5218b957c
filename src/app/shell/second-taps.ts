const CONTROL = 'label, button, a, input, ion-item, ion-backdrop, .mask, [role]';
/** Behind these comes the next page, or the next row, with the same button. */
const ONE_BY_ONE = /^-?(返回|删除)/;
/** Nobody answers sooner to what has come up under their finger. */
const SEEN_AFTER_MS = 300;
/** So long after a tap, nothing that it brings up can surprise the next one. */
const WATCHED_MS = 2000;
const WITHIN_PX = 40;
/** A question that comes later was not tapped for. */
const ASKED_WITHIN_MS = 800;

/**
 * Keeps the second tap of a hasty finger from what the first one has opened or laid bare: below a picker that has just
 * closed, "保存" of the page may lie. What has come up in the place of a tap counts once it could be seen.
 */
export function keepOffSecondTaps() {
  let isFinger = false;
  /** The last tap, what lies in its place by now, and since when. */
  const last = { x: 0, y: 0, at: -WATCHED_MS, control: undefined as unknown, since: 0 };
  let looksAgain: ReturnType<typeof setTimeout>;
  const look = () => {
    const control = controlAt(last.x, last.y);
    const now = performance.now();
    // Between two pages there is nothing to tap for a moment.
    if (control && control !== last.control) Object.assign(last, { control, since: now });
    clearTimeout(looksAgain);
    if (now - last.at < WATCHED_MS) looksAgain = setTimeout(look, 50);
  };
  document.addEventListener('pointerdown', ({ pointerType }) => (isFinger = pointerType === 'touch'), true);
  // The touch has become a scroll: other rows come into the place of the last tap, but the finger has followed them.
  document.addEventListener('pointercancel', () => (last.at = -WATCHED_MS), true);
  document.addEventListener(
    'click',
    event => {
      const { clientX: x, clientY: y, timeStamp: at } = event;
      if (isFinger && at - last.at < WATCHED_MS && Math.hypot(x - last.x, y - last.y) < WITHIN_PX) {
        look();
        if (at - last.since < SEEN_AFTER_MS) {
          event.preventDefault();
          event.stopPropagation();
          return;
        }
      }
      const control = controlAt(x, y);
      // Not since the tap itself: a busy phone comes to it late.
      const since = typeof control === 'string' ? performance.now() : -SEEN_AFTER_MS;
      Object.assign(last, { x, y, at, control, since });
      look();
    },
    true,
  );
  // Nobody reads a question while it comes in.
  document.addEventListener('ionAlertDidPresent', () => (last.since = performance.now()));
  // A question that comes unasked may come up under a thumb on its way to something else.
  document.addEventListener('ionAlertWillPresent', ({ target, timeStamp }) =>
    (target as Element).classList.toggle('is-unasked', timeStamp - last.at > ASKED_WITHIN_MS),
  );
}

/**
 * What a finger means by a place: a question as a whole, since the second tap may meet an answer where the first one lies
 * beside it; a whole label, whatever it holds; "返回" or "删除" of a page whosever it is.
 */
function controlAt(x: number, y: number) {
  const element = document.elementFromPoint(x, y);
  const question = element?.closest('ion-alert');
  if (question) return question;
  const button = element?.closest('button');
  const name = ONE_BY_ONE.exec(button?.ariaLabel ?? button?.textContent.trim() ?? '')?.[0];
  return name ?? element?.closest('label') ?? element?.closest(CONTROL);
}
