/*
 * Shows the earnings and use of launchers over time. The page configures one DeviceStatistics with
 * units, fields and tap names, and the shared component draws it along with the explanations for
 * overview and trend. The overview rules are the same object that the home page uses, so both
 * screens agree on units.
 */
import { Component, inject } from '@angular/core';
import { launcherOverviewTips, launcherTrendTips } from '@api/launcher.constants';
import { LauncherService } from '@api/launcher.service';
import { DeviceStatistics } from '@devices/statistics/device-statistics';
import { DeviceStatisticsComponent } from '@devices/statistics/device-statistics.component';
import { tapNames } from '@devices/tap-names';
import { launcherOverview } from '../launcher-overview';

/**
 * Units by the tag of a trend series; a tag without an entry gets undefined, in spite of the
 * declared type.
 */
const SERIES_UNITS: Record<string, string> = {
  income: '元',
  detergentIncome: '元',
  disinfectantIncome: '元',
  users: '位',
  detergentRunTimes: '单',
  disinfectantRunTimes: '单',
};

/**
 * Units for the grid of refunds: amounts and coupon values in 元, numbers of refunds in 单.
 */
const REFUND_UNITS: Record<string, string> = {
  manualRefundPayment: '元',
  manualRefundNum: '单',
  manualRefundCoupon: '元',
  manualRefundCouponNum: '单',
};

/** What detergent launchers earn, with each of their liquids. */
@Component({
  selector: 'app-launcher-statistics',
  imports: [DeviceStatisticsComponent],
  template: `
    <app-device-statistics
      title="洗衣液投放器"
      acrossPeriods
      [statistics]="statistics"
      [overviewTips]="overviewTips"
      [trendTips]="trendTips"
    />
  `,
})
export class LauncherStatisticsPage {
  protected readonly overviewTips = launcherOverviewTips;
  protected readonly trendTips = launcherTrendTips;

  protected readonly statistics = new DeviceStatistics(inject(LauncherService), {
    deviceType: 'washing_partner',
    overview: launcherOverview,
    seriesUnit: ({ tag }) => SERIES_UNITS[tag],
    gridUnit: ({ tag }) => REFUND_UNITS[tag],
    // The tag doubles as the name of the field that holds the series' values.
    seriesField: ({ tag }) => tag,
    reported: tapNames('投放器经营统计'),
  });
}
