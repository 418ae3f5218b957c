import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const serviceQualityRoutes: Routes = [
  // Complaints
  {
    path: 'complain-list',
    children: [
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('./complaints/complain-list/complain-list.page').then(m => m.ComplainListPage),
      },
      {
        path: 'deal-complain',
        loadComponent: () =>
          import('./complaints/deal-complain/deal-complain.page').then(m => m.DealComplainPage),
      },
      {
        path: 'dealed-complain-list',
        loadComponent: () =>
          import('./complaints/dealed-complain-list/dealed-complain-list.page').then(
            m => m.DealedComplainListPage,
          ),
      },
    ],
  },

  // Evaluations
  {
    path: 'evaluation-list',
    loadComponent: () => import('./evaluations/evaluation-list.page').then(m => m.EvaluationListPage),
  },

  // Inspections
  comingSoon('inspection-home', '巡检'),
];
