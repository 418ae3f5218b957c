import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const financeRoutes: Routes = [
  comingSoon('my/income', '我的收入'),
  comingSoon('my/transferout', '收入转出'),
  comingSoon('my/incomes-details', '收支明细'),
  comingSoon('my/operation-details', '收支详情'),
  comingSoon('my/income-type', '收入'),
  comingSoon('my/transferout-list', '转出记录'),
  comingSoon('my/transferout-details', '转出详情'),
  comingSoon('my/load-list', '贷款'),
  comingSoon('my/load-list-detail', '还款计划'),
  comingSoon('my/bank-result', '银行卡'),
  comingSoon('my/bind-bank-card', '绑定银行卡'),
  comingSoon('my/personal-authentication', '个人认证'),
  comingSoon('my/enterprise-authentication', '企业认证'),
  comingSoon('my/real-name', '实名认证'),
  comingSoon('my/certification-result', '实名认证'),
  comingSoon('my/bankcard', '银行卡'),
  comingSoon('my/payee-type', '收款方'),
  comingSoon('my/qualification-cert-personal', '经营声明'),
  comingSoon('tariff-card-list', '通信卡'),
  comingSoon('tariff-card', '通信卡'),
  comingSoon('payment-record', '缴费记录'),
  comingSoon('settlement-center', '结算中心'),
  comingSoon('tariff-card-selected', '已选通信卡'),
  comingSoon('tariff-card-renew', '续费'),
];
