import { inject } from '@angular/core';
import { command } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { DeviceOpenerService } from '../device-opener.service';

/** What an order knows of the device that it is about. */
interface OrderedDevice {
  deviceId: string;
  deviceIsRemoved?: boolean | number;
}

/** Opens the device of an order. It may have been removed since the order was loaded, so the order is asked first. */
export function openDeviceOf<Query, Order extends OrderedDevice>(
  details: Latest<Query, Order>,
  kind: Parameters<DeviceOpenerService['openDetail']>[0],
) {
  const opener = inject(DeviceOpenerService);
  return command(({ deviceId, deviceIsRemoved }: Order) => ({
    busy: 'loading...',
    send: () => details.again(),
    done: now => opener.openDetail(kind, deviceId, !!(now?.deviceIsRemoved ?? deviceIsRemoved)),
  }));
}
