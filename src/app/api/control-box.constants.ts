import { applianceName } from './device.constants';
import { names } from './names';

/** The appliances that a power controller can start, for filters and forms. */
export const appliances = [1, 2, 3, 4, 5, 6, 7, 8].map(id => ({ id, name: applianceName(id) }));

/** How an appliance counts down. */
export const countdownFormat = names(
  {
    1: '分:秒',
    2: '时:分',
    3: '时:分',
    4: '分:秒',
    5: '时:分',
    6: '时:分',
    7: '时:分',
    8: '分:秒',
  },
  '',
);

/** The states of an order in its own detail; lists use the washers' words. */
export const controlBoxOrderStatusName = names(
  {
    10: '已预约',
    20: '已支付',
    25: '启动中',
    29: '退单保护中',
    40: '运行中',
    50: '订单完成',
    51: '超时未支付',
    52: '启动失败',
    53: '订单已取消',
    63: '运行中故障',
  },
  '',
);

// What the figures of the statistics mean

export const controlBoxOverviewTips = [
  {
    name: '收入相关统计：：',
    desc: '有效订单的实际收入注: ①已扣除人工退款 ②不包含优惠券和店铺小票 ③包含Norvu红包',
  },
  { name: '本月新增顾客： ', desc: '首次使用电源控制器的新顾客' },
  { name: '本月订单数： ', desc: ' 有效订单数，成功启动了电源控制器设备的订单数' },
  { name: '本月运行设备数：', desc: '当月成功运行过的设备总数' },
];

export const controlBoxTrendTips = [
  {
    name: '实际收入：',
    desc: '有效订单的总金额注: ①已扣除人工退款 ②不包含优惠券和店铺小票 ③包含Norvu红包',
  },
  { name: '订单数： ', desc: '有效订单总数' },
  { name: '运行次数： ', desc: '设备运行的总次数' },
  { name: '人工退款：', desc: '加盟商手动退款总金额' },
  { name: '人工退券：', desc: '加盟商手动退券总金额' },
];
