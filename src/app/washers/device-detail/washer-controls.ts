import { ModuleType } from '@api/device.constants';
import type { Washer, WasherCommand } from '@api/washer.records';
import { isDrum, isDryer, isShoeWasher } from '@api/washer-types';
import type { IconName } from '@ui/icons/icon.component';

export interface Control {
  /** A command, or one of the two actions that have a road of their own. */
  action: WasherCommand | 'remoteStart' | 'rejoinNetwork';
  name: string;
  icon: IconName;
  permission: string;
  /** Drawn as lit while the washer drains. */
  drains?: boolean;
  offered: (washer: Washer) => boolean;
}

const is =
  (...states: string[]) =>
  ({ deviceStatus }: Washer) =>
    states.includes(deviceStatus);
const isIdle = is('idle');

/** Machines whose serial code holds one of these can be told to drain. */
const CAN_DRAIN = ['138034285', '138022864', '138034763', '138037946', '138037947', '138037948', '138037949'];

/** In the order of the bar. */
const CONTROLS: Control[] = [
  {
    action: 'continueWash',
    name: '继续运行',
    icon: 'playOutline',
    permission: 'washerDeviceContinueWash',
    offered: is('fault'),
  },
  {
    action: 'switchOff',
    name: '重启',
    icon: 'refreshOutline',
    permission: 'washerDeviceRestart',
    drains: true,
    offered: () => true,
  },
  {
    action: 'remoteStart',
    name: '远程启动',
    icon: 'powerOutline',
    permission: 'washerDeviceBatchStart',
    drains: true,
    offered: washer => !isDryer(washer),
  },
  {
    action: 'drain',
    name: '排水',
    icon: 'waterOutline',
    permission: 'washerDeviceDrain',
    drains: true,
    offered: ({ sn }) => CAN_DRAIN.some(code => sn?.includes(code)),
  },
  {
    action: 'selfClean',
    name: '筒自洁',
    icon: 'sparklesOutline',
    permission: 'washerDeviceSelfClean',
    offered: washer =>
      isIdle(washer) && washer.deviceTypeId !== 0 && !isDryer(washer) && !isShoeWasher(washer),
  },
  {
    action: 'highTempSelfClean',
    name: '高温筒自洁',
    icon: 'flameOutline',
    permission: 'washerDeviceSelfClean',
    offered: washer => isIdle(washer) && isDrum(washer),
  },
  {
    action: 'rejoinNetwork',
    name: '重新配网',
    icon: 'wifiOutline',
    permission: '',
    offered: ({ moduleType, online }) => moduleType === ModuleType.TYPE_WIFI_MESH && online === false,
  },
  {
    action: 'setIdle',
    name: '置为空闲',
    icon: 'checkmarkCircleOutline',
    permission: 'washerDeviceSetIdle',
    offered: is('work', 'fault'),
  },
];

/** What the control bar offers for a washer as it is now. */
export function controlsFor(washer: Washer) {
  return CONTROLS.filter(control => control.offered(washer));
}
