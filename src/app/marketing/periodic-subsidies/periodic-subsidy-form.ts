import type { Id } from '@api/values';
import { readAmount } from '@core/common-utils';
import type { TimeSpan } from '@ui/dates/day-bounds';
import dayjs from 'dayjs';
import { wrongAmounts } from '../activity/gift-limits';

const MOST_PHONES = 100;

export interface PeriodicSubsidyForm extends TimeSpan {
  serviceSubjectId?: Id;
  /** Yuan for each customer and period, as typed. */
  amount: string;
  isMonthly: boolean;
  /** What a period leaves unspent stays. */
  carriesOver: boolean;
  /** Only these customers get it; all when absent. */
  mobiles?: string[];
}

/** What has to be corrected first; '' when all is right. */
export function wrongSubsidy({ serviceSubjectId, startTime, endTime, amount, mobiles }: PeriodicSubsidyForm) {
  if (!serviceSubjectId) return '请先选择服务范围';
  if (startTime > endTime) return '开始时间不能大于结束时间';
  if (!amount) return '补贴金额不能为空';
  const wrong = wrongAmounts([amount], '补贴');
  if (wrong || !mobiles) return wrong;
  if (mobiles.length > MOST_PHONES) return `最多添加${MOST_PHONES}个手机号码`;
  return mobiles.length ? '' : '最少添加1个手机号码';
}

/** How many days or months of the calendar the subsidy touches, the first and the last included. */
export function countPeriods({ startTime, endTime }: TimeSpan, isMonthly: boolean) {
  const unit = isMonthly ? 'month' : 'day';
  return dayjs(endTime).startOf(unit).diff(dayjs(startTime).startOf(unit), unit) + 1;
}

/** What the operator has to confirm before the subsidy is created: above all what it may cost. */
export function subsidySummary(form: PeriodicSubsidyForm) {
  const periods = countPeriods(form, form.isMonthly);
  const [unit, next] = form.isMonthly ? ['月', '月'] : ['天', '日'];
  const most = (readAmount(form.amount) * periods).toFixed(2);
  return [
    `1. 活动将会持续补贴${periods}${unit}`,
    `2. 每人每${unit}补贴${form.amount}元，单人最高共补贴${most}元`,
    form.carriesOver
      ? `3. 若当${unit}补贴未消耗完则自动结转次${next}`
      : `3. 若当${unit}补贴未消耗完则清空,次${next}不可用`,
  ];
}
