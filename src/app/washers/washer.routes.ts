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
      comingSoon('order', '订单'),
      comingSoon('order-details', '订单详情'),
      comingSoon('order-process', '订单执行过程'),
      comingSoon('start-prepare', '启动设备'),
      comingSoon('batch-running/:recordId', '启动详情'),
      comingSoon('start-record', '启动记录'),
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
      comingSoon('washer-coin', '投币机'),
      comingSoon('', '洗烘'),
    ],
  },
];
