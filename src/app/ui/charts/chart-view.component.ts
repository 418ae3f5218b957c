/*
 * Draws each option it receives on a single chart, which is created with the first option and
 * disposed of with the component. The renderer is imported only then, so drawing is asynchronous,
 * and both a newer option and the component's end can overtake it; the checks after each await
 * guard against that.
 */
import { Component, DestroyRef, effect, ElementRef, inject, input, viewChild } from '@angular/core';
import type { EChartsOption } from 'echarts';
import type { EChartsType } from 'echarts/core';

/** Draws one chart into the space that it is given, and covers it while its screen loads. */
@Component({
  selector: 'app-chart-view',
  template: `
    <div #canvas></div>
    @if (loading()) {
      <p role="status">加载中,请稍后...</p>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      border-radius: var(--round-s);
      overflow: clip;
    }
    div,
    p {
      position: absolute;
      inset: 0;
    }
    p {
      display: grid;
      place-content: center;
      background: var(--mask);
      color: var(--on-dark);
    }
  `,
})
export class ChartViewComponent {
  readonly option = input<EChartsOption>();
  readonly loading = input(false);

  private readonly canvas = viewChild.required<ElementRef<HTMLElement>>('canvas');
  private chart?: Promise<EChartsType | undefined>;
  private size?: ResizeObserver;
  private left = false;

  constructor() {
    // An option that becomes undefined leaves the last drawing in place.
    effect(() => {
      const option = this.option();
      if (option) void this.draw(option);
    });
    inject(DestroyRef).onDestroy(() => {
      this.left = true;
      this.size?.disconnect();
      // The chart may still be starting, so disposal waits for the promise, which gives undefined
      // if the start was broken off.
      this.chart?.then(chart => chart?.dispose());
    });
  }

  private async draw(option: EChartsOption) {
    // The promise is kept, not the chart: a second option that comes during the import waits for
    // the same start and doesn't create another chart.
    this.chart ??= this.start();
    const chart = await this.chart;
    // If options A and B arrive during the import, only B is drawn. The `true` replaces the former
    // option whole, so no old series stays behind.
    if (!this.left && option === this.option()) chart?.setOption(option, true);
  }

  private async start() {
    const { init } = await import('./renderer');
    // Stopping here avoids a chart and an observer that nobody would release, as the destroy
    // callback has already run.
    if (this.left) return undefined;
    const element = this.canvas().nativeElement;
    const chart = init(element);
    const leave = () => {
      for (const type of ['updateAxisPointer', 'hideTip'])
        chart.dispatchAction({ type, currTrigger: 'leave' });
    };
    element.addEventListener('touchend', leave);
    // Each resize draws anew, and the first report only repeats the size that the chart has begun with.
    this.size = new ResizeObserver(() => {
      const { clientWidth: width, clientHeight: height } = element;
      // A hidden element reports a width of 0; skipping it keeps the chart at its last size.
      if (width && (width !== chart.getWidth() || height !== chart.getHeight())) chart.resize();
    });
    this.size.observe(element);
    return chart;
  }
}
