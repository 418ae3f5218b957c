/*
 * Shows what drinking water earned, with a filter by payment channel. `DeviceStatistics` holds the
 * state and the shared component draws it; this page supplies the units, tips, series and the
 * extra part of the query. The data runs in a circle: the channels depend on the subjects in
 * `statistics`, the chosen ones depend on the channels, and `statistics` reads the chosen ones for
 * its query. New subjects bring fresh copies of the channels, so marks set on the old ones are
 * gone.
 */
import { Component, computed, inject } from '@angular/core';
import { waterOverviewTips, waterPayModes, waterTrendTips } from '@api/water.constants';
import { WaterService } from '@api/water.service';
import { TicketIncomeComponent } from '@devices/area-home/ticket-income.component';
import { unitsInOrder } from '@devices/figures';
import { DeviceStatistics } from '@devices/statistics/device-statistics';
import { DeviceStatisticsComponent } from '@devices/statistics/device-statistics.component';
import { noneOf } from '@devices/statistics/filters';
import { FilterChipComponent } from '@devices/statistics/filter-chip.component';
import { tapNames } from '@devices/tap-names';
import { waterOverview } from '../water-overview';

/** What the chart draws for each card, in the platform's order of them; further ones count customers. */
const SERIES = ['payment', 'runTimes', 'runDevices', 'users'] as const;

/** What people spent on drinking water, by day, by month and by device. */
@Component({
  selector: 'app-clearwater-statistics',
  imports: [DeviceStatisticsComponent, FilterChipComponent, TicketIncomeComponent],
  template: `
    <app-device-statistics
      title="饮用水经营统计"
      storesReported="饮用水经营统计-主体筛选"
      [statistics]="statistics"
      [overviewTips]="overviewTips"
      [trendTips]="trendTips"
      [detailTips]="overviewTips"
    >
      <section under-overview class="card">
        <app-ticket-income reported="饮用水经营统计-查询店铺小票充值收入" />
      </section>
      <app-filter-chip
        filter
        all="全部渠道"
        reported="饮用水经营统计-全部渠道"
        [options]="channels()"
        [(chosen)]="chosenChannels"
      />
    </app-device-statistics>
  `,
})
export class ClearwaterStatisticsPage {
  protected readonly overviewTips = waterOverviewTips;
  protected readonly trendTips = waterTrendTips;

  /** Other service subjects take the marks off. */
  protected readonly channels = computed(() => this.statistics.subjects() && structuredClone(waterPayModes));
  /**
   * The channels lead to `statistics`, which is assigned only further down. That works because a
   * computed runs when it is first read, so nothing may read the channels while these fields are
   * still being set up.
   */
  protected readonly chosenChannels = noneOf(this.channels);

  /**
   * The type is written out because inferring it would lead through `more` and the channels back
   * to this very field.
   */
  protected readonly statistics: DeviceStatistics = new DeviceStatistics(inject(WaterService), {
    deviceType: 'water',
    overview: waterOverview,
    seriesUnit: unitsInOrder('元', '单', '台', '位'),
    gridUnit: unitsInOrder('元', '升', '元', '单'),
    // The `id` of a card is a place in `SERIES`: 0 draws `payment`, and 3 or more draw `users`.
    // The units for the series follow the same order, so the two lists must change together.
    seriesField: ({ id }) => SERIES[id] ?? 'users',
    // A function, so that each call takes the channels chosen at that moment. A channel can stand
    // for several codes: two with [1, 2] and [3] give [1, 2, 3], and none chosen gives an empty
    // list.
    more: () => ({ payList: this.chosenChannels().flatMap(({ codes }) => codes) }),
    periodReturns: true,
    subjectFirst: true,
    reported: tapNames('饮用水经营统计', {
      主体筛选: '',
      '按设备-服务主体列表': '',
      '按设备-点击加载更多': '',
      '按时间-收起/展开更多': '',
    }),
  });
}
