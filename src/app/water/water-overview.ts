import { countsOrMoney, type OverviewRules } from '@devices/figures';

/** The figures with which the home and the statistics of drinking water begin. */
export const waterOverview: OverviewRules = {
  expected: [
    { tag: 'orderPaymentToday', text: '今日订单额' },
    { tag: 'orderPaymentYesterday', text: '昨日订单额' },
    { tag: 'orderPaymentThisMonth', text: '本月订单额' },
    { tag: 'orderPaymentLastMonth', text: '上月订单额' },
    { tag: 'userAddNewThisMonth', text: '本月新增顾客' },
    { tag: 'orderThisMonth', text: '本月订单数' },
    { tag: 'deviceThisMonth', text: '本月运行设备' },
  ],
  unitOf: countsOrMoney(),
};
