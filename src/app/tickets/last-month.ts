import { signal } from '@angular/core';
import { endOfDay, type TimeSpan } from '@ui/dates/day-bounds';
import { onReturn } from '@ui/flow/on-return';
import dayjs from 'dayjs';

/** From this very moment a month ago until tonight. */
const lastMonth = (): TimeSpan => ({
  startTime: dayjs().subtract(1, 'month').valueOf(),
  endTime: endOfDay(Date.now()),
});

/**
 * The days that a list covers: the last month, until he chooses others. Back the next morning, he would else look in vain
 * for what a customer calls about: the new day is taken in, and `load` is to ask for it.
 */
export function lastMonthFirst(load: () => void) {
  let usual = lastMonth();
  const days = signal(usual);
  onReturn(() => {
    if (days() !== usual || usual.endTime > Date.now()) return;
    days.set((usual = lastMonth()));
    load();
  });
  return days;
}
