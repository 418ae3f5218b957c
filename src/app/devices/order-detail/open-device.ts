import { inject } from '@angular/core';
import { DeviceOpenerService } from '../device-opener.service';

/** What an order knows of the device that it is about. */
interface OrderedDevice {
  deviceId: string;
  deviceIsRemoved?: boolean | number;
}

/** Opens the device of an order. */
export function openDeviceOf(kind: Parameters<DeviceOpenerService['openDetail']>[0]) {
  const opener = inject(DeviceOpenerService);
  return ({ deviceId, deviceIsRemoved }: OrderedDevice) =>
    opener.openDetail(kind, deviceId, !!deviceIsRemoved);
}
