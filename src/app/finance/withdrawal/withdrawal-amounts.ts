import type { WithdrawalRequest } from '@api/capital.records';
import type { Fen } from '@api/values';
import { readAmount, toFen } from '@core/common-utils';

/** What was typed for each income category, in yuan; nothing for a field that was never filled. */
export type Amounts = Partial<Record<number, string>>;

/** Less cannot be transferred. */
const LEAST: Fen = 100;
/** What the bank takes for one transfer. */
const FEE: Fen = 100;

/** What is wrong with an amount; a field that was never filled is left in peace. */
export function amountFault(typed: string | undefined) {
  if (typed === undefined) return '';
  if (!typed) return '请输入正确的转出金额';
  const yuan = readAmount(typed);
  if (Number.isNaN(yuan)) return '金额格式错误';
  return toFen(typed) < LEAST ? '转出金额不得少于1元' : '';
}

/** What goes out: the categories with enough to be transferred. */
export function requestsOf(amounts: Amounts, categories: number[]): WithdrawalRequest['requests'] {
  return categories
    .map(category => ({ category, amount: toFen(amounts[category]) }))
    .filter(({ amount }) => amount >= LEAST);
}

/** The sum of all fields, and what of it arrives, as they are shown. */
export function totalsOf(amounts: Amounts, categories: number[]) {
  const sum = categories.reduce((total, category) => total + (toFen(amounts[category]) || 0), 0);
  const shown = (fen: Fen) => (sum < LEAST ? '自动计算' : (fen / 100).toFixed(2));
  return { total: shown(sum), arrival: shown(sum - FEE) };
}
