import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { LogService } from '@core/log.service';
import { IonContent } from '@ionic/angular';
import { SeriesChartComponent } from '@ui/charts/series-chart.component';
import { FixMultipleSubjectComponent } from '@ui/choosers/fix-multiple-subject.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import type { Tip } from '@ui/tables/tip-list.component';
import { withUnit } from '../figures';
import { ChartSubjectServiceComponent } from './chart-subject-service.component';
import { ChartTimeComponent } from './chart-time.component';
import { ByDevice, ByTime, type DeviceStatistics } from './device-statistics';
import { ExplainedTitleComponent } from './explained-title.component';
import { FilterChipComponent } from './filter-chip.component';
import { PeriodChoiceComponent } from './period-choice.component';
import type { SeriesCard } from './trend-view';

/**
 * The statistics page of a kind of device. What the page puts inside stands below all; with `under-overview` under the
 * overview, with `filter` beside the choice of stores.
 */
@Component({
  selector: 'app-device-statistics',
  imports: [
    ChartSubjectServiceComponent,
    ChartTimeComponent,
    CheckPermissionDirective,
    DataBuriedPointDirective,
    ExplainedTitleComponent,
    FilterChipComponent,
    FixMultipleSubjectComponent,
    IonContent,
    LoadFailedComponent,
    NavHeaderComponent,
    PeriodChoiceComponent,
    RetryLinkComponent,
    SeriesChartComponent,
  ],
  templateUrl: './device-statistics.component.html',
  styles: `
    :host {
      display: contents;
    }
    /* Room for figures on their way, so that nothing jumps when they come. */
    .figures.is-minor {
      min-block-size: 4.5rem;
    }
    .foot {
      padding-block: var(--s12);
      text-align: center;
    }
  `,
})
export class DeviceStatisticsComponent {
  private readonly log = inject(LogService);

  readonly statistics = input.required<DeviceStatistics>();
  readonly title = input.required<string>();
  /** The right that income takes; none lets everybody see it. */
  readonly permission = input('');
  /** Names the taps in the list of stores. */
  readonly storesReported = input('');
  readonly overviewTips = input<Tip[]>([]);
  readonly trendTips = input<Tip[]>([]);
  readonly detailTips = input<Tip[]>([]);
  /** The period begins with the whole month, and may reach over its end; else it ends today and stays within. */
  readonly acrossPeriods = input(false, { transform: booleanAttribute });

  protected readonly view = computed(() => this.statistics().view);
  protected readonly withUnit = withUnit;
  protected readonly byDevice = ByDevice;
  protected readonly tabs = [
    { id: ByTime, name: '按时间' },
    { id: ByDevice, name: '按设备' },
  ];

  /** The first card of new ones counts as tapped; while a trend is on its way there is nothing to see. */
  protected reportSeries({ name }: SeriesCard) {
    if (!this.view().periods()) return;
    this.log.franchiseeEvent('点击按钮', { name: this.statistics().reported(name) });
  }
}
