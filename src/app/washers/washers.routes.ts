import { Routes } from '@angular/router';
import { KZQ } from '@api/washer-types';

export const washerRoutes: Routes = [
  {
    path: 'washer-home',
    children: [
      // The area’s home
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./home/washer-home.page').then(m => m.WasherHomePage),
      },
      {
        path: 'statistics',
        loadComponent: () => import('./statistics/washer-statistics.page').then(m => m.WasherStatisticsPage),
      },

      // Washers
      {
        path: 'bind-device',
        loadComponent: () =>
          import('./bind-device/washer-bind-device.page').then(m => m.WasherBindDevicePage),
      },
      {
        path: 'device-list/:defaultIndex',
        loadComponent: () =>
          import('./device-list/washer-device-list.page').then(m => m.WasherDeviceListPage),
      },
      {
        path: 'device-detail/:deviceId',
        loadComponent: () =>
          import('./device-detail/washer-device-detail.page').then(m => m.WasherDeviceDetailPage),
      },
      {
        path: 'communication',
        loadComponent: () =>
          import('./communication/washer-communication.page').then(m => m.WasherCommunicationPage),
      },
      {
        path: 'washer-coin',
        loadComponent: () => import('./washer-coin/washer-coin.page').then(m => m.WasherCoinPage),
      },

      // Orders
      {
        path: 'order',
        loadComponent: () => import('./order/washer-order.page').then(m => m.WasherOrderPage),
      },
      {
        path: 'order-details',
        loadComponent: () =>
          import('./order-details/washer-order-details.page').then(m => m.WasherOrderDetailsPage),
      },
      {
        path: 'order-process',
        loadComponent: () =>
          import('./order-process/washer-order-process.page').then(m => m.WasherOrderProcessPage),
      },

      // Programs started on many washers
      {
        path: 'start-prepare',
        loadComponent: () =>
          import('./start-prepare/washer-start-prepare.page').then(m => m.WasherStartPreparePage),
      },
      {
        path: 'batch-running/:recordId',
        loadComponent: () =>
          import('./batch-running/washer-batch-running.page').then(m => m.WasherBatchRunningPage),
      },
      {
        path: 'start-record',
        loadComponent: () =>
          import('./start-record/washer-start-record.page').then(m => m.WasherStartRecordPage),
      },

      // What is set for many stores at once
      {
        path: 'operationalsetting',
        loadComponent: () =>
          import('./store-settings/washer-operationalsetting.page').then(m => m.WasherOperationalsettingPage),
      },
      {
        path: 'bat-reserve',
        data: { what: 'reservation' },
        loadComponent: () => import('./store-settings/store-switch.page').then(m => m.StoreSwitchPage),
      },
      {
        path: 'bat-selfclean',
        data: { what: 'selfClean' },
        loadComponent: () => import('./store-settings/store-switch.page').then(m => m.StoreSwitchPage),
      },
      {
        path: 'bat-hightemperaturewash',
        data: { what: 'highTemperature' },
        loadComponent: () => import('./store-settings/store-switch.page').then(m => m.StoreSwitchPage),
      },
      {
        path: 'bat-kzq',
        data: { deviceTypeId: KZQ, title: '设置KZQ波轮机程序' },
        loadComponent: () => import('./store-settings/program-params.page').then(m => m.ProgramParamsPage),
      },
      {
        path: 'bat-params',
        loadComponent: () => import('./store-settings/program-params.page').then(m => m.ProgramParamsPage),
      },
    ],
  },
];
