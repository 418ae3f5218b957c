import type { WaterDevice } from '@api/water.records';
import { OUTLET_SIDES } from '@devices/water-devices/outlet-sides';

/** The module that numbers the outlets of its device. */
const NUMBERING_MODULE = '88800024';

/** Where an outlet is among the others. A lone one may be on either side. */
export const outletSide = (tapNo: number, count: number) => OUTLET_SIDES[count > 2 ? 3 : 2]?.[tapNo] ?? '';

/** What tells an outlet from the others behind a label: "-1", "-2" where the device numbers them, else its `side`. */
export const outletMark = (tapNo: number, { snModule }: Pick<WaterDevice, 'snModule'>, side: string) =>
  snModule === NUMBERING_MODULE ? `-${tapNo + 1}` : side;
