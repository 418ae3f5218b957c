import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const washerRoutes: Routes = [
  {
    path: 'washer-home',
    children: [
      comingSoon('bind-device', '绑定设备'),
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
      comingSoon('statistics', '洗烘报表'),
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
      comingSoon('bat-reserve', '预约功能'),
      comingSoon('bat-selfclean', '筒自洁'),
      comingSoon('bat-hightemperaturewash', '高温洗'),
      comingSoon('operationalsetting', '运营设置'),
      comingSoon('bat-kzq', 'KZQ波轮机'),
      comingSoon('bat-params', '程序参数'),
      {
        path: 'communication',
        loadComponent: () =>
          import('./communication/washer-communication.page').then(m => m.WasherCommunicationPage),
      },
      {
        path: 'washer-coin',
        loadComponent: () => import('./washer-coin/washer-coin.page').then(m => m.WasherCoinPage),
      },
      comingSoon('', '洗烘'),
    ],
  },
];
