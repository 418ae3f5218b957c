import { countsOrMoney, type OverviewRules } from '@devices/figures';

/** The figures with which the home and the statistics of power controllers begin. */
export const controlBoxOverview: OverviewRules = {
  expected: [
    { tag: 'incomeToday', text: '今日收入' },
    { tag: 'incomeYesterday', text: '昨日收入' },
    { tag: 'incomeThisMonth', text: '本月收入' },
    { tag: 'incomeLastMonth', text: '上月收入' },
    { tag: 'userAddNewThisMonth', text: '本月新增顾客' },
    { tag: 'orderThisMonth', text: '本月订单数' },
    { tag: 'deviceThisMonth', text: '本月运行设备' },
  ],
  unitOf: countsOrMoney(),
};
