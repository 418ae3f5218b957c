import { Component, effect, inject } from '@angular/core';
import { BoxService } from '@api/box.service';
import type { Id } from '@api/values';
import { washerOverviewTips, washerTrendTips } from '@api/washer.constants';
import { countsOrMoney, INCOME_FIGURES } from '@devices/figures';
import { DeviceStatistics } from '@devices/statistics/device-statistics';
import { DeviceStatisticsComponent } from '@devices/statistics/device-statistics.component';
import { machineTrend } from '@devices/statistics/trend-view';
import { tapNames } from '@devices/tap-names';

/** What the washing boxes earn. */
@Component({
  selector: 'app-norvu-box-statistics',
  imports: [DeviceStatisticsComponent],
  template: `
    <app-device-statistics
      title="Norvu盒子"
      permission="washerStatisticsIncomeInfo"
      [statistics]="statistics"
      [overviewTips]="overviewTips"
      [trendTips]="trendTips"
    />
  `,
})
export class NorvuBoxStatisticsPage {
  private readonly client = inject(BoxService);
  protected readonly overviewTips = washerOverviewTips;
  protected readonly trendTips = washerTrendTips;

  protected readonly statistics = new DeviceStatistics(this.client, {
    deviceType: 'washing_box',
    overview: {
      expected: INCOME_FIGURES,
      unitOf: countsOrMoney({ orderToday: '单' }),
    },
    ...machineTrend,
    periodReturns: true,
    reported: tapNames('Norvu盒子经营统计', { 主体筛选: 'Norvu盒子经营统计-主题筛选' }),
  });

  constructor() {
    const all = this.statistics.subjects();
    effect(() => {
      const subjects = this.statistics.subjects();
      if (subjects !== all) this.askForFaults(subjects.map(({ id }) => id));
    });
  }

  /** The platform is asked for the faults of each new choice too; no part of the page shows them. */
  private askForFaults(serviceSubjectIds: Id[]) {
    const everything = { storeIds: [], subCategories: [], from: '', to: '', errorCode: '' };
    this.client
      .getStatisticsFault({ deviceType: 'washer', serviceSubjectIds, interval: 'month', ...everything })
      .subscribe({ error: () => undefined });
  }
}
