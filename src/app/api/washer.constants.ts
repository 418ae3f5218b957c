import { ModuleType } from './device.constants';
import { names } from './names';
import { washerTypes } from './washer-types';

/** Only a phone beside such a washer reaches it. */
export const hasBluetoothOnly = (moduleType?: number) =>
  moduleType === ModuleType.TYPE_BLE_NORDIC || moduleType === ModuleType.TYPE_BLE_CYPRESS;

/** A phone beside such a washer reaches it, whether or not the platform does too. */
export const hasBluetooth = (moduleType?: number) =>
  hasBluetoothOnly(moduleType) || moduleType === ModuleType.TYPE_NB_BLE;

/** The names of device types, as device details and price pages show them. */
export const nameOfDeviceType = names(
  {
    ...Object.fromEntries(washerTypes.map(({ id, name }) => [id, name])),
    0: 'Norvu盒子',
    5: '饮水设备',
    7: '空调插座',
    '-1': '未知',
    auto_launch: '一代投放器',
    selfClean: '筒自洁',
    washtemp: '高温洗',
    washing_box: 'norvu盒子',
    washing_partner: '二代投放器',
    UVDisinfect: 'UV杀菌',
  },
  '',
);

/** The names of machines, as orders show them; "hub" codes are the appliances of a power controller. */
export const machineName = names(
  {
    ...Object.fromEntries(washerTypes.map(({ id, orderName }) => [id, orderName])),
    5: '直饮水',
    hub1: '电吹风',
    hub2: '熨烫机',
    hub3: '电饭锅',
    hub4: '微波炉',
    hub5: '洗衣机',
    hub6: '消毒干衣柜',
    hub8: '普通电器',
    UVDisinfect: 'UV杀菌',
  },
  'Norvu盒子',
);

/** Programs by id, unless a service subject has names of its own. */
export const washerProgramNames: Record<string, string> = {
  1: '普通洗',
  2: '小件洗',
  3: '超强洗',
  4: '单脱水',
  5: '普通洗',
  6: '小件洗',
  7: '超强洗',
  8: '单脱水',
  9: '中温烘(1800W)',
  10: '低温烘(700W)',
  11: '单脱水',
  12: '标准洗',
  13: '高温烘(2500W)',
  16: '高温烘',
  17: '中温烘',
  18: '低温烘',
  19: '羽绒服烘',
  21: '普通洗',
  22: '小件洗',
  23: '超强洗',
  24: '单脱水',
  25: '羽绒洗',
  26: '羊毛洗',
  27: '大件洗',
  28: '除螨洗',
  29: '深度筒自洁',
  31: '普通洗',
  32: '小件洗',
  33: '超强洗',
  34: '单脱水',
  35: '羽绒洗',
  36: '羊毛洗',
  37: '大件洗',
  38: '除螨洗',
  39: '深度筒自洁',
  41: '低温烘(700W)',
  42: '中温烘(1800W)',
  43: '高温烘(2500W)',
  44: '羽绒烘(700W)',
  45: '混合烘(1800W)',
  46: '除潮除螨(2500W)',
  '-1': '请选择',
};

export const washerCommandName = names({
  selfClean: '筒自洁',
  lightWash: '小件洗',
  spin: '单脱水',
  highTempSelfClean: '高温筒自洁',
  heavyWash: '超强洗',
  bulkWash: '大件洗',
  normalWash: '普通洗',
  woollenWash: '羊毛洗',
  downWash: '羽绒洗',
  miteWash: '除螨洗',
  highDry: '高温烘',
  mediumDry: '中温烘',
  lowDry: '低温烘',
  standardWash: '标准洗',
  mixDry: '混合烘',
  miteDamp: '除螨除潮',
  downCoat: '羽绒服',
  downDry: '羽绒烘',
});

/** How far a batch start has come. */
export const batchStartStates = { 1: '已创建', 2: '已完成', 3: '进行中' };
export const isBatchStartOver = (status?: number) => status === 2;

// Faults, as the fault ranking offers them

type Fault = [code: string, meaning: string];

const PULSATOR_FAULTS: Fault[] = [
  ['E1', '进水异常'],
  ['E2', '排水异常'],
  ['E3', '门锁异常'],
  ['E4', '撞桶警报'],
  ['F8', '水位传感器故障'],
];

const DRUM_FAULTS: Fault[] = [
  ['E10', '进水异常'],
  ['E21', '排水异常'],
  ['E30', '门锁异常'],
  ['E98', '中途断电或开门'],
  ['E31', '洗衣机门锁解锁异常'],
  ['E64', '变频器和电机通讯发生故障'],
];

const DRYER_FAULTS: Fault[] = [
  ['E20', '水盒满'],
  ['E98', '中途断电或开门'],
  ['E30', '干衣机加热管错误异常'],
  ['E33', '干衣机温度传感器异常'],
];

const FAULTS = {
  pulsator: PULSATOR_FAULTS,
  drum: DRUM_FAULTS,
  dryer: DRYER_FAULTS,
  shoeWasher: PULSATOR_FAULTS,
};

export const washerFaultLists = washerTypes.map(({ id, faultName, machine }) => ({
  id,
  name: faultName,
  errorList: FAULTS[machine].map(([code, desc], index) => ({ id: index, name: code, desc })),
}));

/** All fault codes for reading: types with the same codes stand together. */
export const washerFaultTips = [PULSATOR_FAULTS, DRUM_FAULTS, DRYER_FAULTS].map(faults => ({
  name: washerFaultLists
    .filter(({ errorList }) => errorList[0].name === faults[0][0])
    .map(({ name }) => name)
    .join('、'),
  desc: faults.map(fault => fault.join(' ')).join('\n'),
}));

// What the figures of the statistics mean

export const washerOverviewTips = [
  { name: '收入相关统计:', desc: '有效订单的实际收入(已扣除人工退款)' },
  { name: '本月新增顾客:', desc: '筛选主体下，本月洗烘新增顾客数' },
  { name: '本月订单数:', desc: '有效订单数，成功启动了洗烘设备的订单数' },
  { name: '本月运行设备数:', desc: '当月成功运行过的设备总数' },
];

export const washerTrendTips = [
  { name: '实际收入:', desc: '有效订单的总金额(已扣除人工退款)' },
  { name: '运行设备:', desc: '成功运行过的设备总数' },
  { name: '运行次数:', desc: '设备运行的总次数' },
];
