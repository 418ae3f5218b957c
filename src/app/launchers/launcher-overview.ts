import { INCOME_FIGURES, type OverviewRules } from '@devices/figures';

const UNITS: Record<string, string> = {
  incomeToday: '元',
  incomeYesterday: '元',
  incomeThisMonth: '元',
  incomeLastMonth: '元',
  userAddNewThisMonth: '位',
  orderThisMonth: '单',
  deviceThisMonth: '台',
};

/** The figures with which the home and the statistics of launchers begin. */
export const launcherOverview: OverviewRules = {
  expected: INCOME_FIGURES,
  unitOf: ({ tag }) => UNITS[tag],
};
