import type { WaterDevice } from '@api/water.records';

/** The module that numbers the outlets of its device. */
const NUMBERING_MODULE = '88800024';

/** Where an outlet is among the others, seen from the front. */
export function outletSide(tapNo: number, count: number) {
  if (count > 2) return ['左', '中', '右'][tapNo] ?? '';
  return tapNo === 0 ? '左' : '右';
}

/** What tells an outlet from the others behind a label: "-1", "-2" where the device numbers them, else its `side`. */
export const outletMark = (tapNo: number, { snModule }: Pick<WaterDevice, 'snModule'>, side: string) =>
  snModule === NUMBERING_MODULE ? `-${tapNo + 1}` : side;
