import type { FreeWaterHelp } from '@api/shower.constants';
import { ShowerConstants } from '@api/shower.constants';
import type { ListedShower } from '@api/shower.records';
import { FIRST_WITH_KEYS } from '../device-detail/shower-controls';

/** One of the two ways in which many showers give water without an order. */
export interface FreeWaterWay {
  title: string;
  /** The generations of controllers that know it. */
  models: string;
  /** What customers do then. */
  free: string;
  help: FreeWaterHelp;
  /** Whether a shower can be ticked at all. */
  canChoose: (shower: ListedShower) => boolean;
  /** Whether it takes part when its store is ticked as a whole. */
  knows: (shower: ListedShower) => boolean;
}

const NEVER = 1;
const BLUETOOTH_SUBTYPE = 1;

export const ONLINE: FreeWaterWay = {
  title: '批量设置联网免费',
  models: '1.0/2.0',
  free: '【免费模式】设置成功后，输入任意8位码，可以直接用水',
  help: ShowerConstants.ONLINE_FREE_MODE_HELP,
  canChoose: ({ deviceTypeId }) => deviceTypeId !== NEVER,
  knows: ({ subTypeId }) => subTypeId !== BLUETOOTH_SUBTYPE,
};

export const OFFLINE: FreeWaterWay = {
  title: '批量设置脱网免费',
  models: '2.0',
  free: '【脱网免费】设置成功后，设备屏幕点亮“免费”图标，点击“开始”按钮，可以直接用水',
  help: ShowerConstants.OFFLINE_FREE_MODE_HELP,
  canChoose: ({ deviceTypeId, subTypeId }) => deviceTypeId !== NEVER && subTypeId !== FIRST_WITH_KEYS,
  knows: ({ subTypeId = 0 }) => subTypeId >= 3 && subTypeId <= 6,
};

/** The first controllers tell free water through the network (1) from that without it (2); both are 3. */
export function isFree({ isFree: code = 0, subTypeId }: ListedShower) {
  return subTypeId === 0 || subTypeId === FIRST_WITH_KEYS ? code === 1 || code === 3 : code > 0;
}
