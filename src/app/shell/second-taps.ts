/**
 * What a tap can put up or take away: the pages, what comes over them, and what takes the place of the tapped button on the
 * same page, which is marked with `data-anew`: a question, the next step, or what lies over a sheet that gets shorter. A
 * button that takes its own row away is marked with `data-anew="row"`: that of the next row lies there then.
 */
const SURFACE =
  '[data-anew], [appOverPage], ion-app > ion-router-outlet > *, ion-modal, ion-alert, ion-action-sheet';
/** Taps so close in time and place are one, from a finger that has seen nothing happen yet. */
const WITHIN_MS = 1000;
const WITHIN_PX = 40;
/** Who goes on tapping at this pace has not looked yet. */
const PACE_MS = 600;
/** A double tap on 返回 closes one page, as within the header itself. */
const DOUBLE_MS = 300;

/**
 * Keeps the second tap of a hasty finger from what the first one has opened, or laid bare: "确认排水" may lie there, or "保存"
 * of the page below a picker, and begins at once. Only going back is nearly as quick as he likes.
 */
export function keepOffSecondTaps() {
  let isFinger = false;
  let first = { surface: null as Element | null, x: 0, y: 0, at: -WITHIN_MS };
  let last = -PACE_MS;
  document.addEventListener('pointerdown', ({ pointerType }) => (isFinger = pointerType === 'touch'), true);
  document.addEventListener(
    'click',
    event => {
      const { clientX: x, clientY: y } = event;
      const at = Date.now();
      const target = event.target as Element;
      const surface = target.closest(SURFACE);
      const isSoon = at - first.at < WITHIN_MS || at - last < PACE_MS;
      const isSame = isSoon && Math.hypot(x - first.x, y - first.y) < WITHIN_PX;
      const isBack = target.closest('ion-header .back') && at - last > DOUBLE_MS;
      last = at;
      const isAnew = surface !== first.surface || surface?.matches('[data-anew=row]');
      if (!isFinger || !isSame || !isAnew || isBack) {
        first = { surface, x, y, at };
        return;
      }
      event.preventDefault();
      event.stopPropagation();
    },
    true,
  );
}
