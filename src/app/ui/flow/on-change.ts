import { effect, untracked } from '@angular/core';

/** Acts whenever this value is another one than before. While another page lies over this one, it waits. */
export function onChange(value: () => unknown, act: () => void) {
  let seen = value();
  effect(() => {
    if (value() === seen) return;
    seen = value();
    untracked(act);
  });
}
