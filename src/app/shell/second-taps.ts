const CONTROL = 'button, a, input, label, ion-item, [role]';
/** Touches so close in time and place come from a finger that has seen nothing happen yet. */
const WITHIN_MS = 800;
const WITHIN_PX = 40;

/**
 * Keeps the second tap of a hasty finger from what the first one has opened or laid bare: below a picker that has just
 * closed, "保存" of the page may lie.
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
      const isSoon = at - last.at < WITHIN_MS && Math.hypot(x - last.x, y - last.y) < WITHIN_PX;
      const isDropped = isFinger && isSoon && control !== last.control;
      // Those that follow at the same pace have met another control, too.
      last = { control: isDropped ? last.control : control, x, y, at };
      if (!isDropped) return;
      event.preventDefault();
      event.stopPropagation();
    },
    true,
  );
}
