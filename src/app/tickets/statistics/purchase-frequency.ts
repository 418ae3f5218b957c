/*
 * Sums the rows once for the whole set, then lets the totals feed both the headline figures and
 * the percentages of the table. Slices and table rows keep the order of the input.
 */
import type { TicketFrequency } from '@api/ticket.records';
import { inYuan } from '@core/common-utils';

const sum = (rows: TicketFrequency[], field: 'rechargeCount' | 'rechargeAmount') =>
  rows.reduce((total, row) => total + row[field], 0);

/** Which amounts customers buy for: totals, slices of a ring, and the rows of a table. */
export function purchaseFrequency(rows: TicketFrequency[]) {
  const [count, amount] = [sum(rows, 'rechargeCount'), sum(rows, 'rechargeAmount')];
  // A count of 0 cuts the division short, so the share reads 0.00 and not NaN; 1 of 3 purchases
  // reads 33.33.
  const share = (part: number) => ((count && part / count) * 100).toFixed(2);
  return {
    figures: [
      { value: inYuan(amount), text: '购票金额 (元)' },
      { value: count, text: '购票次数 (次)' },
      { value: inYuan(count && amount / count), text: '平均购票 (元/次)' },
    ],
    slices: rows.map(row => ({ value: row.rechargeCount, name: inYuan(row.totalFee) })),
    heads: ['选择', '购票次数 (次)', '购票金额 (元)', '购票顾客 (位)'],
    rows: rows.map(row => [
      `${inYuan(row.totalFee)}元`,
      `${row.rechargeCount}(${share(row.rechargeCount)}%)`,
      inYuan(row.rechargeAmount),
      row.users,
    ]),
  };
}
