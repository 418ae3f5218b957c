/*
 * Shows the earnings statistics of power controllers, with a filter by appliance. The chip writes
 * the choice into `appliances`, and `more` turns it into the `subCategories` of a request.
 * `options` depends on the chosen stores, so the filter starts afresh when they change.
 */
import { Component, computed, inject } from '@angular/core';
import { appliances, controlBoxOverviewTips, controlBoxTrendTips } from '@api/control-box.constants';
import { ControlBoxService } from '@api/control-box.service';
import { DeviceStatistics } from '@devices/statistics/device-statistics';
import { DeviceStatisticsComponent } from '@devices/statistics/device-statistics.component';
import { FilterChipComponent } from '@devices/statistics/filter-chip.component';
import { noneOf } from '@devices/statistics/filters';
import { machineTrend } from '@devices/statistics/trend-view';
import { tapNames } from '@devices/tap-names';
import { controlBoxOverview } from '../control-box-overview';

/** What power controllers earn, for all appliances or for some. */
@Component({
  selector: 'app-hair-statistics',
  imports: [DeviceStatisticsComponent, FilterChipComponent],
  template: `
    <app-device-statistics
      title="经营统计"
      [statistics]="statistics"
      [overviewTips]="overviewTips"
      [trendTips]="trendTips"
      [detailTips]="overviewTips"
    >
      <app-filter-chip
        filter
        all="全部机型"
        reported="电源控制器经营统计-全部机型"
        [options]="options()"
        [(chosen)]="appliances"
      />
    </app-device-statistics>
  `,
})
export class HairStatisticsPage {
  protected readonly overviewTips = controlBoxOverviewTips;
  protected readonly trendTips = controlBoxTrendTips;

  /**
   * The type is written out, so TypeScript need not infer it through the circle of `more`,
   * `appliances`, `options` and back. Keys after `...machineTrend` win over its own.
   */
  protected readonly statistics: DeviceStatistics = new DeviceStatistics(inject(ControlBoxService), {
    deviceType: 'power_controller',
    overview: controlBoxOverview,
    ...machineTrend,
    // Has to stay a function that runs later: `appliances` is initialised further down and does
    // not exist yet here. With nothing chosen it gives an empty list.
    more: () => ({ subCategories: this.appliances().map(({ id }) => id) }),
    periodReturns: true,
    subjectFirst: true,
    reported: tapNames('电源控制器经营统计', { 按时间: '', 按设备: '' }),
  });

  /** Made anew with each choice of stores, which lets go of the appliances. */
  protected readonly options = computed(() => {
    // Read for the dependency alone. Without this line a new choice of stores would not make the
    // options anew.
    this.statistics.stores();
    return appliances.map(appliance => ({ ...appliance, choose: false }));
  });
  protected readonly appliances = noneOf(this.options);
}
