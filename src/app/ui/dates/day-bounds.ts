import dayjs from 'dayjs';

/** A span of local time in milliseconds, as screens and pickers hand it to each other. */
export interface TimeSpan {
  startTime: number;
  endTime: number;
}

/** 00:00:00 of a day. A date text has no milliseconds; a moment keeps its own. */
export const startOfDay = (day: dayjs.ConfigType) => dayjs(day).hour(0).minute(0).second(0).valueOf();

/** 23:59:59 of a day. */
export const endOfDay = (day: dayjs.ConfigType) => dayjs(day).hour(23).minute(59).second(59).valueOf();

/** The days from one up to today. */
export const daysSince = (first: dayjs.ConfigType): TimeSpan => ({
  startTime: startOfDay(dateText(first)),
  endTime: endOfDay(dateText(dayjs())),
});

export const dateText = (day: dayjs.ConfigType) => dayjs(day).format('YYYY-MM-DD');
