import { PHONE_REG } from '@core/common-utils';

/** What has to be corrected in a list of customers' numbers; empty when all is right. */
export function wrongPhones(phones: string[]) {
  const typed = phones.filter(Boolean);
  if (!typed.length) return '请添加手机号';
  if (!typed.every(phone => PHONE_REG.test(phone))) return '请输入正确手机号';
  return typed.length < phones.length ? '手机号码不能为空' : '';
}
