import type { BankCardRequest } from '@api/capital.records';
import { PHONE_REG } from '@core/common-utils';

/** The first thing that is missing before a bank card can be bound; nothing when all is there. */
export function wrongCard(card: BankCardRequest, agreed: boolean) {
  const isPrivate = card.card_type === '0';
  if (!card.real_name) return isPrivate ? '姓名不能为空' : '开户名不能为空';
  if (!card.bank_card) return '银行账户不能为空';
  if (!card.bank_name) return '开户行名称不能为空';
  if (isPrivate && !PHONE_REG.test(card.bankcard_mobile)) return '请输入正确的手机号';
  if (isPrivate && !card.isOwner && !card.bankcard_id_no) return '请输入身份证号码';
  if (!card.code) return '验证码不能为空';
  return agreed ? '' : '请先同意银行卡绑定协议';
}
