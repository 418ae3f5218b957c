import type { DeviceStatusTab } from './device-list.component';

/** The states that most kinds of devices know. */
export const STATUS_TABS: DeviceStatusTab[] = [
  { code: 'all', name: '全部' },
  { code: 'work', name: '占用', color: '#FFA450' },
  { code: 'idle', name: '空闲', color: '#4EC31D' },
  { code: 'fault', name: '故障', color: '#EC1E1E' },
  { code: 'disable', name: '停用' },
];
