import { countsOrMoney, INCOME_FIGURES, type OverviewRules } from '@devices/figures';

/** The figures with which the home and the statistics of power controllers begin. */
export const controlBoxOverview: OverviewRules = {
  expected: INCOME_FIGURES,
  unitOf: countsOrMoney(),
};
