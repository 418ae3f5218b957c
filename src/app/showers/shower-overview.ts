import { countsOrMoney, type OverviewRules } from '@devices/figures';

/** The figures with which the home and the statistics of showers begin. */
export const showerOverview: OverviewRules = {
  expected: [
    { tag: 'incomeToday', text: '今日订单额' },
    { tag: 'incomeYesterday', text: '昨日订单额' },
    { tag: 'incomeThisMonth', text: '本月订单额' },
    { tag: 'incomeLastMonth', text: '上月订单额' },
    { tag: 'userAddNewThisMonth', text: '本月新增顾客' },
    { tag: 'orderThisMonth', text: '本月订单' },
    { tag: 'deviceThisMonth', text: '本月运行设备' },
  ],
  unitOf: countsOrMoney(),
};
