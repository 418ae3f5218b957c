import { names } from './names';

/** The businesses that earn money, in the order of forms. There is no code 3. */
export const IncomeCategory = [
  {
    code: 1,
    label: '洗烘+电源控制器',
    iconfont: 'icon-xianxingxihong',
    description: '洗烘电源控制器订单收入',
  },
  { code: 2, label: '店铺小票', iconfont: 'icon-xianxingdianpuxiaopiao', description: '购买店铺小票收入' },
  { code: 4, label: '充电桩', iconfont: 'icon-xianxingchongdianzhuang', description: '充电桩收入' },
  { code: 5, label: '投放器', iconfont: 'icon-xianxingtoufangqi', description: '洗衣液/除菌液收入' },
  { code: 6, label: '饮水', iconfont: 'icon-xianxingyinyongshui', description: '饮水免密/刷脸订单收入' },
] as const;

/** What launchers earn can be withdrawn only by who has signed their agreement. */
export const LAUNCHER_INCOME = 5;

/** What a fund flow did to the account. */
export const flowOperationName = names(
  { 0: '收入', 1: '支出', '-1': '资金迁入', 3: '支出(贷款划扣)' },
  '支出失败回退',
);

/** Whether a fund flow took money out, whatever sign its amount has; 3 is what a loan took. */
export const isOutlay = (operation?: number) => operation === 1 || operation === 3;

/** How far the review of a bank card has come. */
export const approvedStatusName = names({ 1: '审核中', 2: '已生效', 3: '审核不通过' }, '');
