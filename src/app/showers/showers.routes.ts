import { Routes } from '@angular/router';

export const showerRoutes: Routes = [
  {
    path: 'shower-home',
    children: [
      // The area’s home
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./home/shower-home.page').then(m => m.ShowerHomePage),
      },
      {
        path: 'statistics',
        loadComponent: () => import('./statistics/shower-statistics.page').then(m => m.ShowerStatisticsPage),
      },

      // Showers
      {
        path: 'device-list/:defaultIndex',
        loadComponent: () =>
          import('./device-list/shower-device-list.page').then(m => m.ShowerDeviceListPage),
      },
      {
        path: 'device-detail/:virtualId',
        loadComponent: () =>
          import('./device-detail/shower-device-detail.page').then(m => m.ShowerDeviceDetailPage),
      },
      {
        path: 'calibration',
        loadComponent: () => import('./settings/shower-calibration.page').then(m => m.ShowerCalibrationPage),
      },
      {
        path: 'key-sensitivity',
        loadComponent: () =>
          import('./settings/shower-key-sensitivity.page').then(m => m.ShowerKeySensitivityPage),
      },
      {
        path: 'setpassword',
        loadComponent: () => import('./settings/shower-setpassword.page').then(m => m.ShowerSetpasswordPage),
      },

      // Binding one
      {
        path: 'bind-tips',
        loadComponent: () => import('./bind/shower-bind-tips.page').then(m => m.ShowerBindTipsPage),
      },
      {
        path: 'select-kind',
        loadComponent: () => import('./bind/shower-select-kind.page').then(m => m.ShowerSelectKindPage),
      },
      {
        path: 'bind-wifimesh',
        loadComponent: () => import('./bind/shower-bind-wifimesh.page').then(m => m.ShowerBindWifimeshPage),
      },
      {
        path: 'ble-bind',
        loadComponent: () => import('./bind/shower-ble-bind.page').then(m => m.ShowerBleBindPage),
      },
      {
        path: 'bind-result',
        loadComponent: () => import('./bind/shower-bind-result.page').then(m => m.ShowerBindResultPage),
      },

      // Orders
      {
        path: 'order-list',
        loadComponent: () => import('./order-list/shower-order-list.page').then(m => m.ShowerOrderListPage),
      },
      {
        path: 'order-detail',
        loadComponent: () =>
          import('./order-detail/shower-order-detail.page').then(m => m.ShowerOrderDetailPage),
      },
    ],
  },
  {
    path: 'sim-communication',
    loadComponent: () => import('./communication/sim-communication.page').then(m => m.SimCommunicationPage),
  },
];
