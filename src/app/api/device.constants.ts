import { names } from './names';

/** How a device reaches the platform. */
export const ModuleType = {
  TYPE_2G: 0,
  TYPE_BLE_NORDIC: 1,
  TYPE_NB: 2,
  TYPE_2G_BLE: 3,
  TYPE_NB_BLE: 4,
  TYPE_BLE_CYPRESS: 5,
  TYPE_WIFI_MESH: 6,
  TYPE_4G: 7,
  TYPE_BLE: 8,
} as const;

export const moduleTypeName = names({
  0: '2G',
  1: '蓝牙',
  2: 'NB',
  3: '2G+蓝牙',
  4: 'NB+蓝牙',
  5: '蓝牙',
  6: 'WIFI',
  7: '4G',
  8: '蓝牙',
});

export const deviceStatusName = names({
  work: '占用',
  idle: '空闲',
  fault: '故障',
  disable: '停用',
  offline: '离线',
  shutdown: '关机',
  normal: '正常',
  longNoUse: '长久未用',
});

/** What a port of a power controller does. */
export const portStatusName = names({ 0: '空闲', 1: '运行中', 2: '故障', 3: '停用' }, '');

/** How a listed device is connected; any other code is online too. */
export const onlineStatusName = names({ 2: '离线', 3: '长时离线' }, '在线');

export const signalFieldName = names({
  signalStrength: '信号强度',
  signalECL: '覆盖等级',
  signalCellID_high: '小区号',
  signalCellID: '小区号',
  signalPCI: '小区PCI',
  signalSNR: '信噪比',
  linkQuality: '信号质量',
  signalStrengthParent: '父节点信号强度',
  layer: '所处层级',
  signalStrengthRouter: '路由器间信号强度',
  totalNodeNum: '节点数',
  wifiChannel: 'wifi通道',
});

/** The appliance that a power controller starts. */
export const applianceName = names(
  {
    1: '电吹风',
    2: '熨烫机',
    3: '电饭锅',
    4: '微波炉',
    5: '洗衣机',
    6: '消毒干衣柜',
    7: '烘干机',
    8: '普通电器',
  },
  '',
);
