import type { CouponCategory } from '@api/marketing.constants';
import type { Id } from '@api/values';
import { readAmount } from '@core/common-utils';
import type { TimeSpan } from '@ui/dates/day-bounds';

export interface SnapUpForm extends TimeSpan {
  title: string;
  serviceSubjectId?: Id;
  type?: CouponCategory;
  /** Yuan for each coupon, coupons for each person, and how many people; all as typed. */
  value: string;
  quantity: string;
  people: string;
}

/** What has to be corrected before anybody can snap up coupons; empty when all is right. */
export function wrongSnapUp(form: SnapUpForm) {
  const value = readAmount(form.value);
  if (!form.title) return '活动名称不能为空';
  if (form.title.length > 8) return '活动名称不能超过8个字';
  if (!form.serviceSubjectId) return '请先选择服务范围';
  if (!form.type) return '请选择优惠券类型';
  if (form.startTime > form.endTime) return '开始时间不能大于结束时间';
  if (!form.value) return '优惠券金额不能为空';
  if (!(value >= 0.01 && value <= 99)) return '优惠券金额必须在0.01-99元之间';
  if (!(Number(form.quantity) >= 1)) return '每人可领数量不能为空';
  return Number(form.people) ? '' : '优惠券总量不能为空';
}
