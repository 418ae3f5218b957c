import { Component, input, OnChanges, signal, SimpleChanges } from '@angular/core';
import type { EChartsOption } from 'echarts';
import { calm, legendBelow, letters, palette, token, tooltip, tooltipText } from './chart-style';
import { ChartViewComponent } from './chart-view.component';

export interface PieSlice {
  /** As a rule an amount. */
  name: string | number;
  /** How many of the unit. */
  value: number;
}

/** So many amounts have room under the ring, all of them in sight. */
const TWO_LINES = 9;

const withYuan = (name: string) => (name.includes('元') ? name : `${name}元`);

/** A ring of amounts by how often they were chosen. */
@Component({
  selector: 'app-statistics-piechart',
  imports: [ChartViewComponent],
  template: `<app-chart-view [option]="option()" />`,
  styles: `
    app-chart-view {
      block-size: 26rem;
      /* The labels beside the ring need the whole width of the card. */
      margin-inline: calc(-1 * var(--s16));
    }
  `,
})
export class StatisticsPiechartComponent implements OnChanges {
  readonly chartPieList = input<PieSlice[]>();
  /** What the slices count. */
  readonly unit = input('次');
  protected readonly option = signal<EChartsOption | undefined>(undefined);

  ngOnChanges({ chartPieList }: SimpleChanges) {
    const slices = this.chartPieList();
    if (chartPieList && slices) this.option.set(build(slices, this.unit()));
  }
}

function build(slices: PieSlice[], unit: string): EChartsOption {
  return {
    ...calm,
    color: palette(),
    tooltip: {
      ...tooltip('item'),
      formatter: slice => {
        const { name, value } = Array.isArray(slice) ? slice[0] : slice;
        return name.includes('元') ? tooltipText(`${name}\n ${value}${unit}`) : '';
      },
    },
    legend: { ...legendBelow(), type: slices.length > TWO_LINES ? 'scroll' : 'plain', formatter: withYuan },
    series: [
      {
        type: 'pie',
        radius: ['40%', '70%'],
        center: ['50%', '43%'],
        avoidLabelOverlap: true,
        itemStyle: { borderRadius: 4, borderColor: token('--surface'), borderWidth: 1 },
        // Beside the ring a phone has little room: a long amount goes on in a second line.
        label: {
          ...letters(),
          distanceToLabelLine: 2,
          bleedMargin: 2,
          overflow: 'break',
          formatter: ({ name }) => withYuan(name),
        },
        emphasis: { label: { show: true, fontSize: 12 } },
        labelLine: { show: true, length: 6, length2: 0 },
        data: slices.map(({ name, value }) => ({ name: String(name), value })),
      },
    ],
  };
}
