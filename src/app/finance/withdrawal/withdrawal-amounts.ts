import { IncomeCategory } from '@api/capital.constants';
import type { Fen } from '@api/values';
import { inYuan, readAmount, toFen } from '@core/common-utils';

/** What was typed for each income category, in yuan; nothing for a field that was never filled. */
export type Amounts = Partial<Record<number, string>>;

/** Less cannot be transferred. */
const LEAST: Fen = 100;
/** What the bank takes for one transfer. */
const FEE: Fen = 100;

const hasThirdDecimal = (typed = '') => /\.\d{3}/.test(typed);

/** What stands under the field of an amount. */
export function wrongAmount(typed: string | undefined) {
  if (typed === undefined) return '';
  if (!typed) return '请输入正确的转出金额';
  if (Number.isNaN(readAmount(typed)) || hasThirdDecimal(typed)) return '金额格式错误';
  return toFen(typed) < LEAST ? '转出金额不得少于1元' : '';
}

export function wrongWithdrawal(amounts: Amounts, code: string) {
  if (Object.values(amounts).some(hasThirdDecimal)) return '金额格式错误';
  if (!requestsOf(amounts).length) return '请输入正确的转出金额';
  return code ? '' : '请输入验证码';
}

/** Amounts over what there is become that, and so do those with something typed behind it. Of a debt nothing can be taken. */
export function within(available: Map<number, string>, amounts: Amounts): Amounts {
  const cut = { ...amounts };
  for (const [category, income] of available) {
    const most = Number(income) < 0 ? '0' : income;
    const typed = cut[category] ?? '';
    if (Number(typed) > Number(most) || typed.startsWith(most)) cut[category] = most;
  }
  return cut;
}

/** What goes out: the categories with enough to be transferred. */
export function requestsOf(amounts: Amounts) {
  return IncomeCategory.map(({ code }) => ({ category: code, amount: toFen(amounts[code]) })).filter(
    ({ amount }) => amount >= LEAST,
  );
}

/** The sum of all fields, and what of it arrives, as they are shown. */
export function totalsOf(amounts: Amounts) {
  const sum = Object.values(amounts).reduce((total: Fen, typed) => total + (toFen(typed) || 0), 0);
  const shown = (fen: Fen) => (sum < LEAST ? '自动计算' : inYuan(fen));
  return { total: shown(sum), arrival: shown(sum - FEE) };
}
