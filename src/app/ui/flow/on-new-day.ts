import { DestroyRef, inject } from '@angular/core';
import { onAppStateChange } from '@native/app';
import dayjs from 'dayjs';

/** For what a page says of today or yesterday: runs when the operator comes back to the app on another day. */
export function onNewDay(run: () => unknown) {
  let day = dayjs();
  const stop = onAppStateChange(({ isActive }) => {
    if (!isActive || dayjs().isSame(day, 'day')) return;
    day = dayjs();
    run();
  });
  inject(DestroyRef).onDestroy(stop);
}
