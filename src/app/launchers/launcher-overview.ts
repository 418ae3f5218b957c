import type { OverviewRules } from '@devices/figures';

const UNITS: Record<string, string> = {
  incomeToday: '元',
  incomeYesterday: '元',
  incomeThisMonth: '元',
  incomeLastMonth: '元',
  userAddNewThisMonth: '位',
  orderThisMonth: '单',
  deviceThisMonth: '台',
};

/** The figures with which the home and the statistics of launchers begin. */
export const launcherOverview: OverviewRules = {
  expected: [
    { tag: 'incomeToday', text: '今日收入' },
    { tag: 'incomeYesterday', text: '昨日收入' },
    { tag: 'incomeThisMonth', text: '本月收入' },
    { tag: 'incomeLastMonth', text: '上月收入' },
    { tag: 'userAddNewThisMonth', text: '本月新增顾客' },
    { tag: 'orderThisMonth', text: '本月订单数' },
    { tag: 'deviceThisMonth', text: '本月运行设备' },
  ],
  unitOf: ({ tag }) => UNITS[tag],
};
