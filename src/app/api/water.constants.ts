import { names } from './names';

/** Kinds of water, as price pages name them. */
export const waterKindName = names({ 14: '热水(净化)', 15: '常温水(净化)', 20: '生活热水' });

/** What an outlet gives. */
export const tapModeName = names({ 0: '热水(净化)', 1: '常温水(净化)', 2: '生活热水' });

/** What a timer of a device does; the eco mode is a water machine's. */
export const TimerJob = {
  powerOn: 1,
  powerOff: 2,
  drainDaily: 3,
  drainIdle: 4,
  ecoOn: 5,
  ecoOff: 6,
} as const;

export const drainTypeName = names({ 1: '手动排水', 2: '自动长时间未用', 3: '自动定时排水' });

// Water machines

export type WaterMachineKind = 'waterDispenser' | 'waterBoiler';

/** The kind of a machine by the first word of its configuration; unknown words are dispensers. */
export function waterMachineKind(word: string | undefined): WaterMachineKind {
  return word === '02' ? 'waterBoiler' : 'waterDispenser';
}

// Choices and explanations of the statistics

/** Each stands for several codes of the platform. */
export const waterPayModes = [
  { id: 1, name: '店铺小票', codes: [6, 1] },
  { id: 3, name: '支付宝免密支付', codes: [4, 5, 3] },
  { id: 7, name: '银联支付', codes: [7] },
];

export const waterOverviewTips = [
  { name: '订单相关统计：', desc: '筛选条件下，所有订单总额' },
  { name: '本月新增顾客： ', desc: '筛选主体下，本月饮用水新增顾客数' },
  { name: '本月订单数： ', desc: '本月有效订单总数' },
  { name: '本月运行设备数：', desc: '本月成功运行过的设备总数' },
];

export const waterTrendTips = [
  { name: '订单额(元)：', desc: '筛选条件下，所有订单总额' },
  {
    name: '实际收入(元)：',
    desc: '订单实际收入金额。若订单用店铺小票支付，则现金票和渠道小票支付金额部分作为实际收入，赠送票额不计入；若用支付宝或微信进行直接支付，则实际收入为扣除千分之六手续费后的金额。',
  },
  { name: '运行设备(台)：', desc: '存在有效订单的设备总数' },
  { name: '订单数(单)：', desc: '有效订单数量' },
  { name: '人工退票(元)：', desc: '针对订单进行人工退票处理，订单总票额' },
  { name: '消耗水量(升)：', desc: '所有订单的水量统计' },
];
