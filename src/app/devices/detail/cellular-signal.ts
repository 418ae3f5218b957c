import { signal } from '@angular/core';
import type { CellularSignal } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import { command } from '@ui/flow/command';
import { type SignalRow, signalRows } from './signal-sheet.component';

/** In the order in which they are shown. */
export const CELLULAR_FIELDS: (keyof CellularSignal)[] = [
  'signalStrength',
  'linkQuality',
  'signalECL',
  'signalCellID',
  'signalPCI',
  'signalSNR',
];
const RAISED: (keyof CellularSignal)[] = ['signalStrength', 'linkQuality', 'signalSNR'];

/**
 * Asks for the reading of a mobile network module:
 * `<app-signal-sheet copy [rows]="signal.rows()" [(open)]="signal.open" />`.
 */
export function cellularSignal<Reading extends CellularSignal>(
  ask: () => Reply<Reading>,
  rowsOf: (reading: Partial<Reading>) => SignalRow[] = reading =>
    signalRows(reading, CELLULAR_FIELDS, RAISED),
) {
  const rows = signal<SignalRow[]>([]);
  const open = signal(false);

  const query = command<void, Reading>(() => ({
    busy: '信号查询中...',
    send: ask,
    done: (reading = {} as Reading) => {
      rows.set(rowsOf(reading));
      open.set(true);
    },
  }));
  return { query, rows: rows.asReadonly(), open };
}
