import type { WaterSignal } from '@api/water.records';
import type { SignalRow } from '../detail/signal-sheet.component';

/** From the strongest on, the least dBm of each number of bars. */
const BARS: [dBm: number, text: string][] = [
  [-98, '4格(非常好)'],
  [-108, '3格(较好)'],
  [-118, '2格(正常)'],
  [-128, '1格(较差)'],
  [-140, '0格(非常差)'],
];

/** What a face-scan screen tells of its 4G signal. A strength between two bands or below all keeps the screen's own word. */
export function faceScreenSignal(reading: WaterSignal): SignalRow[] {
  const dBm = Number(reading.dBm || NaN);
  const index = BARS.findIndex(([least]) => dBm >= least);
  const isInBand = index === 0 || dBm <= (BARS[index - 1]?.[0] ?? NaN) - 1;
  return [
    { label: '信号格数：', value: (isInBand ? BARS[index]?.[1] : reading['4Ginfo']) ?? '' },
    { label: 'asu', value: reading.asu ?? '' },
    { label: 'dBm', value: reading.dBm ?? '' },
  ];
}
