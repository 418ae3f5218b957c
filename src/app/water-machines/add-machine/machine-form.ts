import type { WaterMachineInfo } from '@api/water.records';
import { machineTraits } from '@devices/water-devices/machine-traits';
import { TAP_MODES, type TapMode } from '@devices/water-devices/tap-modes';
import { OUTLET_SIDES } from '@devices/water-devices/outlet-sides';

/** An outlet of the machine, as it is bound: with the code that customers scan for it, and what it gives. */
export interface NewTap {
  qrcode: string;
  /** 0 the left one. */
  tapNo: number;
  mode?: TapMode;
}

/** Where a code for customers stands: the pictures that show it. */
export interface CodeRow {
  label: string;
  pictures: string[];
  isKnown: boolean;
}

const [HOT, WARM, DOMESTIC] = TAP_MODES;

/** The name of an outlet among the others, seen from the front. */
export const sideOf = (index: number, count: number) => OUTLET_SIDES[count]?.[index] ?? String(index + 1);

/** The outlets of a machine that was looked up, from the left. The last two of a dispenser share a code. */
export function tapsOf({ configuration, qrCodes }: WaterMachineInfo): NewTap[] {
  const { kind, taps } = machineTraits(configuration);
  return Array.from({ length: taps }, (_, tapNo) => ({
    qrcode: qrCodes?.[tapNo] ?? qrCodes?.[tapNo - 1] ?? '',
    tapNo,
    mode: kind === 'waterBoiler' ? DOMESTIC : tapNo === taps - 1 ? WARM : HOT,
  }));
}

/** The codes that customers scan: a dispenser has one fewer than outlets. */
export function codeRowsOf(machine: WaterMachineInfo): CodeRow[] {
  const taps = tapsOf(machine);
  const isBoiler = machineTraits(machine.configuration).kind === 'waterBoiler';
  const rows = isBoiler ? taps : taps.slice(0, -1);
  return rows.map(({ qrcode }, index) => ({
    label: rows.length > 1 ? `取水二维码 - ${sideOf(index, rows.length)}` : '取水二维码',
    pictures: rows.length > 1 ? ['user-code-tip-left', 'user-code-tip-right'] : ['user-code-tip'],
    isKnown: !!qrcode,
  }));
}
