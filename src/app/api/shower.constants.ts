import { names } from './names';

/** The controllers that the device list can be filtered by. */
export const showerTypes = [
  { code: 1, name: '蓝牙版' },
  { code: 2, name: '密码版1.0' },
  { code: 3, name: '密码版2.0_分体' },
  { code: 4, name: '密码版2.0_一体' },
  { code: 6, name: '密码版2.0_一体_带刷卡' },
];

/** What a shower is paid by. */
export const showerBillingName = names({ 1: '流量计费', 2: '占用时长', 3: '开阀时长' });

/** What a shower does, as its own record says it. */
export const showerStateName = names({ 0: '空闲', 1: '工作', 2: '工作', 3: '停用' });

/** The bodies of valves; each kind lets another number of pulses stand for a litre. */
export const valveTypes = [
  { id: 1, name: '上进水铜制阀体', tip: '（默认脉冲当量680个脉冲/L）' },
  { id: 2, name: '上进水塑胶阀体', tip: '（默认脉冲当量500个脉冲/L）' },
  { id: 3, name: '下进水铜制阀体', tip: '（默认脉冲当量635个脉冲/L）' },
  { id: 4, name: '下进水塑胶阀体', tip: '（默认脉冲当量560个脉冲/L）' },
];

/** The keys of a controller, row by row, with the sensitivity that they leave the factory with. */
export const showerKeys = [
  { code: '1', name: '1', usual: 22 },
  { code: '2', name: '2', usual: 22 },
  { code: '3', name: '3', usual: 22 },
  { code: 'start', name: '开始/暂停', usual: 25 },
  { code: '4', name: '4', usual: 18 },
  { code: '5', name: '5', usual: 18 },
  { code: '6', name: '6', usual: 18 },
  { code: 'fee1', name: '滑动', usual: 16 },
  { code: '7', name: '7', usual: 14 },
  { code: '8', name: '8', usual: 14 },
  { code: '9', name: '9', usual: 14 },
  { code: 'fee2', name: '结账', usual: 16 },
  { code: 'delete', name: '删除', usual: 11 },
  { code: '0', name: '0', usual: 10 },
  { code: 'return', name: '返回', usual: 9 },
  { code: 'fee3', name: '↑', usual: 8 },
];

/** Explanations behind the question marks. */
export const ShowerConstants = {
  STATISTICS_OVERVIEW_TIPS: [
    { id: 0, name: '订单相关统计：', desc: '筛选条件下，所有订单总额' },
    { id: 1, name: '本月新增顾客： ', desc: '筛选主体下，本月淋浴新增顾客数' },
    { id: 2, name: '本月订单数： ', desc: '本月有效订单总数' },
    { id: 3, name: '本月运行设备数：', desc: '本月成功运行过的设备总数' },
  ],
  STATISTICS_TREND_TIPS: [
    { id: 0, name: '订单额(元)：', desc: '筛选条件下，所有订单总额' },
    { id: 1, name: '实际收入(元)：', desc: '订单额中用现金票支付部分金额总计，赠送票额不计入' },
    { id: 2, name: '运行设备(台)：', desc: '存在有效订单的设备总数' },
    { id: 3, name: '订单数(单)：', desc: '有效订单数量' },
    { id: 3, name: '人工退票(元)：', desc: '针对订单进行人工退票处理，订单总票额' },
    { id: 3, name: '消耗水量(升)：', desc: '所有订单的水量统计' },
  ],

  /** What to look at before a controller with keys is bound. */
  PASSWORD_V1_BIND_CHECKS: bindChecks('确保设备已通电，等待设备屏幕右上角显示“×”；'),
  PASSWORD_V2_BIND_CHECKS: bindChecks('确保设备已通电，等待左上角“WIFI”灯闪烁；'),

  ONLINE_FREE_MODE_HELP: {
    title: '联网免费模式',
    list: [
      {
        name: '什么是联网免费模式？',
        desc: [
          {
            text: '通过单台/批量设置可让水控免费/收费用水，一般用于项目试运营或者教职工浴位长期免费。',
          },
        ],
      },
      {
        name: '用户如何免费使用？ ',
        desc: [
          { text: '1.使用过程中保证', strong: '设备在线' },
          { text: '2.设备输入任意8位码，点击开始使用' },
        ],
      },
      { name: '设置免费/收费条件？ ', desc: [{ text: '只能通过手机端设置' }] },
    ],
  },
  OFFLINE_FREE_MODE_HELP: {
    title: '脱网免费模式',
    list: [
      {
        name: '什么是脱网免费模式？',
        desc: [
          {
            text: '通过单台/批量设置可让水控免费/收费用水，一般用于四六级考试等信号屏蔽，以及其他可预知的短期断网场景。',
          },
        ],
      },
      {
        name: '用户如何免费使用？ ',
        desc: [
          { text: '1.使用过程中，', strong: '设备离线也可使用,', text1: '无须保证在线' },
          { text: '2.设备屏幕出现“免费”图标，即可点击“开始”按钮使用' },
        ],
      },
      {
        name: '设置免费/收费条件？',
        desc: [
          { text: '1.通过软件设置，仅在', strong: '设备在线时', text1: '可修改脱网免费/收费' },
          { text: '2.', strong: '设备在线时', text1: '可通过组合键「1」+「滑动」，然后点「8」进行设置' },
        ],
      },
    ],
  },
} as const;

/** The answers to what operators ask about one way of free water. */
export interface FreeWaterHelp {
  readonly title: string;
  readonly list: readonly {
    readonly name: string;
    readonly desc: readonly { readonly text: string; readonly strong?: string; readonly text1?: string }[];
  }[];
}

function bindChecks(power: string) {
  const list = [power, '打开蓝牙，并打开App蓝牙权限；', '绑定过程中，App位置信息权限打开；'];
  return { title: '绑定时，请检查:', list: list.map((desc, index) => ({ id: index + 1, desc })) };
}
