import { applianceName } from '@api/device.constants';
import { machineName } from '@api/washer.constants';

/** What an order was made at. The names of machines lack the dryer of a power controller, which would read as a box. */
export const orderedMachine = (deviceTypeId: number | string) =>
  deviceTypeId === 'hub7' ? applianceName(7) : machineName(deviceTypeId);
