import { Component, inject } from '@angular/core';
import { ShowerConstants } from '@api/shower.constants';
import { ShowerService } from '@api/shower.service';
import { TicketIncomeComponent } from '@devices/area-home/ticket-income.component';
import { unitsInOrder } from '@devices/figures';
import { DeviceStatistics } from '@devices/statistics/device-statistics';
import { DeviceStatisticsComponent } from '@devices/statistics/device-statistics.component';
import { tapNames } from '@devices/tap-names';
import { showerOverview } from '../shower-overview';

/** What the chart draws for each card, in the platform's order of them; further ones count customers. */
const SERIES = ['payment', 'runTimes', 'runDevices', 'users'];

/** What people spent at the showers, by day, by month and by shower. */
@Component({
  selector: 'app-shower-statistics',
  imports: [DeviceStatisticsComponent, TicketIncomeComponent],
  template: `
    <app-device-statistics
      title="淋浴经营统计"
      [statistics]="statistics"
      [overviewTips]="overviewTips"
      [trendTips]="trendTips"
      [detailTips]="overviewTips"
    >
      <section under-overview class="card">
        <app-ticket-income reported="淋浴经营统计-查询店铺小票充值收入" />
      </section>
    </app-device-statistics>
  `,
})
export class ShowerStatisticsPage {
  protected readonly overviewTips = [...ShowerConstants.STATISTICS_OVERVIEW_TIPS];
  protected readonly trendTips = [...ShowerConstants.STATISTICS_TREND_TIPS];

  protected readonly statistics = new DeviceStatistics(inject(ShowerService), {
    overview: showerOverview,
    seriesUnit: unitsInOrder('元', '单', '台', '位'),
    gridUnit: unitsInOrder('元', '升', '元', '单'),
    axisUnit: '位',
    seriesField: ({ id }) => SERIES[id] ?? 'users',
    reported: tapNames('淋浴经营统计', { '按设备-服务主体列表': '' }),
  });
}
