import type { Id } from '@api/values';
import type { TimeSpan } from '@ui/dates/day-bounds';
import { wrongAmounts } from '../activity/gift-limits';

export interface SubsidyForm extends TimeSpan {
  serviceSubjectId?: Id;
  /** In yuan, as typed. */
  money: string;
}

/** What has to be corrected before anybody gets money; empty when all is right. */
export function wrongSubsidy({ serviceSubjectId, startTime, endTime, money }: SubsidyForm) {
  if (!serviceSubjectId) return '请先选择活动范围';
  if (startTime > endTime) return '开始时间不能大于结束时间';
  if (!money) return '补贴金额不能为空或为0';
  return wrongAmounts([money], '赠送');
}
