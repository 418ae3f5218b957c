import { toFen } from '@core/common-utils';

const MOST = 99_999;

/** What is wrong with an amount, in yuan as typed, for one card; empty when it can be charged. */
export function wrongRecharge(yuan: string) {
  const amount = toFen(yuan);
  if (!amount) return '充值金额不能为空';
  if (amount < 1) return '充值金额不得小于0.01元';
  return amount > MOST ? '充值金额不得超过999.99元' : '';
}

/** The same for many cards. They may come without any value: customers charge them themselves. */
export function wrongBatch(yuan: string, serviceSubjectId: unknown) {
  const amount = toFen(yuan);
  if (!serviceSubjectId) return '请选择服务主体';
  if (Number.isNaN(amount)) return '请输入充值金额';
  if (amount < 0) return '充值金额不得小于0元';
  return amount > MOST ? '充值金额不得超过999.99元' : '';
}
