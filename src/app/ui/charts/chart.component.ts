/*
 * Builds the options of a bar or line chart from its inputs and hands them to the chart view. The
 * result is stored in a signal, not computed, so that a half-updated pair of labels and values is
 * never drawn; the parent has to set the values before or together with `xData`.
 */
import { booleanAttribute, Component, input, OnChanges, signal, SimpleChanges } from '@angular/core';
import type { EChartsOption } from 'echarts';
import { axisTooltip, calm, categoryAxis, plotArea, token, tooltipText, valueAxis } from './chart-style';
import { ChartViewComponent } from './chart-view.component';

/** One series over days or months. It is drawn anew whenever `xData` is set, and not before. */
@Component({
  selector: 'app-chart',
  imports: [ChartViewComponent],
  template: `<app-chart-view [option]="option()" [loading]="loadings()" />`,
  styles: `
    app-chart-view {
      block-size: 17rem;
      margin-block: var(--s12);
      background: var(--sunken);
    }
  `,
})
export class ChartComponent implements OnChanges {
  readonly chartType = input<'bar' | 'line'>('bar');
  readonly xData = input<(string | number)[]>();
  readonly yData = input<(string | number)[]>([]);
  readonly units = input('');
  readonly unitsY = input('');
  readonly loadings = input(false, { transform: booleanAttribute });

  protected readonly option = signal<EChartsOption | undefined>(undefined);

  /**
   * Runs when any input changes, after all inputs of that pass are set, so values that come along
   * with new labels are already in place. Pushing into the same labels array is no change and
   * draws nothing.
   */
  ngOnChanges({ xData }: SimpleChanges) {
    const labels = this.xData();
    // Labels set to undefined keep the former chart.
    if (xData && labels) this.option.set(this.build(labels));
  }

  private build(labels: (string | number)[]): EChartsOption {
    const unit = this.unitsY();
    return {
      ...calm,
      tooltip: {
        ...axisTooltip(),
        // An axis tooltip hands over a list of points, one for each series, and here there is only
        // one. The name 05 with value 12 and unit 元 gives two lines, "05" and " 12元".
        formatter: points => {
          const [point] = Array.isArray(points) ? points : [points];
          return tooltipText(`${point.name}\n ${point.value}${unit}`);
        },
      },
      grid: plotArea('15%'),
      xAxis: categoryAxis(labels, this.units()),
      yAxis: valueAxis(unit, !this.yData().length),
      series: [
        {
          type: this.chartType() as 'bar',
          data: this.yData(),
          color: token('--accent'),
          barMaxWidth: 24,
          itemStyle: { borderRadius: [4, 4, 0, 0] },
        },
      ],
    };
  }
}
