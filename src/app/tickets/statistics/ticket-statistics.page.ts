/*
 * Shows ticket sales in three blocks that load apart from each other: the overview, the trend of a
 * period and the purchase amounts of a time span. The chosen subjects are shared by all three, so
 * a new choice asks again for each block whose other filters are set. Signals carry the flow:
 * filters become a query, an effect in the constructor hands it to a loader, and computed values
 * shape the loader's result for the charts and tables.
 */
import { Component, computed, effect, inject, signal } from '@angular/core';
import { TicketConstants } from '@api/ticket.constants';
import type { TicketFrequencyQuery, TicketOverviewQuery, TicketTrendQuery } from '@api/ticket.records';
import { TicketService } from '@api/ticket.service';
import { LogService } from '@core/log.service';
import { inUnit, type OverviewRules, overviewFigures, unitsInOrder } from '@devices/figures';
import { ExplainedTitleComponent } from '@devices/statistics/explained-title.component';
import { FoldTableComponent } from '@devices/statistics/fold-table.component';
import { Period } from '@devices/statistics/period';
import { PeriodChoiceComponent } from '@devices/statistics/period-choice.component';
import { type SeriesCard, TrendView } from '@devices/statistics/trend-view';
import { tapNames } from '@devices/tap-names';
import { IonContent } from '@ionic/angular';
import { SeriesChartComponent } from '@ui/charts/series-chart.component';
import { StatisticsDataComponent } from '@ui/charts/statistics-data.component';
import { StatisticsPiechartComponent } from '@ui/charts/statistics-piechart.component';
import { FixMultipleSubjectComponent, type SubjectEntry } from '@ui/choosers/fix-multiple-subject.component';
import type { TimeSpan } from '@ui/dates/day-bounds';
import { SelectTimesectionComponent } from '@ui/dates/select-timesection.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import { latest } from '@ui/flow/latest';
import { onNewDay } from '@ui/flow/on-new-day';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { TipSheetComponent } from '@ui/popups/tip-sheet.component';
import { purchaseFrequency } from './purchase-frequency';

const OVERVIEW: OverviewRules = {
  expected: [
    { tag: 'income', text: '累计小票收入' },
    { tag: 'incomeToday', text: '今日小票收入' },
    { tag: 'incomeThisMonth', text: '本月小票收入' },
    { tag: 'billUsersTotal', text: '小票顾客总数' },
    { tag: 'usersToday', text: '今日购票顾客' },
    { tag: 'billBalanceTotal', text: '未消耗总票额' },
    { tag: 'rechargeBalanceTotal', text: '店铺小票-现金票' },
    { tag: 'giftBalanceTotal', text: '店铺小票-赠送票' },
    { tag: 'channelBalanceTotal', text: '渠道小票-现金票' },
    { tag: 'giftChannelBalanceTotal', text: '渠道小票-赠送票' },
  ],
  // Two tags count people, so usersToday gets 位; the other tags, such as income, are money and get
  // 元.
  unitOf: ({ tag }) => (['billUsersTotal', 'usersToday'].includes(tag) ? '位' : '元'),
};

/** The fields of a day or month, in the order of the trend's figures. */
const SERIES = ['income', 'users', 'orders', 'incomeAvg'];

/** How tickets sell: what stands now, the trend of a time, and which amounts customers buy for. */
@Component({
  selector: 'app-ticket-statistics',
  imports: [
    DataBuriedPointDirective,
    EmptyDataComponent,
    ExplainedTitleComponent,
    FixMultipleSubjectComponent,
    FoldTableComponent,
    IonContent,
    LoadFailedComponent,
    LoadStateComponent,
    NavHeaderComponent,
    PeriodChoiceComponent,
    RetryLinkComponent,
    SelectTimesectionComponent,
    SeriesChartComponent,
    StatisticsDataComponent,
    StatisticsPiechartComponent,
    TipSheetComponent,
  ],
  templateUrl: './ticket-statistics.page.html',
  styles: `
    .wide {
      overflow-x: auto;
    }
    .wide > app-fold-table {
      display: block;
      min-inline-size: 32rem;
    }
    .figures > p:not(:last-child) {
      border-inline-end: 1px solid var(--line);
    }
    h3 {
      font-weight: var(--strong);
    }
  `,
})
export class TicketStatisticsPage {
  private readonly client = inject(TicketService);
  private readonly log = inject(LogService);

  protected readonly tips = TicketConstants;
  protected readonly reported = tapNames('店铺小票经营统计');
  protected readonly subjects = signal<SubjectEntry[]>([]);
  /**
   * A new list of subjects gives a new array here even when the ids are the same, so whatever
   * reads it runs again.
   */
  private readonly subjectIds = computed(() => this.subjects().map(({ id }) => id));

  // What stands now

  protected readonly overview = latest((query: TicketOverviewQuery) => this.client.getBillOverView(query));
  /**
   * Recomputed when the overview's value changes; before there is one, overviewFigures gets
   * undefined for the tags and still gets the rules.
   */
  protected readonly figures = computed(() => overviewFigures(this.overview.value()?.tags, OVERVIEW));
  protected readonly explaining = signal(false);

  // The trend

  protected readonly period = new Period(this.subjects);
  /**
   * Undefined as long as the period has no query of its own, which holds back the load and empties
   * the view. The period's fields are spread last, so they would win over a field of the same name
   * before them.
   */
  private readonly query = computed((): TicketTrendQuery | undefined => {
    const period = this.period.query();
    return period && { deviceType: 'bill', serviceSubjectIds: this.subjectIds(), storeIds: [], ...period };
  });
  /**
   * The view below reads this value only while there is a query. A result from earlier filters
   * therefore doesn't show once the period is incomplete again.
   */
  protected readonly trend = latest((query: TicketTrendQuery) => this.client.getBillTrend(query));
  /** The trend of the filters as they stand. */
  protected readonly view = new TrendView(
    computed(() => (this.query() ? this.trend.value() : undefined)),
    {
      seriesUnit: unitsInOrder('元', '位', '次', '元/次'),
      gridUnit: unitsInOrder('单', '元'),
      // The id of a series is its index in SERIES: 0 reads income, 3 reads incomeAvg. The units
      // above follow the same order, so a change to one list must be made in the other.
      seriesField: ({ id }) => SERIES[id],
    },
  );
  /**
   * One heading for each cell of a row in `periods`, in the same order; the first is blank because
   * that column holds the period's key.
   */
  protected readonly heads = ['', '小票收入(元)', '购票顾客(位)', '购票次数(次)', '平均购票(元/次)'];
  /**
   * The last period comes first in the table. The reversal works on the array that map has just
   * made, so the view's own periods, which the chart shares, keep their order. Without periods the
   * table has no rows.
   */
  protected readonly periods = computed(() =>
    (this.view.periods() ?? [])
      .map(({ key, income, users, orders, incomeAvg }) => [
        key,
        inUnit(income, '元'),
        Number(users),
        Number(orders),
        inUnit(Number(incomeAvg), '元'),
      ])
      .reverse(),
  );

  // The amounts

  protected readonly span = signal<TimeSpan | undefined>(undefined);
  protected readonly isUnfolded = signal(false);
  protected readonly frequency = latest((query: TicketFrequencyQuery) =>
    this.client.getBillRechargeFrequency(query),
  );
  /**
   * A result that hasn't come and an empty list both give undefined, so the template has one case
   * to tell apart from real figures, and the totals are never built from no rows.
   */
  protected readonly amounts = computed(() => {
    const rows = this.frequency.value();
    return rows?.length ? purchaseFrequency(rows) : undefined;
  });

  constructor() {
    // Reads the subject ids and so loads again with each new choice. The first run happens with
    // the empty list that `subjects` starts with.
    effect(() => void this.overview.load({ serviceSubjectIds: this.subjectIds(), deviceType: 'bill' }));
    // The figures for today and this month go out of date when the day changes, though no filter
    // has, so no effect would ask for them again.
    onNewDay(() => this.overview.renew());
    // An incomplete period loads nothing. The query is a fresh object after each change of
    // subjects or period, so each of them starts a load.
    effect(() => {
      const query = this.query();
      if (query) void this.trend.load(query);
    });
    // The subject ids are read only after the check for a span. Until a span is chosen, a change
    // of subjects doesn't even run this effect; afterwards a change of either one loads.
    effect(() => {
      const span = this.span();
      if (!span) return;
      // The query takes the bounds as text, so a numeric start of 1000 is sent as '1000'.
      const [from, to] = [span.startTime, span.endTime].map(String);
      void this.frequency.load({ serviceSubjectIds: this.subjectIds(), from, to });
    });
  }

  /**
   * A tap counts only while the view has periods; before the trend is there, nothing is logged.
   */
  protected reportSeries({ name }: SeriesCard) {
    if (this.view.periods()) this.log.franchiseeEvent('点击按钮', { name: this.reported(name) });
  }
}
