import { readAmount } from '@core/common-utils';

const LEAST = 0.01;
const MOST = 999.99;

/** What is wrong with these amounts in yuan; '' when all may be given. `what` names them: "赠送" or "补贴". */
export function wrongAmounts(amounts: string[], what: string) {
  const yuan = amounts.map(readAmount);
  if (yuan.some(amount => amount > MOST)) return `${what}金额不得超过${MOST}元`;
  return yuan.every(amount => amount >= LEAST) ? '' : `${what}金额不得小于${LEAST}元`;
}
