import { endOfDay, type TimeSpan } from '@ui/dates/day-bounds';
import dayjs from 'dayjs';

/** From this very moment a month ago until tonight. */
export const lastMonth = (): TimeSpan => ({
  startTime: dayjs().subtract(1, 'month').valueOf(),
  endTime: endOfDay(Date.now()),
});
