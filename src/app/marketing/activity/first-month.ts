import { endOfDay, startOfDay, type TimeSpan } from '@ui/dates/day-bounds';
import dayjs from 'dayjs';

/** How long an activity lasts unless the operator says otherwise: from today for a month. */
export const firstMonth = (): TimeSpan => ({
  startTime: startOfDay(dayjs()),
  endTime: endOfDay(dayjs().add(1, 'month')),
});
