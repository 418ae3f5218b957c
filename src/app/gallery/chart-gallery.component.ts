import { Component, computed, signal } from '@angular/core';
import { ChartComponent } from '@ui/charts/chart.component';
import { CustomChartComponent } from '@ui/charts/custom-chart.component';
import { StatisticsPiechartComponent } from '@ui/charts/statistics-piechart.component';
import { FigureCard, TabChartComponent } from '@ui/charts/tab-chart.component';

const days = Array.from({ length: 31 }, (_, index) => index + 1);

@Component({
  selector: 'app-chart-gallery',
  imports: [ChartComponent, CustomChartComponent, StatisticsPiechartComponent, TabChartComponent],
  host: { style: 'display: contents' },
  template: `
    <section class="card">
      <app-tab-chart
        [tabMarketingList]="cards"
        [defaultMarketingIndex]="card()?.id ?? 0"
        (tabChangeMarkeingClick)="card.set($event)"
      />
      <app-chart
        chartType="bar"
        units="日"
        [unitsY]="card()?.unit ?? ''"
        [xData]="days()"
        [yData]="figures()"
      />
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
  protected readonly card = signal<FigureCard | undefined>(undefined);
  protected readonly cards: FigureCard[] = [
    { id: 0, value: '33418.20', name: '实际收入', unit: '元' },
    { id: 1, value: 119, name: '运行设备', unit: '台' },
    { id: 2, value: 6124, name: '订单数', unit: '单' },
    { id: 3, value: 216, name: '新增顾客', unit: '位' },
  ];
  protected readonly days = computed(() => (this.card(), [...days]));
  protected readonly figures = computed(() =>
    days.map(day => ((day * 37) % 23) * ((this.card()?.id ?? 0) + 1) * 90),
  );
  protected readonly months = ['01', '02', '03', '04', '05', '06'];
  protected readonly orders = [320, 410, 260, 700, 820, 610];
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
