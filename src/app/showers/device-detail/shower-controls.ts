import { ModuleType } from '@api/device.constants';
import type { Shower } from '@api/shower.records';
import type { IconName } from '@ui/icons/icon.component';

type Module = Pick<Shower, 'moduleType'>;

export const isMesh = ({ moduleType }: Module) => moduleType === ModuleType.TYPE_WIFI_MESH;
export const is4G = ({ moduleType }: Module) => moduleType === ModuleType.TYPE_4G;
/** The platform reaches it by itself; any other takes a phone beside it. */
export const isOnNetwork = (shower: Module) => isMesh(shower) || is4G(shower);

/** A mesh shower that has dropped out of its network. */
export const isCutOff = (shower: Shower) => isMesh(shower) && Number(shower.online) === 0;

/** The first generation of controllers with keys. */
export const FIRST_WITH_KEYS = 2;

/** The `status` of a shower that nobody can use. */
export const DISABLED = 3;

export interface Control {
  action: 'restart' | 'calibration' | 'setpassword' | 'rejoin' | 'sensitivity' | 'synchronise';
  name: string;
  icon: IconName;
  permission?: string;
  offered: (shower: Shower) => boolean;
}

/** In the order of the bar. */
export const CONTROLS: Control[] = [
  {
    action: 'restart',
    name: '重启',
    icon: 'refreshOutline',
    permission: 'showerDeviceRestart',
    offered: isOnNetwork,
  },
  {
    action: 'calibration',
    name: '校准出水',
    icon: 'waterOutline',
    permission: 'showerDeviceWaterQuantity',
    offered: () => true,
  },
  {
    action: 'setpassword',
    name: '设置管理密码',
    icon: 'keypadOutline',
    permission: 'showerDevicePasswordManage',
    offered: isOnNetwork,
  },
  {
    action: 'rejoin',
    name: '重新配网',
    icon: 'wifiOutline',
    offered: isCutOff,
  },
  {
    action: 'sensitivity',
    name: '按键灵敏度',
    icon: 'fingerPrintOutline',
    permission: 'showerDeviceKeySensitivityQuery',
    offered: shower => isMesh(shower) && shower.subDeviceType === FIRST_WITH_KEYS,
  },
  {
    action: 'synchronise',
    name: '同步状态',
    icon: 'syncOutline',
    permission: 'showerDeviceSync',
    offered: ({ moduleType }) => moduleType === ModuleType.TYPE_BLE,
  },
];
