import { effect } from '@angular/core';

let finger = { clientX: -1000, clientY: 0 };
document.addEventListener('pointerdown', touch => (finger = touch), { capture: true, passive: true });

/**
 * Lays a pane under the finger for a moment. What its tap has closed is gone, and the second tap of an impatient one would
 * press what lay below: often "保存" of the page.
 */
export function keepSecondTap() {
  const pane = document.createElement('div');
  pane.className = 'second-tap';
  pane.style.left = `${finger.clientX}px`;
  pane.style.top = `${finger.clientY}px`;
  pane.addEventListener('animationend', () => pane.remove());
  document.body.append(pane);
}

/** Does so each time this closes. */
export function keepsSecondTap(isOpen: () => boolean) {
  let wasOpen = false;
  effect(() => {
    if (wasOpen && !isOpen()) keepSecondTap();
    wasOpen = isOpen();
  });
}
