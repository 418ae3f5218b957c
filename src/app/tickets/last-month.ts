import { dateText, endOfDay, type TimeSpan } from '@ui/dates/day-bounds';
import dayjs from 'dayjs';

/** What a list of records begins with: from a month before this moment until the end of the day of each load. */
export function lastMonth() {
  const startTime = dayjs().subtract(1, 'month').valueOf();
  return (): TimeSpan => ({ startTime, endTime: endOfDay(dateText(dayjs())) });
}
