import { signal } from '@angular/core';
import type { CellularSignal } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import { command } from '@ui/flow/command';
import { type SignalRow, signalRows } from './signal-sheet.component';

const FIELDS: (keyof CellularSignal)[] = [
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
 * `<app-signal-sheet copy [rows]="signal.rows()" [(open)]="signal.open" />`. Drinking-water devices raise no figures.
 */
export function cellularSignal(ask: () => Reply<CellularSignal>, raised = RAISED) {
  const rows = signal<SignalRow[]>([]);
  const open = signal(false);

  const query = command(() => ({
    busy: '信号查询中...',
    send: ask,
    done: reading => {
      rows.set(signalRows(reading ?? {}, FIELDS, raised));
      open.set(true);
    },
  }));
  return { query, rows: rows.asReadonly(), open };
}
