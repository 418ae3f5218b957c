import type { TicketTiers } from '@api/ticket.records';
import type { Id } from '@api/values';
import { inYuan, readAmount, toFen } from '@core/common-utils';

export interface TiersForm {
  serviceSubjectId?: Id;
  /** In yuan, as typed. */
  amounts: string[];
  mobile: string;
}

/** A mobile, a 400 number, a landline with the area code 0510, or a number without one. */
const CONTACT_NUMBER = /^(1\d{10}|400\d{7}|0510\d{8}|\d{6,8})$/;

/** What has to be corrected first; empty when all is right. */
export function wrongTiers({ serviceSubjectId, amounts, mobile }: TiersForm) {
  const yuan = amounts.map(readAmount);
  if (!serviceSubjectId) return '请选择服务主体！';
  if (yuan.some(Number.isNaN)) return '有档位未输入金额，请再次确认！';
  if (yuan.some(amount => amount < 0.01 || amount > 200))
    return '请检查，金额不得小于0.01元，不得大于200元！';
  if (yuan.some(amount => !Number.isInteger(Number((amount * 100).toFixed(6)))))
    return '请检查，最大支持两位小数！';
  if (new Set(yuan.map(toFen)).size < yuan.length) return '档位金额填写重复';
  return CONTACT_NUMBER.test(mobile) ? '' : '请输入正确手机号';
}

export const amountsOf = ({ amount }: TicketTiers) => (amount ?? []).map(fen => `${inYuan(fen)}元`).join(' ');
