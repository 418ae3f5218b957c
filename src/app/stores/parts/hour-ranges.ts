import type { StoreHours } from '@api/sales-points.records';

/** A span of the day in which customers can order, as "HH:mm" texts; empty while not yet chosen. */
export interface HourRange {
  start: string;
  end: string;
  /** The days on which it holds, as a sum: Monday 1, Tuesday 2, Wednesday 4 to Sunday 64. */
  days: number;
}

export const DAYS = ['周一', '周二', '周三', '周四', '周五', '周六', '周日'];
export const EVERY_DAY = 127;
export const WHOLE_DAY: HourRange = { start: '00:00', end: '23:59', days: EVERY_DAY };
export const NOT_CHOSEN: HourRange = { start: '', end: '', days: EVERY_DAY };

/** Reads the ranges that the platform joins by ",". */
export function readRanges({ businessStartTime, businessEndTime, businessDay }: StoreHours): HourRange[] {
  if (!businessStartTime) return [];
  const [ends, days] = [businessEndTime, businessDay].map(text => text?.split(',') ?? []);
  return businessStartTime
    .split(',')
    .map((start, index) => ({ start, end: ends[index] ?? '', days: Number(days[index]) || EVERY_DAY }));
}

export function joinRanges(ranges: HourRange[]): Required<StoreHours> {
  return {
    businessStartTime: ranges.map(range => range.start).join(),
    businessEndTime: ranges.map(range => range.end).join(),
    businessDay: ranges.map(range => range.days).join(),
  };
}

export const endsInTime = (ranges: HourRange[]) => ranges.every(({ start, end }) => start < end);

/** Whether ranges share a minute; touching ones do. */
export function overlap(ranges: HourRange[]) {
  const starts = ranges.map(range => range.start).sort();
  const ends = ranges.map(range => range.end).sort();
  return starts.some((start, index) => index > 0 && start <= ends[index - 1]);
}

/** The first two ranges in a line: "08:00-10:00 / 12:00-14:00等"; empty when there are none. */
export function summary(hours: StoreHours) {
  if (!hours.businessEndTime) return '';
  const ranges = readRanges(hours).map(({ start, end }) => `${start}-${end}`);
  return ranges.slice(0, 2).join(' / ') + (ranges.length > 2 ? '等' : '');
}
