/*
 * Maps the addresses of complaints, evaluations and inspections to their pages. Each page is
 * fetched by a dynamic import, so its code stays out of the file that holds these routes. Sections
 * with several pages are parents without a component of their own: the empty child path stands for
 * the list, and the other pages take its place rather than appear inside it.
 */
import { Routes } from '@angular/router';

export const serviceQualityRoutes: Routes = [
  // Complaints
  {
    path: 'complain-list',
    children: [
      {
        path: '',
        pathMatch: 'full',
        // Taken when nothing follows `complain-list` in the address.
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
  {
    path: 'inspection-home',
    children: [
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('./inspections/inspection-home/inspection-home.page').then(m => m.InspectionHomePage),
      },
      {
        path: 'form/:inspectionId',
        // The button for a new plan on the inspection list comes here with 0 as the id.
        loadComponent: () =>
          import('./inspections/inspection-form/inspection-form.page').then(m => m.InspectionFormPage),
      },
      {
        path: 'detail/:inspectionId',
        loadComponent: () =>
          import('./inspections/inspection-detail/inspection-detail.page').then(m => m.InspectionDetailPage),
      },
    ],
  },
];
