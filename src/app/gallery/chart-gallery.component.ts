/*
 * Draws the chart components from fixed figures, so the page looks the same on each visit. The
 * cards and the days give the series chart its values, and the other charts take their lists
 * directly. One bar chart gets empty data with its loadings attribute set, to show that state
 * beside the filled ones.
 */
import { Component } from '@angular/core';
import { ChartComponent } from '@ui/charts/chart.component';
import { CustomChartComponent } from '@ui/charts/custom-chart.component';
import { SeriesChartComponent } from '@ui/charts/series-chart.component';
import { StatisticsDataComponent } from '@ui/charts/statistics-data.component';
import { StatisticsPiechartComponent } from '@ui/charts/statistics-piechart.component';
import type { FigureCard } from '@ui/charts/tab-chart.component';

/**
 * The index starts at 0, so one is added to get the days 1 to 31.
 */
const days = Array.from({ length: 31 }, (_, index) => index + 1);

@Component({
  selector: 'app-chart-gallery',
  imports: [
    ChartComponent,
    CustomChartComponent,
    SeriesChartComponent,
    StatisticsDataComponent,
    StatisticsPiechartComponent,
  ],
  host: { style: 'display: contents' },
  template: `
    <section class="card">
      <app-statistics-data showArrow [overList]="overview" />
    </section>
    <section class="card">
      <app-series-chart step="日" [cards]="cards" [labels]="days" [series]="series" />
    </section>
    <section class="card">
      <app-chart chartType="line" units="月" unitsY="单" [xData]="months" [yData]="orders" />
    </section>
    <section class="card">
      <app-chart chartType="bar" units="日" unitsY="元" loadings [xData]="[]" [yData]="[]" />
    </section>
    <section class="card"><app-custom-chart [chartOptions]="water" /></section>
    <section class="card"><app-statistics-piechart [chartPieList]="slices" /></section>
  `,
})
export class ChartGalleryComponent {
  /**
   * The mixed pairs infer as string or number in both places; String narrows the text, while the
   * value may stay either, such as 6124 or the dashes for a missing figure.
   */
  protected readonly overview = [
    ['累计售票额(元)', '1284390.00'],
    ['未消耗票额(元)', '33418.20'],
    ['本月售票额(元)', '9120.00'],
    ['购票人次', 6124],
    ['购票人数', 216],
    ['退款额(元)', '--'],
    ['现金票(元)', '30000.00'],
    ['赠票(元)', '3418.20'],
  ].map(([text, value]) => ({ text: String(text), value }));
  protected readonly cards: FigureCard[] = [
    { id: 0, value: '33418.20', name: '实际收入', unit: '元' },
    { id: 1, value: 119, name: '运行设备', unit: '台' },
    { id: 2, value: 6124, name: '订单数', unit: '单' },
    { id: 3, value: 216, name: '新增顾客', unit: '位' },
  ];
  protected readonly days = days;
  /**
   * Gives one series for each card, in the order of the cards, so the cards field has to be
   * initialized first. Day 1 leaves 37 % 23 = 14, which is 1260 for id 0 and 2520 for id 1; day 2
   * leaves 5, or 450 for id 0.
   */
  protected readonly series = this.cards.map(({ id }) => days.map(day => ((day * 37) % 23) * (id + 1) * 90));
  protected readonly months = ['01', '02', '03', '04', '05', '06'];
  protected readonly orders = [320, 410, 260, 700, 820, 610];
  /**
   * Each series needs one figure for each of the five times. The const assertion keeps the type at
   * the literal line, where a plain property would widen to string.
   */
  protected readonly water = {
    xData: ['08:00', '10:00', '12:00', '14:00', '16:00'],
    unitsX: '时',
    unitsY: '℃',
    legend: {},
    series: [
      { type: 'line' as const, name: '热水', data: [92, 95, 96, 91, 94] },
      { type: 'line' as const, name: '温水', data: [42, 45, 41, 44, 43] },
    ],
  };
  /**
   * The values fall by 4 from 40 to 8 over nine slices and add up to 216, so they are weights and
   * not percentages. An eleventh slice would get 0.
   */
  protected readonly slices = [
    '10.00元',
    '20.00元',
    '50.00元',
    '100.00',
    '200.00元',
    '30.00元',
    '5.00元',
    '300.00',
    '500.00元',
  ].map((name, index) => ({ name, value: 40 - index * 4 }));
}
