import { Routes } from '@angular/router';

export const boxRoutes: Routes = [
  {
    path: 'norvubox-home',
    children: [
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./home/norvu-box-home.page').then(m => m.NorvuBoxHomePage),
      },
      {
        path: 'statistics',
        loadComponent: () =>
          import('./statistics/norvu-box-statistics.page').then(m => m.NorvuBoxStatisticsPage),
      },
      {
        path: 'device-list/:defaultIndex',
        loadComponent: () =>
          import('./device-list/norvu-box-device-list.page').then(m => m.NorvuBoxDeviceListPage),
      },
      {
        path: 'device-detail/:deviceId',
        loadComponent: () =>
          import('./device-detail/norvu-box-device-detail.page').then(m => m.NorvuBoxDeviceDetailPage),
      },
      {
        path: 'order-list',
        loadComponent: () =>
          import('./order-list/norvubox-order-list.page').then(m => m.NorvuboxOrderListPage),
      },
      {
        path: 'order-detail',
        loadComponent: () =>
          import('./order-detail/norvubox-order-detail.page').then(m => m.NorvuboxOrderDetailPage),
      },
    ],
  },
];
