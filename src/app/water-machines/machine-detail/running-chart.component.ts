/*
 * Draws one chart of a machine with buttons for its time ranges. Today's data comes from outside
 * as an input, while other ranges are loaded here, through a cache that is handed in and written
 * to in place. A choice sets the range, then the load turns it into a span and a query; the
 * computed options follow from whichever source the range points to. Until there is data, the load
 * state of that same source stands in place of the curve.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import type { WaterHistoryQuery, WaterRunningData } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { CustomChartComponent } from '@ui/charts/custom-chart.component';
import { DateFieldComponent } from '@ui/dates/date-field.component';
import { dateText, endOfDay, startOfDay, type TimeSpan } from '@ui/dates/day-bounds';
import { MarketTimePicketComponent } from '@ui/dates/market-time-picket.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest, type Latest } from '@ui/flow/latest';
import { onNewDay } from '@ui/flow/on-new-day';
import dayjs from 'dayjs';
import { of, tap } from 'rxjs';
import { chartOptions, type ChartRange, Graph, RANGE_LABELS, type RunningChart } from './running-charts';

/** What was loaded for the ranges that all charts have in common, by range and first day: tomorrow they mean other days. */
export type RunningDataCache = Partial<Record<string, WaterRunningData>>;

/**
 * The day as text, counted back from now in local time: on 10 May, daysAgo(1) is 9 May.
 */
const daysAgo = (days: number) => dateText(dayjs().subtract(days, 'day'));
/**
 * Widens two days to a span that runs from the start of the first to the end of the last, so the
 * same day twice means that whole day.
 */
const spanOf = (first: string, last: string): TimeSpan => ({
  startTime: startOfDay(first),
  endTime: endOfDay(last),
});

/** One curve of a water machine, for today, yesterday, the last seven days, or a time that the operator chooses. */
@Component({
  selector: 'app-running-chart',
  imports: [
    CustomChartComponent,
    DataBuriedPointDirective,
    DateFieldComponent,
    LoadStateComponent,
    MarketTimePicketComponent,
  ],
  template: `
    <header>
      <b>{{ chart().title }}</b>
      <span class="segment">
        @for (choice of chart().ranges; track choice) {
          <button
            type="button"
            [attr.aria-pressed]="choice === range()"
            [appDataBuriedPoint]="'饮水设备详情-查看' + labels[choice] + chart().title"
            (click)="choose(choice)"
          >
            {{ labels[choice] }}
          </button>
        }
      </span>
    </header>
    @if (range() === 'custom') {
      <div class="time" [appDataBuriedPoint]="'饮水设备详情-' + chart().title + '-时间筛选'">
        @if (isTemperature()) {
          <app-date-field label="日期" [value]="day()" [to]="yesterday" (choseDate)="chooseDay($event)" />
        } @else {
          <app-market-time-picket
            [timeRange]="span()"
            [min]="threeMonthsAgo"
            [max]="yesterday"
            (handleTimeClick)="chooseSpan($event)"
          />
        }
      </div>
    }
    <div class="curve">
      @if (options(); as options) {
        <app-custom-chart [chartOptions]="options" />
      } @else {
        <app-load-state [of]="range() === 'today' ? today() : history" />
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      padding-block: var(--s8);
    }
    header {
      display: flex;
      align-items: center;
      justify-content: space-between;
      min-block-size: var(--touch);
    }
    .segment > button {
      padding-inline: var(--s12);
    }
    .curve {
      min-block-size: 250px;
    }
  `,
})
export class RunningChartComponent {
  private readonly client = inject(WaterService);

  readonly chart = input.required<RunningChart>();
  readonly virtualId = input.required<string>();
  readonly today = input.required<Latest<never, WaterRunningData>>();
  readonly cache = input.required<RunningDataCache>();
  /** Counts up when the page comes to the front: then the chart begins with today. */
  readonly begun = input(0);

  protected readonly labels = RANGE_LABELS;
  protected readonly yesterday = daysAgo(1);
  protected readonly threeMonthsAgo = dateText(dayjs().subtract(3, 'month'));
  protected readonly isTemperature = computed(() => this.chart().graphType === Graph.temperature);

  /**
   * Can be set by the buttons, yet falls back to today whenever begun changes. The number itself
   * does not matter, just that it differs from the one before.
   */
  protected readonly range = linkedSignal<number, ChartRange>({
    source: this.begun,
    computation: () => 'today',
  });
  protected readonly history = latest(({ range, ...query }: WaterHistoryQuery & { range: ChartRange }) => {
    // Range and start are both needed: the same first day can belong to spans of different length.
    const key = range + query.startTime;
    const kept = this.cache()[key];
    // The key says nothing of the kind of chart, so a kept answer counts only if it has readings
    // for this chart's first series. It is wrapped like a reply of the service, with code 0, so
    // that the loader treats both alike.
    if (kept?.[this.chart().series[0].member]?.length) return of({ code: 0, data: kept });
    return this.client.getDeviceHistoryRunningData(query).pipe(
      tap(({ code, data }) => {
        // Neither refused answers nor spans of the operator's own choosing are kept.
        if (code === 0 && range !== 'custom') this.cache()[key] = data;
      }),
    );
  });

  /**
   * Where the custom range starts out: a single day for temperature, fifteen days up to yesterday
   * for the others. Pressing the button loads these at once, before anything is picked.
   */
  protected readonly day = signal(daysAgo(2));
  protected readonly span = signal(spanOf(daysAgo(15), daysAgo(1)));

  protected readonly options = computed(() => {
    const range = this.range();
    const data = range === 'today' ? this.today().value() : this.history.value();
    return data && chartOptions(this.chart(), data, range, this.span());
  });

  constructor() {
    // Days that the operator has chosen are the same on another day.
    onNewDay(() => this.range() !== 'custom' && this.range.set('today'));
  }

  protected choose(range: ChartRange) {
    this.range.set(range);
    // Today needs no load here, since its data arrives through the input.
    if (range !== 'today') this.load(range);
  }

  protected chooseDay(day: string) {
    this.day.set(day);
    this.load('custom');
  }

  /** At least two days: one alone makes no curve. */
  protected chooseSpan({ startTime, endTime }: TimeSpan) {
    const last = dayjs(endTime);
    // With 10 May as both start and end, the first day becomes 9 May. A start after the end is
    // replaced in the same way.
    const first = dayjs(startTime).isBefore(last, 'day') ? dayjs(startTime) : last.subtract(1, 'day');
    this.span.set(spanOf(dateText(first), dateText(last)));
    this.load('custom');
  }

  /**
   * The spans are in milliseconds and the query in whole seconds, so an end of 1778428799999 is
   * sent as 1778428799.
   */
  private load(range: ChartRange) {
    const { startTime, endTime } = this.spanOf(range);
    void this.history.load({
      range,
      deviceId: this.virtualId(),
      graphType: this.chart().graphType,
      startTime: Math.floor(startTime / 1000),
      endTime: Math.floor(endTime / 1000),
    });
  }

  private spanOf(range: ChartRange) {
    if (range === 'custom') return this.isTemperature() ? spanOf(this.day(), this.day()) : this.span();
    // Both ranges end with yesterday: on 10 May the last seven days are 3 to 9 May. The plain
    // spanOf is the function at the top, not this method.
    return spanOf(daysAgo(range === 'last7Days' ? 7 : 1), daysAgo(1));
  }
}
