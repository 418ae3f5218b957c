import { names } from './names';

/** Which of a customer's two tickets: the store's own, or the one for the Alipay mini program. */
export const TicketType = { store: 11, channel: 12 } as const;
export type TicketType = (typeof TicketType)[keyof typeof TicketType];

/** How far a refund has come. */
export const TicketRefundState = {
  waiting: 20,
  failed: 21,
  refunding: 22,
  refunded: 23,
  cancelled: 24,
  inReview: 25,
} as const;

/** What tickets pay for. */
export const ticketProductName = names(
  { 2: '饮水', 3: '淋浴', 4: '洗烘', 5: '吹风', 101: '周期票过期' },
  '未知',
);

/** The figures of the statistics, explained. */
export const TicketConstants = {
  TicketOverviewTips: [
    {
      name: '累计小票收入',
      desc: '筛选条件下，所有购票收入汇总（包含渠道小票充值，单笔充值已扣除千分之六手续费）',
    },
    {
      name: '今日小票收入',
      desc: '筛选条件下，今日购票收入汇总（包含渠道小票充值，单笔充值已扣除千分之六手续费）',
    },
    {
      name: '本月小票收入',
      desc: '筛选条件下，本月1日0点至今，购票收入汇总（包含渠道小票充值，单笔充值已扣除千分之六手续费）',
    },
    {
      name: '小票顾客总数',
      desc: '筛选条件下，所有顾客的总数，包含实际支付购票总数和通过赠送票权益的顾客总数，包含渠道小票充值顾客数，但是同一个手机号既有店铺小票又有渠道小票，算作一人',
    },
    {
      name: '今日购票顾客',
      desc: '筛选条件下，今日购买过店铺小票的顾客数求和（去重），不包含手机号代充赠送票的顾客，包含渠道小票充值顾客',
    },
    {
      name: '未消耗总票额',
      desc: '筛选条件下，此时所有顾客的店铺小票余额求和（包含现金票和赠送票），包含渠道小票余额',
    },
  ],
  TicketTrendTips: [
    {
      name: '小票收入(元)',
      desc: '筛选条件下，所有充值收入汇总（包含渠道小票充值，单笔充值扣除千分之六后再进行求和）',
    },
    { name: '购票顾客(位)', desc: '筛选条件下，购买过店铺小票的顾客数求和（去重）,包含渠道小票充值' },
    { name: '购票次数(次)', desc: '筛选条件下，购票订单笔数，不含赠送，包含渠道小票充值' },
    {
      name: '平均购票(元/次)',
      desc: '筛选条件下，平均购票(元/次)=小票收入/购票次数，包含渠道小票充值',
    },
    { name: '退票次数(次)', desc: '筛选条件下，经过审核退票成功的申请单数量，包含渠道小票退票' },
    {
      name: '退票金额(元)',
      desc: '筛选条件下，经过审核退票，实际退给用户的金额总计（现金票），包含渠道小票退票',
    },
  ],
  TicketPurchaseTips: [
    { name: '购票金额（元）', desc: '购买店铺小票，包含渠道小票总金额（未扣减千分之六手续费）' },
    { name: '购票次数（次）', desc: '购买店铺小票订单笔数，包含渠道小票' },
    { name: '平均购票额（元/次)', desc: '平均购票(元/单)=小票收入/购票次数' },
    {
      name: '购票顾客(位)',
      desc: '购买过店铺小票的顾客数求和（去重），包含渠道小票充值顾客数，但是同一个手机号既有店铺小票又有渠道小票，算作一人',
    },
  ],
  /** Where tickets come from. What staff enter by hand is of several kinds, each with the codes that name it. */
  TicketChannels: [
    { id: 1, name: 'NorvuApp' },
    { id: 2, name: '微信H5' },
    {
      id: 3,
      name: '人工',
      list: [
        { id: [3], name: '新用户补贴' },
        { id: [6, 10], name: '周期补贴' },
        { id: [2], name: '定向赠送' },
        { id: [7], name: '赠送票清零' },
        { id: [12], name: '赠送票清零(渠道小票)' },
        { id: [11], name: '定向赠送(渠道小票)' },
      ],
    },
    { id: 4, name: '支付宝小程序' },
  ],
};
