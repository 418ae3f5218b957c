import dayjs from 'dayjs';

/** A span of local time in milliseconds, as screens and pickers hand it to each other. */
export interface TimeSpan {
  startTime: number;
  endTime: number;
}

/**
 * For the signal that a list hands to its date bar: the same days again, as with each load, leave the bar alone, where a
 * new date may wait for "确定".
 */
export const sameDays = {
  equal: (one?: TimeSpan, other?: TimeSpan) =>
    one?.startTime === other?.startTime && one?.endTime === other?.endTime,
};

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
