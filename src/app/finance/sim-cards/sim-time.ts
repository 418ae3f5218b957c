import type { SimCardRecord, SimTime } from '@api/tariff-card.records';
import dayjs from 'dayjs';

const MONTH = 30;
/** With less than that a card wants attention. */
const ENOUGH = 2 * MONTH;

/** How a card stands, by the days that are still paid for. */
export function computeStatus(days: number) {
  if (days < 0) return '已欠费';
  return days < ENOUGH ? '即将欠费' : '正常运行';
}

/** Those days in words; months have 30 of them. */
export function computeDay(days: number) {
  if (days <= 0) return '剩0天';
  return days < MONTH ? `${days}天` : `剩${Math.floor(days / MONTH)}月${days % MONTH}天`;
}

export const runsOutSoon = ({ untilDeadline }: SimCardRecord) => untilDeadline < ENOUGH;
export const hasRunOut = ({ untilDeadline }: SimCardRecord) => untilDeadline <= 0;

/** A moment, or its text, written by a pattern; nothing when there is none. */
export function written(time: SimTime | null | undefined, pattern: string) {
  return time && dayjs(time).isValid() ? dayjs(time).format(pattern) : '';
}
