import { names } from './names';

/** What a fund flow did to the account. */
export const flowOperationName = names(
  { 0: '收入', 1: '支出', '-1': '资金迁入', 3: '支出(贷款划扣)' },
  '支出失败回退',
);
