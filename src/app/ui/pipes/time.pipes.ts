import { Pipe, PipeTransform } from '@angular/core';
import { formatTimestamp } from '@core/common-utils';
import dayjs from 'dayjs';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** The moment of a time stamp: in seconds, or in milliseconds with "ms". */
@Pipe({ name: 'timeFormat' })
export class TimeFormatPipe implements PipeTransform {
  transform(time: number | string | null | undefined, unit: 's' | 'ms' = 's') {
    return formatTimestamp(time, unit);
  }
}

/** The day of a time in milliseconds, written by a pattern like "yyyy.MM.DD". */
@Pipe({ name: 'dateFormat' })
export class DateFormatPipe implements PipeTransform {
  transform(time: number | string | null | undefined, pattern: string) {
    return Number(time) ? dayjs(Number(time)).format(pattern.replaceAll('y', 'Y')) : '';
  }
}

/**
 * A length of time in milliseconds. "m" gives whole minutes and "h" hours with two decimals, both
 * without a unit; "day" gives days, "dhm" days, hours and minutes, "custom" hours and minutes.
 */
@Pipe({ name: 'msFormat' })
export class MsFormatPipe implements PipeTransform {
  transform(value: number | '无限' | null | undefined, unit: 'm' | 'h' | 'day' | 'dhm' | 'custom') {
    if (value === '无限') return '无限天';
    const time = value ?? 0;
    switch (unit) {
      case 'm':
        return String(Math.round(time / MINUTE));
      case 'h':
        return (time / HOUR).toFixed(2);
      case 'day':
        return `${Math.round(time / DAY)}天`;
      case 'dhm':
        return time < DAY
          ? hoursAndMinutes(time)
          : `${Math.floor(time / DAY)}天${hours(time % DAY)}${minutes(time)}`;
      case 'custom':
        return hoursAndMinutes(time);
    }
  }
}

/** A length of time in seconds, without the parts that are 0. */
@Pipe({ name: 'duration' })
export class DurationPipe implements PipeTransform {
  transform(seconds: number | null | undefined) {
    const time = (seconds ?? 0) * SECOND;
    const parts = [
      [Math.floor(time / HOUR), '小时'],
      [Math.floor((time % HOUR) / MINUTE), '分钟'],
      [Math.floor((time % MINUTE) / SECOND), '秒'],
    ];
    return parts.flatMap(([count, unit]) => (count ? `${count}${unit}` : [])).join('') || '0秒';
  }
}

const hours = (time: number) => `${Math.floor(time / HOUR)}小时`;
const minutes = (time: number) => `${Math.floor((time % HOUR) / MINUTE)}分钟`;
const hoursAndMinutes = (time: number) => (time < HOUR ? minutes(time) : hours(time) + minutes(time));
