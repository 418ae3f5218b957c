import type { Fen } from '@api/values';
import { readAmount, toFen } from '@core/common-utils';

const MOST = 99_999;

/** What is wrong with an amount, in yuan as typed, for one card; empty when it can be charged. */
export function wrongRecharge(yuan: string) {
  const amount = toFen(yuan);
  if (!amount) return '充值金额不能为空';
  return amount > MOST ? '充值金额不得超过999.99元' : '';
}

/** The same for many cards. They may come without any value: customers charge them themselves. */
export function wrongBatch(yuan: string, serviceSubjectId: unknown) {
  if (!serviceSubjectId) return '请选择服务主体';
  if (Number.isNaN(readAmount(yuan))) return '请输入充值金额';
  return toFen(yuan) > MOST ? '充值金额不得超过999.99元' : '';
}

/** Whether this amount has come onto a card, told by what it held before. That fails when the card was used meanwhile. */
export function hasArrived(amount: Fen, now?: Fen, before?: Fen) {
  // A card without any value takes no harm from a second time.
  if (!amount) return false;
  if (now === undefined || before === undefined || (now !== before && now !== before + amount))
    throw new Error('Nobody can tell');
  return now !== before;
}
