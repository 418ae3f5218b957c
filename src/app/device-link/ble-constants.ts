import type { PermissionKey } from '@native/permission';

/** UUIDs are written in upper case; what the plugin reports is compared after turning it into upper case. */

/** Washers with a Cypress module, power controllers and showers: they talk in frames. */
export const FRAME_SERVICE_UUIDS = {
  UUID: '6569A8E8-1C4D-A184-5C4B-3D365C6DF1F3',
  /** Frames of the device, and what it says of ours. */
  DEVICE_APP_DATA: '27BF7B55-19B2-44B3-414B-4E37809D959E',
  DEVICE_APP_ACK: '239B91E2-66A0-18BF-8D44-05515BC685C4',
  /** Our frames, and what we say of the device's. */
  APP_DEVICE_DATA: '195FB501-E2ED-14B0-984C-041AE69F1A39',
  APP_DEVICE_ACK: '6E2C0961-AB91-2481-BC4E-3D0DB126FDD7',
  VERSION: '347F7608-2E2D-47EB-913B-75D4EDC4DE3B',
  SHOWER_READ_PSK2: '31E04A60-8063-C288-D84D-350B732D7FE3',
} as const;

/** Opens the talk; the device answers with a frame that holds a random number. */
export const READ_RANDOM_FRAME = '00010100FFFFFFFF';

/** Washers with a Nordic module: commands and states. */
export const NORDIC_CONTROL_UUIDS = {
  UUID: '4A323000-79A1-44DE-A67E-11071F138630',
  BLE_VERSION: '4A320001-79A1-44DE-A67E-11071F138630',
  POWER: '4A320002-79A1-44DE-A67E-11071F138630',
  WASH_MODE: '4A320003-79A1-44DE-A67E-11071F138630',
  START: '4A320004-79A1-44DE-A67E-11071F138630',
  RANDOM: '4A320006-79A1-44DE-A67E-11071F138630',
  STATUS: '4A320009-79A1-44DE-A67E-11071F138630',
  WASH_COUNT: '4A32000A-79A1-44DE-A67E-11071F138630',
} as const;

/** The characteristic that takes each command of a washer with a Nordic module. */
export const NORDIC_COMMAND_UUIDS: Record<string, string | undefined> = {
  continueWash: NORDIC_CONTROL_UUIDS.START,
  pauseWash: NORDIC_CONTROL_UUIDS.START,
  switchOn: NORDIC_CONTROL_UUIDS.POWER,
  switchOff: NORDIC_CONTROL_UUIDS.POWER,
  selfClean: NORDIC_CONTROL_UUIDS.WASH_MODE,
  startWash: NORDIC_CONTROL_UUIDS.WASH_MODE,
};

/** Washers with a Nordic module: whose they are. */
export const NORDIC_BIND_UUIDS = {
  UUID: '4A363000-79A1-44DE-A67E-11071F138630',
  WRITE_FRANCHISEE_NUMBER: '4A360001-79A1-44DE-A67E-11071F138630',
  READ_SNA: '4A360002-79A1-44DE-A67E-11071F138630',
  READ_SNB: '4A360003-79A1-44DE-A67E-11071F138630',
  WRITE_PSK2: '4A360004-79A1-44DE-A67E-11071F138630',
  UNBIND_DEVICE: '4A360005-79A1-44DE-A67E-11071F138630',
  READ_WRITE_SUCCESS: '4A360006-79A1-44DE-A67E-11071F138630',
} as const;

/** What the phone has to allow. The failure codes 5001 to 5004 follow this order. */
export const BLE_PERMISSIONS: PermissionKey[] = [
  'bluetoothle',
  'bluetoothleOpen',
  'location',
  'locationService',
];

/** The longest that one operation may take, and its connection alone. */
export const CONNECT_TIMEOUT = 30_000;
export const DIRECT_CONNECT_TIMEOUT = 10_000;

/** What the dialog says of a failure, by its code. */
export const BLE_ERROR_TEXT: Record<number, string | undefined> = {
  [-1]: '连接失败',
  0: '正常',
  404: '未搜索到设备',
  5001: '蓝牙未授权或未打开',
  5002: '蓝牙未授权或未打开',
  5003: '位置未授权或未打开',
  5004: '位置未授权或未打开',
  10000: '未初始化蓝牙适配器',
  10001: '蓝牙未打开，请打开蓝牙',
  10002: '没有找到指定设备',
  10003: '连接失败',
  10004: '没有找到指定服务',
  10005: '没有找到指定特征值',
  10006: '当前连接已断开',
  10007: '当前特征值不支持此操作',
  10008: '系统异常',
  10009: '系统版本低不支持BLE',
  10012: '连接超时',
  10013: '连接deviceId为空或格式不正确',
};
