import type { WaterDevice } from '@api/water.records';
import { OUTLET_SIDES } from '@devices/water-devices/outlet-sides';

/** The codes that customers scan, from the left. On a dispenser the last two outlets share one. */
export function tapCodes({
  machineTypeId,
  tapModes,
  tapInfos,
}: Pick<WaterDevice, 'machineTypeId' | 'tapModes' | 'tapInfos'>) {
  const taps = tapInfos ?? [];
  const count = (tapModes ?? taps).length - (machineTypeId === 0 ? 1 : 0);
  const sides = OUTLET_SIDES[taps.length === 3 && machineTypeId === 0 ? 2 : taps.length];
  return taps.slice(0, Math.max(0, count)).map(({ tapQrCode }, index) => ({
    label: !sides ? '' : count === 1 ? '取水二维码' : `取水二维码-${sides[index]}`,
    code: tapQrCode,
  }));
}
