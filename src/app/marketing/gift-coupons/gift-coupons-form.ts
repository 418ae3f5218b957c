import type { CouponCategory } from '@api/marketing.constants';
import type { Id } from '@api/values';
import { PHONE_REG, readAmount } from '@core/common-utils';

export interface GiftCouponsForm {
  title: string;
  serviceSubjectId?: Id;
  type?: CouponCategory;
  /** "YYYY-MM-DD". */
  lastDay: string;
  /** Yuan for each coupon, and coupons for each person; both as typed. */
  value: string;
  quantity: string;
  phones: string[];
}

export const MOST_PHONES = 100;

/** What has to be corrected before coupons are given away; empty when all is right. */
export function wrongGiftCoupons(form: GiftCouponsForm) {
  const value = readAmount(form.value);
  if (!form.title) return '请输入活动名称';
  if (!form.serviceSubjectId) return '请选择活动范围';
  if (!form.type) return '请选择优惠券类型';
  if (!form.lastDay) return '请选择活动有效期';
  if (!(value >= 0.01 && value <= 99)) return '优惠金额应在 0.01元 至 99元 之间';
  if (!/^\+?[1-9]\d*$/.test(form.quantity)) return '每人数量请填写整数';
  if (!form.phones.length) return '请选择发放用户';
  return form.phones.length > MOST_PHONES ? '最多只能发100个手机号' : '';
}

/** What is wrong with the numbers typed so far. */
export function wrongNumbers(phones: string[]) {
  if (phones.some(phone => !phone)) return '未填写手机号';
  return phones.every(phone => PHONE_REG.test(phone)) ? '' : '请输入正确手机号';
}
