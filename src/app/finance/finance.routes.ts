import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const financeRoutes: Routes = [
  comingSoon('tariff-card-list', '通信卡'),
  comingSoon('tariff-card', '通信卡'),
  comingSoon('payment-record', '缴费记录'),
  comingSoon('settlement-center', '结算中心'),
  comingSoon('tariff-card-selected', '已选通信卡'),
  comingSoon('tariff-card-renew', '续费'),
];
