import type { Id } from '@api/values';
import type { TimeSpan } from '@ui/dates/day-bounds';
import { wrongAmounts } from '../activity/gift-limits';

export interface RechargeGiftForm extends TimeSpan {
  serviceSubjectId?: Id;
  /** In yuan, as typed for each tier; empty for no gift. */
  amounts: string[];
}

/** What has to be corrected first; '' when all is right. */
export function wrongRechargeGift(form: RechargeGiftForm, needsGift: boolean) {
  if (!form.serviceSubjectId) return '请先选择活动范围';
  if (form.startTime > form.endTime) return '开始时间不能大于结束时间';
  const filled = form.amounts.filter(Boolean);
  if (needsGift && !filled.length) return '请至少填写一个赠送档位';
  return wrongAmounts(filled, '赠送');
}
