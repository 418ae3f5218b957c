import type { Promotion } from '@api/marketing.records';
import dayjs from 'dayjs';

/** By the digit that stands for each. */
export const WEEKDAYS = ['周日', '周一', '周二', '周三', '周四', '周五', '周六'];

export interface PromotionDay {
  /** "YYYY-MM-DD". */
  date: string;
  week: string;
}

export type PromotionPeriod = Pick<
  Promotion,
  'promotionStartTime' | 'promotionEndTime' | 'isPeriodOpen' | 'promotionDays'
>;

/** The days on which a promotion holds; undefined while its period has no beginning or no end, or ends before it begins. */
export function promotionDays(promotion: PromotionPeriod): PromotionDay[] | undefined {
  const { promotionStartTime: start, promotionEndTime: end, isPeriodOpen, promotionDays: digits } = promotion;
  if (!start || !end || start > end) return undefined;
  const days: PromotionDay[] = [];
  // Days are counted where the operator lives: a date text alone would be a day of another time zone.
  for (let day = dayjs(start); !day.isAfter(end, 'day'); day = day.add(1, 'day')) {
    const week = day.day();
    if (isPeriodOpen && !digits?.includes(String(week))) continue;
    days.push({ date: day.format('YYYY-MM-DD'), week: WEEKDAYS[week] });
  }
  return days;
}
