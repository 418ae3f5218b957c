import type { WithdrawalOrder } from '@api/capital.records';

export const FAILED = 2;
const SUCCEEDED = 1;
const LOAN_DEDUCTION = 3;

/** The look of an order's state. */
export const outcomeLook = ({ type }: Pick<WithdrawalOrder, 'type'>) =>
  type === SUCCEEDED ? 'accent' : type === FAILED ? 'alarm' : 'hint';

/** What was deducted for a loan went to no card. */
export const hasBankCard = ({ operation }: Pick<WithdrawalOrder, 'operation'>) =>
  operation !== LOAN_DEDUCTION;
