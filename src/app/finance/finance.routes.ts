/*
 * Maps the addresses of the finance pages to their components: income, withdrawal, bank cards,
 * certification and SIM cards. Each entry loads its component through a dynamic import, so the
 * code of a page is fetched when its route is first opened and not at the start. The pages reach
 * one another by these paths as plain strings, so a changed path has to be changed in those calls
 * as well; the compiler does not notice a mismatch.
 */
import { Routes } from '@angular/router';

export const financeRoutes: Routes = [
  // Income
  { path: 'my/income', loadComponent: () => import('./income/income.page').then(m => m.IncomePage) },
  {
    path: 'my/income-type',
    // The function picks the class by its exported name, which therefore has to stay a named
    // export of that file.
    loadComponent: () => import('./income/income-type.page').then(m => m.IncomeTypePage),
  },
  {
    path: 'my/incomes-details',
    // The income-type page opens this with the category as a query parameter.
    loadComponent: () => import('./income/incomes-details.page').then(m => m.IncomesDetailsPage),
  },
  {
    path: 'my/operation-details',
    loadComponent: () => import('./income/operation-details.page').then(m => m.OperationDetailsPage),
  },
  { path: 'my/load-list', loadComponent: () => import('./income/load-list.page').then(m => m.LoadListPage) },
  {
    path: 'my/load-list-detail',
    loadComponent: () => import('./income/load-list-detail.page').then(m => m.LoadListDetailPage),
  },

  // Withdrawal
  {
    path: 'my/transferout',
    loadComponent: () => import('./withdrawal/transferout.page').then(m => m.TransferoutPage),
  },
  {
    path: 'my/transferout-list',
    loadComponent: () => import('./withdrawal/transferout-list.page').then(m => m.TransferoutListPage),
  },
  {
    path: 'my/transferout-details',
    loadComponent: () => import('./withdrawal/transferout-details.page').then(m => m.TransferoutDetailsPage),
  },

  // Bank cards
  {
    path: 'my/bankcard',
    loadComponent: () => import('./bank-cards/bankcard.page').then(m => m.BankcardPage),
  },
  {
    path: 'my/payee-type',
    loadComponent: () => import('./bank-cards/payee-type.page').then(m => m.PayeeTypePage),
  },
  {
    path: 'my/bind-bank-card',
    loadComponent: () => import('./bank-cards/bind-bank-card.page').then(m => m.BindBankCardPage),
  },
  {
    path: 'my/bank-result',
    loadComponent: () => import('./bank-cards/bank-result.page').then(m => m.BankResultPage),
  },

  // Certification
  {
    path: 'my/real-name',
    // The way into certification, and also where a refused or withdrawn application starts again.
    loadComponent: () => import('./certification/real-name.page').then(m => m.RealNamePage),
  },
  {
    path: 'my/qualification-cert-personal',
    // Comes before the personal flow for a person whose status is still 0.
    loadComponent: () =>
      import('./certification/qualification-cert-personal.page').then(m => m.QualificationCertPersonalPage),
  },
  {
    path: 'my/personal-authentication',
    // Expects stepIndex in the query; without it the flow begins at step 0.
    loadComponent: () =>
      import('./certification/personal-authentication.page').then(m => m.PersonalAuthenticationPage),
  },
  {
    path: 'my/enterprise-authentication',
    loadComponent: () =>
      import('./certification/enterprise-authentication.page').then(m => m.EnterpriseAuthenticationPage),
  },
  {
    path: 'my/certification-result',
    // Opened for a decided review, and by the flow itself when its step lies beyond the review.
    loadComponent: () =>
      import('./certification/certification-result.page').then(m => m.CertificationResultPage),
  },

  // SIM cards
  {
    path: 'tariff-card-list',
    loadComponent: () => import('./sim-cards/tariff-card-list.page').then(m => m.TariffCardListPage),
  },
  {
    path: 'tariff-card',
    loadComponent: () => import('./sim-cards/tariff-card-tabs.page').then(m => m.TariffCardTabsPage),
  },
  {
    path: 'tariff-card-list/tariff-card-detail/:id',
    // The last segment becomes the parameter id, as a string. The shorter tariff-card-list above
    // does not catch this address: it has no children, so the router passes over it when segments
    // are left.
    loadComponent: () => import('./sim-cards/tariff-card-detail.page').then(m => m.TariffCardDetailPage),
  },
  {
    path: 'tariff-card-list/payment-record-detail/:id',
    loadComponent: () =>
      import('./sim-cards/payment-record-detail.page').then(m => m.PaymentRecordDetailPage),
  },
  {
    path: 'settlement-center',
    loadComponent: () => import('./sim-cards/settlement-center.page').then(m => m.SettlementCenterPage),
  },
  {
    path: 'payment-record',
    loadComponent: () => import('./sim-cards/payment-record.page').then(m => m.PaymentRecordPage),
  },
  {
    path: 'tariff-card-renew',
    loadComponent: () =>
      import('./sim-cards/tariff-card-renew.component').then(m => m.TariffCardRenewComponent),
  },
  {
    path: 'tariff-card-selected',
    loadComponent: () =>
      import('./sim-cards/tariff-card-selected.component').then(m => m.TariffCardSelectedComponent),
  },
];
