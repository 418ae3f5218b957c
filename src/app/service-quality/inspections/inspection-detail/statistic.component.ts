/*
 * Draws one figure for each state in the statistic and a last one for the total, in a grid whose
 * column count follows the number of figures.
 */
import { Component, computed, input } from '@angular/core';
import type { InspectionStatistic } from '@api/inspection.records';

/** How many devices were found in which state. */
@Component({
  selector: 'app-statistic',
  host: { class: 'card' },
  template: `
    <header class="section-title"><h2>巡检结果统计</h2></header>
    <div class="figures is-minor" [style.--columns]="columns()">
      @for (cell of cells(); track cell.title) {
        <p>
          <b [class.good]="cell.title === '正常'" [class.alarm]="cell.title === '故障'">{{ cell.count }}</b>
          <span>{{ cell.title }}</span>
        </p>
      }
      <p>
        <b>{{ info().totalDeviceCount }}</b>
        <span>总数</span>
      </p>
    </div>
  `,
  styles: `
    .figures {
      text-align: center;
    }
    .good {
      color: var(--good);
    }
    .alarm {
      color: var(--danger);
    }
  `,
})
export class StatisticComponent {
  readonly info = input.required<InspectionStatistic>();

  /**
   * A statistic without a list shows just the total.
   */
  protected readonly cells = computed(() => this.info().list ?? []);
  /**
   * The total takes a column too, and 4 is the most: two states give 3 columns, five states give
   * 4.
   */
  protected readonly columns = computed(() => Math.min(this.cells().length + 1, 4));
}
