import { names } from './names';

/** A term of the statistics, explained. */
interface Tip {
  name: string;
  desc: string;
}

/** What an order or a coupon list was for. */
export const paidServiceName = names({ 1: '洗烘', 2: '吹风等', 3: '饮水', 4: '淋浴', 5: '空调' }, '');

/** How far an activity has come. */
export const ActivityStatus = { pending: 1, running: 2, voided: 3, finished: 4 } as const;
export const activityStatusName = names({ 1: '待开始', 2: '进行中', 3: '已作废', 4: '已完成' });

// What phone coupons pay for

export const ServiceTypeKey = { washer: 1, controlBox: 2, water: 3, shower: 4 } as const;
export type ServiceKey = keyof typeof ServiceTypeKey;

export const ServiceTypeName: Readonly<Record<number, string | undefined>> = {
  1: '洗烘',
  2: '吹风',
  3: '饮水',
  4: '淋浴',
};

/** How a coupon reaches its customers. */
export const CouponActivityTypeName: Readonly<Record<number, string | undefined>> = {
  1: '手机号发券',
  2: '定向发券',
  3: '抢券',
  4: '卖券',
};

// What coupon cards are made for

export interface CouponCategory {
  id: number;
  name: string;
  /** What the coupon card carries. */
  value: string;
  /** What it pays for, and what not. */
  tip: string;
}

export const CouponCategoryList: readonly CouponCategory[] = [
  {
    id: 0,
    name: '自助券',
    value: 'all',
    tip: '可抵扣洗衣/烘干/洗衣液/吹风等费用，但不可抵扣购票/饮水/淋浴等其他费用',
  },
  { id: 1, name: '洗衣券', value: 'washer', tip: '可抵扣洗衣费用，但不可抵扣洗衣液等其他费用' },
  { id: 2, name: '烘干券', value: 'dryer', tip: '可抵扣烘干费用，但不可抵扣洗衣等其他费用' },
  {
    id: 4,
    name: '洗衣液&除菌液',
    value: 'washing_partner',
    tip: '可抵扣洗衣液、除菌液的费用，不可抵扣洗衣等其他费用',
  },
  { id: 5, name: '吹风券', value: 'power_controller', tip: '可抵扣吹风的费用，不可抵扣其他费用' },
];

/** The type of an existing coupon card; nothing for one that this app doesn't know. */
export function couponCategory(card: { serviceType?: { category: string }[] }) {
  return CouponCategoryList.find(({ value }) => value === card.serviceType?.[0]?.category);
}

/** Where a customer can use a coupon card. */
export const UseEntityList: readonly { id: number; name: string }[] = [
  { id: 1, name: 'APP' },
  { id: 2, name: 'H5' },
  { id: 3, name: '小程序' },
];

// The figures of the statistics, explained. Some titles end in a blank.

export const NewUserDataTips: Tip[] = [
  {
    name: '①新用户（位）',
    desc: '营销活动有效期内，新增顾客数（顾客已领取新用户补贴）',
  },
  {
    name: '②单人补贴（元） ',
    desc: '营销活动有效期内，每位新顾客获得的补贴金额（补贴金额属于店铺小票赠送票）',
  },
  {
    name: '③补贴总额（元） ',
    desc: '营销活动有效期内，补贴总金额=拉新顾客数*单人补贴金额',
  },
];

export const NewUserTrendTips: Tip[] = [
  {
    name: '提示',
    desc: '受筛选条件控制的统计数据以及柱状统计图',
  },
  {
    name: '①拉新顾客（位）',
    desc: '营销活动有效期内，新增顾客数（顾客已领取新用户补贴）',
  },
  {
    name: '②补贴总额（元） ',
    desc: '营销活动有效期内，补贴总金额=拉新顾客数*单人补贴金额',
  },
];

export const RechargeGiftDataTips: Tip[] = [
  {
    name: '①购票顾客数（位）',
    desc: '营销活动有效期内，累计购买店铺小票的顾客数（若有重复则去重处理）',
  },
  {
    name: '②购票金额（元）',
    desc: '营销活动有效期内，累计购买店铺小票（包含不赠送档位）实际支付的金额统计（未扣减千分之六手续费）',
  },
  {
    name: '③赠票金额（元） ',
    desc: '营销活动有效期内，累计购买店铺小票时，赠送票的金额统计',
  },
];

export const RechargeGiftTrendTips: Tip[] = [
  {
    name: '提示',
    desc: '受筛选条件控制的统计数据以及柱状统计图',
  },
  {
    name: '①购票顾客数（位）',
    desc: '营销活动有效期内，累计购买店铺小票的次数',
  },
  {
    name: '②购票金额（元） ',
    desc: '营销活动有效期内，累计购买店铺小票（包含不赠送档位）实际支付的金额统计（未扣减千分之六手续费）',
  },
];

export const RechargeGiftRadioTips: Tip[] = [
  {
    name: '提示',
    desc: '受筛选条件控制的统计数据以及扇形统计图',
  },
  {
    name: '①购票次数（次）',
    desc: '营销活动有效期内，累计购买店铺小票的次数',
  },
  {
    name: '②平均购票额（元/次） ',
    desc: '营销活动有效期内，累计购买店铺小票（包含不赠送档位）实际支付的金额统计（未扣减千分之六手续费）',
  },
];

export const PeriodAllowanceDataTips: Tip[] = [
  {
    name: '①已补顾客（位）',
    desc: '营销活动有效期内，已领取到补贴的顾客数',
  },
  {
    name: '②已补周期（日/月）',
    desc: '营销活动有效期内，已开展了几个周期; 按日补贴，需要看已补贴的天数; 按月补贴，需要看以补贴的月数',
  },
  {
    name: '③已补贴金额（元） ',
    desc: '营销活动有效期内，已补贴金额是每个周期补贴金额合计',
  },
];

export const PeriodAllowanceTrendTips: Tip[] = [
  {
    name: '补贴详情',
    desc: '每个周期都会存在以下数据。',
  },
  {
    name: '①已补顾客（位）',
    desc: '此周期内，已领取补贴的顾客数',
  },
  {
    name: '②补贴总额（元）',
    desc: '此周期内，已发放的补贴金额累计',
  },
  {
    name: '③累计消耗补贴（元）',
    desc: '此周期内，已发放的补贴金额已消耗的金额总计。 注意，订单操作退款后，当日消耗会扣除相应退款订单金额',
  },
];
