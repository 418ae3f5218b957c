import { Component, input, OnChanges, output, SimpleChanges } from '@angular/core';
import { reportLater } from '../flow/report-later';

export interface FigureCard {
  /** 0, 1, 2… in order. */
  id: number;
  value: string | number;
  name: string;
  /** Stands in brackets behind the name. */
  unit?: string;
  /** The unit on the chart's axis alone. */
  axisUnit?: string;
}

/** The totals over a chart; the tapped one chooses its series. A new list reports its first card, or nothing to choose. */
@Component({
  selector: 'app-tab-chart',
  template: `
    <div class="counts is-minor" role="tablist">
      @for (card of tabMarketingList(); track card.id) {
        <button
          type="button"
          role="tab"
          [attr.aria-selected]="card.id === defaultMarketingIndex()"
          (click)="tabChangeMarkeingClick.emit(card)"
        >
          <b>{{ card.value }}</b>
          <span>{{ card.name }}{{ card.unit && '(' + card.unit + ')' }}</span>
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      min-inline-size: 0;
    }
    /* On a narrow phone the fourth caption would lose its last bracket. */
    @media (max-width: 23rem) {
      span {
        letter-spacing: -0.04em;
      }
    }
  `,
})
export class TabChartComponent<Card extends FigureCard> implements OnChanges {
  private readonly later = reportLater();

  readonly tabMarketingList = input<Card[]>();
  readonly defaultMarketingIndex = input(0);
  readonly tabChangeMarkeingClick = output<Card | undefined>();

  ngOnChanges({ tabMarketingList }: SimpleChanges) {
    const cards = this.tabMarketingList();
    if (tabMarketingList && cards) this.later(() => this.tabChangeMarkeingClick.emit(cards[0]));
  }
}
