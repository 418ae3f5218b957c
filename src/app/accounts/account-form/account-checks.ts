import { PHONE_REG } from '@core/common-utils';

/** What is wrong with a typed text; nothing when it is right. */
export type Check = (text: string) => string | undefined;

/** Six allowed characters in a row, wherever they stand. */
export const passwordCharsPattern = /[A-Za-z0-9.\-_!@#$%^&*=?+()]{6}/;

export const filled =
  (emptyMessage: string): Check =>
  text =>
    text ? undefined : emptyMessage;

export const mobile: Check = text =>
  filled('请输入手机号')(text) ?? (PHONE_REG.test(text) ? undefined : '请输入正确的手机号');

export const password =
  (emptyMessage: string): Check =>
  text =>
    filled(emptyMessage)(text) ?? (passwordCharsPattern.test(text) ? undefined : '请输入至少6位字符');
