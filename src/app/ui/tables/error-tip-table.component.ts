/*
 * Reshapes a list of reasons into the two columns of the common table and leaves all drawing to
 * it.
 */
import { Component, computed, input } from '@angular/core';
import { CommonTableComponent } from './common-table.component';

export interface ReasonTable {
  title: string;
  tableTitle: { reasonName: string; infoName: string };
  list: { id?: number | string; reason: string; info: string }[];
}

/** Causes, and what helps against each. */
@Component({
  selector: 'app-error-tip-tale',
  imports: [CommonTableComponent],
  template: `<app-common-table class="is-prose" [tableObj]="table()" />`,
})
export class ErrorTipTableComponent {
  readonly tipObj = input<ReasonTable>();

  /**
   * Headers and cells must keep the same order: { reason: 'a', info: 'b' } becomes ['a', 'b'].
   * Without input the result stays undefined, and the table below draws nothing.
   */
  protected readonly table = computed(() => {
    const tip = this.tipObj();
    return (
      tip && {
        title: tip.title,
        column: [tip.tableTitle.reasonName, tip.tableTitle.infoName],
        row: tip.list.map(({ reason, info }) => [reason, info]),
      }
    );
  });
}
