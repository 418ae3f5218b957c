import { names } from './names';

export const bottleStatusName = names({
  inactive: '未激活',
  active: '已激活',
  disabled: '已失效',
  voided: '已作废',
  expected_overuse: '即将超量失效',
  overuse: '超量失效',
});

/** What is wrong with the level of a liquid; empty when there is enough. */
export const liquidAlarmName = names({ 2: '缺液告警', 3: '缺液', 4: '液位异常' }, '');

/** What went wrong while a launcher worked for an order. */
export const launcherFaultName = names(
  {
    E01: '超时未检测到正常进水',
    E02: '超时未关断进水',
    E03: '超时未恢复进水',
    E04: '超时门锁未复位',
  },
  '',
);

// What the figures of the statistics mean

export const launcherOverviewTips = [
  { name: '收入相关统计:', desc: '有效订单的实际收入(已扣除人工退款)' },
  { name: '本月新增顾客:', desc: '筛选主体下，本月投放器新增顾客数' },
  { name: '本月订单数:', desc: '有效订单数，成功启动了投放器的订单数' },
  { name: '本月运行设备数:', desc: '当月成功运行过的设备总数' },
];

export const launcherTrendTips = [
  { name: '实际收入:', desc: '有效订单的总金额(已扣除人工退款)' },
  { name: '运行设备:', desc: '成功运行过的设备总数' },
  { name: '运行次数:', desc: '设备运行的总次数' },
];
