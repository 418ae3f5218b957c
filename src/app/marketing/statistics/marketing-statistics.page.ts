import { Component, computed, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { inUnit } from '@devices/figures';
import { ExplainedTitleComponent } from '@devices/statistics/explained-title.component';
import { IonContent } from '@ionic/angular';
import { SeriesChartComponent } from '@ui/charts/series-chart.component';
import { StatisticsDataComponent } from '@ui/charts/statistics-data.component';
import { StatisticsPiechartComponent } from '@ui/charts/statistics-piechart.component';
import { daysSince, endOfDay, startOfDay, type TimeSpan } from '@ui/dates/day-bounds';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { PagedList } from '@ui/flow/paged-list';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { TipSheetComponent } from '@ui/popups/tip-sheet.component';
import dayjs from 'dayjs';
import { ActivityHeaderComponent } from '../activity/activity-header.component';
import { activityKinds } from '../activity-kinds';
import { SelectTimeMarketingComponent } from './select-time-marketing.component';
import { type KindWithStatistics, statisticsOf } from './statistics-of';
import { StatisticsTableComponent } from './statistics-table.component';

const AMOUNTS = ['totalAmount', 'avgAmount'];
/** What each series counts, by the position of its card. */
const UNITS = ['元', '位'];

/** What an activity around shop tickets has brought. The totals come with the address, as the list had them. */
@Component({
  selector: 'app-marketing-statistics',
  imports: [
    ActivityHeaderComponent,
    ExplainedTitleComponent,
    IonContent,
    LoadStateComponent,
    PagedListComponent,
    SelectTimeMarketingComponent,
    SeriesChartComponent,
    StatisticsDataComponent,
    StatisticsPiechartComponent,
    StatisticsTableComponent,
    TipSheetComponent,
    YuanPipe,
  ],
  templateUrl: './marketing-statistics.page.html',
  styles: `
    .period-name {
      margin-inline: calc(-1 * var(--s16));
      margin-block: calc(-1 * var(--s4)) var(--s8);
      padding: var(--s8) var(--s16);
      background: var(--sunken);
      font-weight: var(--strong);
    }
  `,
})
export class MarketingStatisticsPage implements OnInit {
  private readonly client = inject(MarketingService);

  readonly id = input('');
  readonly type = input.required<KindWithStatistics>();
  /** Seconds. */
  readonly startTime = input('');
  readonly endTime = input('');
  readonly rechargeAmountStatistic = input<string>();
  readonly giftAmountStatistic = input<string>();
  readonly amountPerUser = input<string>();
  readonly numStatistic = input<string>();
  readonly periodStatistic = input<string>();
  readonly subsidyWay = input<string>();

  protected readonly shows = computed(() => statisticsOf[this.type()]);
  protected readonly figures = computed(() =>
    this.shows().figures({
      rechargeAmountStatistic: this.rechargeAmountStatistic(),
      giftAmountStatistic: this.giftAmountStatistic(),
      amountPerUser: this.amountPerUser(),
      numStatistic: this.numStatistic(),
      periodStatistic: this.periodStatistic(),
      subsidyWay: this.subsidyWay(),
    }),
  );
  protected readonly explaining = signal(false);

  /** The days of the activity; this month when nobody told. */
  protected readonly validity = computed((): TimeSpan => {
    const [startTime, endTime] = [this.startTime(), this.endTime()].map(at => Number(at) * 1000);
    if (!endTime) return daysSince(dayjs().startOf('month'));
    return { startTime: startOfDay(startTime), endTime: endOfDay(endTime) };
  });

  // The days one by one

  protected readonly trend = latest((days: TimeSpan) =>
    this.client.marketingStatisticsTrend(this.query(days), this.category()),
  );
  protected readonly days = computed(() => this.trend.value()?.list);
  protected readonly cards = computed(() =>
    (this.trend.value()?.tags ?? []).map(({ tag, text, value }, id) => ({
      id,
      name: text,
      value: shown(tag, value),
      axisUnit: UNITS[id] ?? UNITS[0],
    })),
  );
  protected readonly labels = computed(() => this.days()?.map(({ key }) => key) ?? []);
  protected readonly series = computed(() => [
    this.days()?.map(({ amount }) => amount / 100) ?? [],
    this.days()?.map(({ users }) => users) ?? [],
  ]);

  // How often each amount was bought

  protected readonly frequency = latest((days: TimeSpan) =>
    this.client.marketingStatisticsFrequency(this.query(days), this.category()),
  );
  protected readonly tiers = computed(() => this.frequency.value()?.list);
  private readonly hasNone = computed(() => this.frequency.state() !== 'loading' && !this.tiers()?.length);
  /** Kept while the rows of other days are on their way; after days without any the table is folded again. */
  protected readonly isUnfolded = linkedSignal({ source: this.hasNone, computation: () => false });
  protected readonly totals = computed(() =>
    (this.frequency.value()?.tags ?? []).map(({ tag, text, value }) => ({ text, value: shown(tag, value) })),
  );
  protected readonly slices = computed(() =>
    this.tiers()?.map(({ key, users }) => ({ name: key, value: users })),
  );

  // The days or months of a periodic subsidy

  protected readonly periods = new PagedList(
    (id: number, page) => this.client.getPeriodSubsidy({ id, ...page }, this.category()),
    ({ list }) => list,
  );

  ngOnInit() {
    if (this.type() === 'periodAllowance') return void this.periods.load(Number(this.id()));
    this.trend.load(this.validity());
    if (this.type() === 'rechargeGift') this.frequency.load(this.validity());
  }

  private category() {
    return activityKinds[this.type()].category;
  }

  private query({ startTime, endTime }: TimeSpan) {
    return { startTime: String(startTime), endTime: String(endTime), campaignId: Number(this.id()) };
  }
}

const shown = (tag: string, value: number) => inUnit(value, AMOUNTS.includes(tag) ? '元' : undefined);
