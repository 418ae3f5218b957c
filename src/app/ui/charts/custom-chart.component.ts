/*
 * Lays the screen's own chart parts over the shared defaults and passes the result to the chart
 * view. A new options object triggers this; changing the old one in place doesn't.
 */
import { booleanAttribute, Component, input, OnChanges, signal, SimpleChanges } from '@angular/core';
import type { EChartsOption } from 'echarts';
import { axisTooltip, calm, categoryAxis, palette, plotArea, valueAxis } from './chart-style';
import { ChartViewComponent } from './chart-view.component';

/** Parts of the renderer's options. Each key given replaces the default one whole. */
export interface ChartOptions {
  xData?: (string | number)[];
  unitsX?: string;
  unitsY?: string;
  legend?: object;
  tooltip?: object;
  grid?: object;
  xAxis?: object;
  yAxis?: object;
  /**
   * Has no default and is passed on as given, so the screen sets type and data itself.
   */
  series?: EChartsOption['series'];
}

/** A chart whose series the screen describes itself. */
@Component({
  selector: 'app-custom-chart',
  imports: [ChartViewComponent],
  template: `<app-chart-view [option]="option()" [loading]="loadings()" />`,
  styles: `
    app-chart-view {
      block-size: 250px;
      background: var(--surface);
    }
  `,
})
export class CustomChartComponent implements OnChanges {
  readonly chartOptions = input<ChartOptions>();
  readonly loadings = input(false, { transform: booleanAttribute });

  protected readonly option = signal<EChartsOption | undefined>(undefined);

  /**
   * A change of `loadings` alone keeps the option object as it is and causes no new drawing.
   * Options set to undefined leave the last chart.
   */
  ngOnChanges({ chartOptions }: SimpleChanges) {
    const options = this.chartOptions();
    if (chartOptions && options) this.option.set(build(options));
  }
}

/**
 * The merge goes one level deep. A yAxis with only a name keeps the default labels, but one with
 * its own axisLabel loses their colour, size and unit together.
 */
function build({ xData = [], unitsX, unitsY, legend, tooltip, grid, xAxis, yAxis, series }: ChartOptions) {
  // Held apart so that the unit can be added to the default label style: with unitsY 元 the value
  // 12 reads "12 元".
  const values = valueAxis();
  return {
    ...calm,
    color: palette(),
    legend: { top: 0, ...legend },
    tooltip: { ...axisTooltip(), ...tooltip },
    grid: { ...plotArea('25%'), ...grid },
    xAxis: { ...categoryAxis(xData, unitsX), ...xAxis },
    yAxis: { ...values, axisLabel: { ...values.axisLabel, formatter: `{value} ${unitsY ?? ''}` }, ...yAxis },
    series,
  } as EChartsOption;
}
