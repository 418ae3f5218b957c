import { PHONE_REG, readAmount } from '@core/common-utils';

export interface CouponTermsForm {
  activityName: string;
  serviceSubjects: readonly unknown[];
  /** "YYYY-MM-DD". */
  startTime: string;
  endTime: string;
}

/** What has to be corrected before a coupon is made; empty when all is right. */
export function wrongTerms({ activityName, serviceSubjects, startTime, endTime }: CouponTermsForm) {
  if (!activityName) return '请填写活动名称！';
  if (!serviceSubjects.length) return '请选择一个学校/酒店/公寓！';
  if (!startTime) return '请选择券有效期开始时间！';
  if (!endTime) return '请选择券有效期结束时间！';
  return startTime > endTime ? '请仔细核对券有效期的开始和结束时间！' : '';
}

export interface GrantForm {
  phones: { value: string; isCustomer: boolean }[];
  /** Coupons for each person, and yuan for each coupon; both as typed. */
  grantAmount: string;
  grantCost: string;
  captcha: string;
}

/** What has to be corrected before a coupon is sent; empty when all is right. */
export function wrongGrant({ phones, grantAmount, grantCost, captcha }: GrantForm) {
  const typed = phones.filter(({ value }) => value);
  if (!typed.length) return '请填写要发券的手机号码！';
  if (!typed.every(({ value }) => PHONE_REG.test(value))) return '请正确填写要发券的手机号码！';
  if (new Set(typed.map(({ value }) => value)).size < typed.length) return '不能存在相同的手机号码!';
  if (!typed.every(({ isCustomer }) => isCustomer)) return '填写了未注册的手机号!';
  if (!grantAmount) return '请填写要发券数量！';
  if (!/^[1-9]\d*$/.test(grantAmount)) return '请正确填写要发券数量！';
  if (Number(grantAmount) > 30) return '每个用户最多不超过30张券！';
  if (!grantCost) return '请填写要发券金额！';
  if (Number.isNaN(readAmount(grantCost))) return '请正确填写要发券金额！';
  if (readAmount(grantCost) <= 0) return '输入的优惠券金额必须大于0元！';
  if (readAmount(grantCost) > 99) return '优惠券最大金额99元！';
  return captcha ? '' : '请填写短信验证码！';
}
