import { booleanAttribute, Component, inject, input } from '@angular/core';
import { LogService } from '@core/log.service';
import { IonContent } from '@ionic/angular';
import { ChartComponent } from '@ui/charts/chart.component';
import { TabChartComponent } from '@ui/charts/tab-chart.component';
import { FixMultipleSubjectComponent } from '@ui/choosers/fix-multiple-subject.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import type { Tip } from '@ui/tables/tip-list.component';
import { withUnit } from '../figures';
import { ChartSubjectServiceComponent } from './chart-subject-service.component';
import { ChartTimeComponent } from './chart-time.component';
import { ByDevice, ByTime, type DeviceStatistics, type SeriesCard } from './device-statistics';
import { ExplainedTitleComponent } from './explained-title.component';
import { FilterChipComponent } from './filter-chip.component';
import { PeriodChoiceComponent } from './period-choice.component';

/**
 * The statistics page of a kind of device. What the page puts inside stands below all; with `under-overview` under the
 * overview, with `filter` beside the choice of stores.
 */
@Component({
  selector: 'app-device-statistics',
  imports: [
    ChartComponent,
    ChartSubjectServiceComponent,
    ChartTimeComponent,
    CheckPermissionDirective,
    DataBuriedPointDirective,
    EmptyDataComponent,
    ExplainedTitleComponent,
    FilterChipComponent,
    FixMultipleSubjectComponent,
    IonContent,
    LoadFailedComponent,
    NavHeaderComponent,
    PeriodChoiceComponent,
    RetryLinkComponent,
    TabChartComponent,
  ],
  templateUrl: './device-statistics.component.html',
  styles: `
    :host {
      display: contents;
    }
    /* Room for figures on their way, so that nothing jumps when they come. */
    app-tab-chart,
    .figures.is-minor {
      min-block-size: 4.5rem;
    }
    /* The period's own choice has scrolled away by now. */
    .covered {
      margin-block-end: var(--s8);
      color: var(--ink-3);
      font-size: var(--note);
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
  readonly overviewTips = input<Tip[]>([]);
  readonly trendTips = input<Tip[]>([]);
  readonly detailTips = input<Tip[]>([]);
  /** The period begins with the whole month, and may reach over its end; else it ends today and stays within. */
  readonly acrossPeriods = input(false, { transform: booleanAttribute });

  protected readonly withUnit = withUnit;
  protected readonly byDevice = ByDevice;
  protected readonly tabs = [
    { id: ByTime, name: '按时间' },
    { id: ByDevice, name: '按设备' },
  ];

  /** The cards report their first one too when a trend has come; while it is on its way there is nothing to choose. */
  protected showSeries(card?: SeriesCard) {
    if (!card || !this.statistics().periods()) return;
    this.statistics().shown.set(card.id);
    this.log.franchiseeEvent('点击按钮', { name: this.statistics().reported(card.name) });
  }
}
