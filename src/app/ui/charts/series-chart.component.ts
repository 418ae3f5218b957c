import { booleanAttribute, Component, computed, input, linkedSignal, output } from '@angular/core';
import { ChartComponent } from './chart.component';
import { type FigureCard, TabChartComponent } from './tab-chart.component';

/**
 * Totals over a chart of bars: the tapped card shows the series in its place, and new cards begin with the first. What is
 * put inside takes the chart's place when its series never came; with `under-cards` it stands between the two.
 */
@Component({
  selector: 'app-series-chart',
  imports: [ChartComponent, TabChartComponent],
  template: `
    <app-tab-chart
      [tabMarketingList]="cards()"
      [defaultMarketingIndex]="chosen()"
      (tabChangeMarkeingClick)="choose($event)"
    />
    <div class="centred"><ng-content select="[under-cards]" /></div>
    @if (missed()) {
      <ng-content />
    } @else {
      <app-chart
        [xData]="drawn().labels"
        [yData]="drawn().values"
        [units]="step()"
        [unitsY]="drawn().unit"
        [loadings]="loading()"
      />
    }
  `,
  styles: `
    /* Room for figures on their way, so that nothing jumps when they come. */
    app-tab-chart {
      min-block-size: 4.5rem;
    }
    .centred {
      text-align: center;
    }
  `,
})
export class SeriesChartComponent<Card extends FigureCard> {
  readonly cards = input.required<Card[]>();
  /** The days or months. */
  readonly labels = input.required<(string | number)[]>();
  /** The values of each card, in the cards' order. */
  readonly series = input.required<(string | number)[][]>();
  /** What a label counts: "日" or "月". */
  readonly step = input('');
  readonly loading = input(false, { transform: booleanAttribute });
  readonly missed = input(false);
  /** The card whose series is shown from now on, by a tap or because it is the first of new ones. */
  readonly shown = output<Card>();

  protected readonly chosen = linkedSignal(() => this.cards()[0]?.id ?? 0);
  protected readonly drawn = computed(() => {
    const index = this.cards().findIndex(({ id }) => id === this.chosen());
    const card = this.cards()[index];
    return {
      labels: [...this.labels()],
      values: this.series()[index] ?? [],
      unit: card?.axisUnit ?? card?.unit ?? '',
    };
  });

  protected choose(card?: Card) {
    if (!card) return;
    this.chosen.set(card.id);
    this.shown.emit(card);
  }
}
