/*
 * Turns the periods of a trend into the heads and rows of a fold table, reversing their order so
 * that the last one given stands on top.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import type { TrendPeriod } from '@api/device-kind.records';
import { inUnit } from '../figures';
import { FoldTableComponent } from './fold-table.component';

/** The days or months of a trend, the latest first. */
@Component({
  selector: 'app-chart-time',
  imports: [FoldTableComponent],
  template: `<app-fold-table [heads]="heads()" [rows]="rows()" [reported]="reported()" />`,
})
export class ChartTimeComponent {
  readonly chartList = input.required<TrendPeriod[]>();
  readonly showsDevices = input(true, { transform: booleanAttribute });
  readonly reported = input('');

  protected readonly heads = computed(() => ['', '实际收入', ...this.ifShown('运行设备'), '订单数']);
  protected readonly rows = computed(() =>
    this.chartList()
      .map(({ key, income, runDevices, runTimes }) => [
        key,
        inUnit(income, '元'),
        ...this.ifShown(runDevices),
        runTimes,
      ])
      .toReversed(),
  );

  /**
   * Heads and rows both pass through here, so their columns stay aligned: four with devices shown,
   * three without. Spreading the empty array adds no cell.
   */
  private ifShown<Cell>(cell: Cell) {
    return this.showsDevices() ? [cell] : [];
  }
}
