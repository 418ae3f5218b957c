/*
 * Builds one statistics object on the washer service and hands it to the general statistics view,
 * with the fault ranking placed inside that view. The ranking takes its subjects from the same
 * object, so both follow one choice of service subjects. Each part has a permission of its own.
 */
import { Component, inject } from '@angular/core';
import { washerOverviewTips, washerTrendTips } from '@api/washer.constants';
import { WasherService } from '@api/washer.service';
import { DeviceStatistics } from '@devices/statistics/device-statistics';
import { DeviceStatisticsComponent } from '@devices/statistics/device-statistics.component';
import { machineTrend } from '@devices/statistics/trend-view';
import { tapNames } from '@devices/tap-names';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { washerOverview } from '../washer-overview';
import { FaultRankingComponent } from './fault-ranking.component';

/** What washers, dryers and shoe washers earn, and which of them fail. */
@Component({
  selector: 'app-washer-statistics',
  imports: [CheckPermissionDirective, DeviceStatisticsComponent, FaultRankingComponent],
  template: `
    <app-device-statistics
      title="洗烘报表"
      permission="washerStatisticsIncomeInfo"
      acrossPeriods
      [statistics]="statistics"
      [overviewTips]="overviewTips"
      [trendTips]="trendTips"
    >
      <app-fault-ranking appCheckPermission="washerStatisticsFaultInfo" [subjects]="statistics.subjects()" />
    </app-device-statistics>
  `,
})
export class WasherStatisticsPage {
  /**
   * Created in a field because inject works only while the page is being constructed. The trend
   * settings are spread after the type and the overview, so a field of the same name in them would
   * replace those two, but not the tap names that follow.
   */
  protected readonly statistics = new DeviceStatistics(inject(WasherService), {
    deviceType: 'washer',
    overview: washerOverview(),
    ...machineTrend,
    reported: tapNames('洗烘报表', {
      时间筛选: '洗烘报表-日期筛选',
      '按设备-点击加载更多': '点击加载更多',
      '按设备-服务主体列表': '',
      '按时间-收起/展开更多': '',
      经营概况问号提示: '',
      经营趋势问号提示: '',
    }),
  });

  protected readonly overviewTips = washerOverviewTips;
  protected readonly trendTips = washerTrendTips;
}
