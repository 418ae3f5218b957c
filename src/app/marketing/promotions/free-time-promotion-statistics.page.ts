/*
 * Shows a promotion's totals and a daily trend between two chosen dates. The totals and the
 * promotion itself are requested at the start, independently of each other; the trend has to wait,
 * because its range begins on the promotion's first day. Once that day is known, an effect loads
 * the trend up to today, and later each chosen date loads it again. Figures and chart lines share
 * the units in SERIES, so its order and tags tie the cards, the lines and the service's answers
 * together.
 */
import {
  Component,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  OnInit,
  signal,
  untracked,
} from '@angular/core';
import type { Figure } from '@api/device-kind.records';
import { MarketingService, promotionKind } from '@api/marketing.service';
import { ToastService } from '@core/toast.service';
import { inUnit } from '@devices/figures';
import { ExplainedTitleComponent } from '@devices/statistics/explained-title.component';
import { IonContent } from '@ionic/angular';
import { ChartComponent } from '@ui/charts/chart.component';
import { SeriesChartComponent } from '@ui/charts/series-chart.component';
import { DateFieldComponent } from '@ui/dates/date-field.component';
import { dateText } from '@ui/dates/day-bounds';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import type { Tip } from '@ui/tables/tip-list.component';
import dayjs from 'dayjs';
import { ActivityHeaderComponent } from '../activity/activity-header.component';

/**
 * Both section titles open this same list, which explains the order amount and the order count
 * only.
 */
const TIPS: Tip[] = [
  { name: '订单金额（元）:', desc: '使用促销价订单的金额总和' },
  { name: '订单数量（单）:', desc: '使用促销价的订单总数' },
];
/** The figures by their tags. The chart takes them by their place. */
const SERIES = [
  { tag: 'amount', unit: '元' },
  { tag: 'orderNum', unit: '单' },
  { tag: 'detergentAmtSum', unit: '元' },
  { tag: 'disinfectantAmtSum', unit: '元' },
] as const;

/** What an idle-time promotion brought in, altogether and day by day. */
@Component({
  selector: 'app-free-time-promotion-statistics',
  imports: [
    ActivityHeaderComponent,
    ChartComponent,
    DateFieldComponent,
    ExplainedTitleComponent,
    IonContent,
    LoadStateComponent,
    SeriesChartComponent,
  ],
  template: `
    <app-activity-header kind="freeTimePromotion" title="营销统计" />
    <ion-content>
      <main class="page">
        <section class="card">
          <app-explained-title text="数据概况" [tips]="tips" />
          @if (overview.value()) {
            <div class="figures">
              @for (figure of totals(); track figure.name) {
                <p>
                  <b>{{ figure.value }}</b><span>{{ figure.name }}</span>
                </p>
              }
            </div>
          } @else {
            <app-load-state [of]="overview" />
          }
        </section>

        <section class="card">
          <app-explained-title text="订单趋势" [tips]="tips" />
          @if (start()) {
            <div class="line">
              <app-date-field
                label="开始时间"
                to="2099-12-31"
                [from]="first()"
                [value]="start()"
                (choseDate)="start.set($event); load()"
              />
              -
              <app-date-field
                label="结束时间"
                to="2099-12-31"
                [from]="first()"
                [value]="end()"
                (choseDate)="end.set($event); load()"
              />
            </div>
            @if (trend.missed()) {
              <app-load-state [of]="trend" />
            }
            @if (trend.value() || !trend.missed()) {
              <app-series-chart
                step="日"
                [cards]="cards()"
                [labels]="labels()"
                [series]="series()"
                [loading]="trend.state() === 'loading'"
              >
                <app-chart units="日" unitsY="元" [xData]="labels()" />
              </app-series-chart>
            }
          } @else {
            <app-load-state [of]="promotion" />
          }
        </section>
      </main>
    </ion-content>
  `,
  styles: `
    .figures > p:not(:nth-child(3n), :last-child) {
      border-inline-end: 1px solid var(--line);
    }
    .line {
      padding-block-end: var(--s12);
    }
  `,
})
export class FreeTimePromotionStatisticsPage implements OnInit {
  private readonly client = inject(MarketingService);
  private readonly toast = inject(ToastService);

  readonly activityId = input('');
  readonly category = input('');

  protected readonly tips = TIPS;
  private readonly kind = computed(() => promotionKind(this.category()));
  protected readonly overview = latest((query: { id: string }) =>
    this.client.promotionActivityStatisticsOverview(query, this.kind()),
  );
  protected readonly promotion = latest((query: { activityId: number }) =>
    this.client.promotionActivityDetail(query, this.kind()),
  );
  /**
   * The times bound the range on both sides and carry the hour, as load builds them, not bare
   * dates.
   */
  protected readonly trend = latest((query: { id: string; startTime: string; endTime: string }) =>
    this.client.promotionActivityStatisticsTrend(query, this.kind()),
  );

  protected readonly totals = computed(() => this.shown(this.overview.value()?.tags));
  /**
   * The value's unit was found by tag in shown, while axisUnit goes by place, so the tags have to
   * arrive in the order of SERIES. The place also serves as the card's id; beyond the fourth
   * figure axisUnit is undefined.
   */
  protected readonly cards = computed(() =>
    this.shown(this.trend.value()?.tags).map((figure, id) => ({ ...figure, id, axisUnit: SERIES[id]?.unit })),
  );
  /**
   * Labels and lines both map over this one list, which keeps the nth point of each line under the
   * nth label.
   */
  private readonly entries = computed(() => this.trend.value()?.list ?? []);
  protected readonly labels = computed(() => this.entries().map(({ key }) => key));
  /**
   * Gives one line for each entry of SERIES, whatever the category, each as long as the list of
   * days. Until the trend has loaded the lines are there but empty.
   */
  protected readonly series = computed(() =>
    SERIES.map(({ tag, unit }) => this.entries().map(entry => inUnit(entry[tag], unit))),
  );

  /** The promotion's first day. */
  protected readonly first = computed(() => {
    // An empty string means the day isn't known yet: the template then shows the load state of the
    // promotion in place of the date fields, and the effect holds the trend back.
    const start = this.promotion.value()?.promotionStartTime;
    return start ? dateText(start) : '';
  });
  /**
   * Follows the first day until the operator picks another date; a change of the first day would
   * put it back.
   */
  protected readonly start = linkedSignal(() => this.first());
  /**
   * Today as of the moment the page is created; it doesn't move on at midnight.
   */
  protected readonly end = signal(dateText(dayjs()));

  constructor() {
    // Only first() is tracked. load reads start and end as well, and without untracked each chosen
    // date would run this effect on top of the load() call in the template, sending the request
    // twice.
    effect(() => {
      if (this.first()) untracked(() => this.load());
    });
  }

  /**
   * The trend isn't requested here, since its start date comes with the promotion. The statistics
   * take the id as text, the detail takes it as a number.
   */
  ngOnInit() {
    void this.overview.load({ id: this.activityId() });
    void this.promotion.load({ activityId: Number(this.activityId()) });
  }

  /**
   * Called after a date has been set, so it reads the new range from the signals. When the range
   * is refused, the chosen dates stay and the trend is left as it was.
   */
  protected load() {
    const [start, end] = [this.start(), this.end()];
    // The dates are compared as text, which gives the order of days as long as the year comes
    // first and months and days have two digits. Equal dates pass and mean a single day.
    if (start > end) return void this.toast.showToast('活动有效期开始时间不允许超过结束时间');
    // The end runs to the last second so that its day counts in full: from 2020-12-30 to
    // 2020-12-31 covers two whole days.
    const days = { startTime: `${start} 00:00:00`, endTime: `${end} 23:59:59` };
    void this.trend.load({ ...days, id: this.activityId() });
  }

  /** Only launchers have more than two figures. */
  private shown(tags?: Figure[] | null) {
    // An end of undefined makes slice keep the whole list, so category 7 shows all figures and the
    // others the first two. A missing value counts as 0, and a tag that SERIES doesn't hold is
    // passed on without a unit.
    return (tags ?? []).slice(0, this.category() === '7' ? undefined : 2).map(({ tag, text, value }) => ({
      name: text,
      value: inUnit(value || 0, SERIES.find(series => series.tag === tag)?.unit),
    }));
  }
}
