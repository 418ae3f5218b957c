import {
  NewUserDataTips,
  NewUserTrendTips,
  PeriodAllowanceDataTips,
  PeriodAllowanceTrendTips,
  RechargeGiftDataTips,
  RechargeGiftRadioTips,
  RechargeGiftTrendTips,
} from '@api/marketing.constants';
import type { Fen } from '@api/values';
import { UNKNOWN } from '@devices/figures';
import type { StatisticsFigure } from '@ui/charts/statistics-data.component';
import { inYuan } from '@core/common-utils';

/** What the list knew of the activity; an address carries it as texts. */
export interface ActivityTotals {
  rechargeAmountStatistic?: string;
  giftAmountStatistic?: string;
  amountPerUser?: string;
  numStatistic?: string;
  periodStatistic?: string;
  subsidyWay?: string;
}

const shown = (amount?: string | Fen) => inYuan(amount, UNKNOWN);

/** What the statistics say of each kind around shop tickets. */
export const statisticsOf = {
  rechargeGift: {
    tips: RechargeGiftDataTips,
    trend: { title: '购票趋势', tips: RechargeGiftTrendTips },
    frequencyTips: RechargeGiftRadioTips,
    figures: (totals: ActivityTotals): StatisticsFigure[] => [
      { text: '购票金额(元)', value: shown(totals.rechargeAmountStatistic) },
      { text: '赠票金额(元)', value: shown(totals.giftAmountStatistic) },
    ],
  },
  newUser: {
    tips: NewUserDataTips,
    trend: { title: '拉新趋势', tips: NewUserTrendTips },
    frequencyTips: undefined,
    figures: (totals: ActivityTotals): StatisticsFigure[] => [
      { text: '新用户 (位)', value: totals.numStatistic ?? UNKNOWN },
      { text: '单人补贴 (元)', value: shown(totals.amountPerUser) },
      { text: '补贴总额 (元)', value: shown(totals.giftAmountStatistic) },
    ],
  },
  periodAllowance: {
    tips: PeriodAllowanceDataTips,
    trend: { title: ' 补贴详情 ', tips: PeriodAllowanceTrendTips },
    frequencyTips: undefined,
    figures: (totals: ActivityTotals): StatisticsFigure[] => [
      { text: '已补顾客(位)', value: totals.numStatistic ?? UNKNOWN },
      {
        text: `已补周期${totals.subsidyWay === '1' ? '(日)' : '(月)'}`,
        value: totals.periodStatistic ?? UNKNOWN,
      },
      { text: '已补贴金额 (元)', value: shown(totals.giftAmountStatistic) },
    ],
  },
};

export type KindWithStatistics = keyof typeof statisticsOf;
