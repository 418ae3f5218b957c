import type { WaterDevice } from '@api/water.records';
import { OUTLET_SIDES } from '@devices/water-devices/outlet-sides';

/** The module that numbers the outlets of its device. */
const NUMBERING_MODULE = '88800024';

/** The name of an outlet among the others: its place seen from the front, or "-1", "-2" where the device numbers them. */
export function outletName(
  { tapNo }: { tapNo: number },
  count: number,
  { snModule }: Pick<WaterDevice, 'snModule'>,
  placed: (name: string) => string,
) {
  if (snModule === NUMBERING_MODULE) return `-${Number(tapNo) + 1}`;
  return placed(OUTLET_SIDES[count > 2 ? 3 : 2]![tapNo] ?? (count > 2 ? '' : '右'));
}
