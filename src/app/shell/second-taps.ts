const CONTROL = 'button, a, input, label, ion-item, [role]';
/** Touches so close in time and place come from a finger that has seen nothing happen yet. */
const WITHIN_MS = 800;
const WITHIN_PX = 40;
/** Back is tapped page by page, as fast as they come in. */
const BACK_WITHIN_MS = 400;

/**
 * Keeps the second tap of a hasty finger from what the first one has opened or laid bare: below a picker that has just
 * closed, "保存" of the page may lie. As long as the control of the first tap stands where it was, every tap is meant.
 */
export function keepOffSecondTaps() {
  let isFinger = false;
  let last = { control: null as Element | null, x: 0, y: 0, at: -WITHIN_MS };
  document.addEventListener('pointerdown', ({ pointerType }) => (isFinger = pointerType === 'touch'), true);
  document.addEventListener(
    'click',
    event => {
      const { clientX: x, clientY: y, timeStamp: at } = event;
      const control = (event.target as Element).closest(CONTROL);
      const isBack = !!control?.matches('.back');
      const isSoon =
        at - last.at < (isBack ? BACK_WITHIN_MS : WITHIN_MS) &&
        Math.hypot(x - last.x, y - last.y) < WITHIN_PX;
      const stands = () => document.elementFromPoint(last.x, last.y)?.closest(CONTROL) === last.control;
      if (!isFinger || !isSoon || stands()) {
        last = { control, x, y, at };
        return;
      }
      // Those that follow at the same pace have met what the first one has opened, too.
      if (!isBack) last.at = at;
      event.preventDefault();
      event.stopPropagation();
    },
    true,
  );
  // A question that nobody has tapped for may come up under a thumb on its way to something else.
  document.addEventListener('ionAlertWillPresent', ({ target, timeStamp }) =>
    (target as Element).classList.toggle('is-unasked', timeStamp - last.at > WITHIN_MS),
  );
}
