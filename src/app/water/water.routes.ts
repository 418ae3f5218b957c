import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const waterRoutes: Routes = [
  {
    path: 'clearwater-home',
    children: [
      // The area’s home
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./home/clearwater-home.page').then(m => m.ClearwaterHomePage),
      },
      comingSoon('statistics', '饮用水经营统计'),

      // Devices
      {
        path: 'devices-list/:defaultIndex',
        loadComponent: () =>
          import('./device-list/clearwater-devices-list.page').then(m => m.ClearwaterDevicesListPage),
      },
      {
        path: 'device-detail/:deviceId',
        loadComponent: () =>
          import('./device-detail/clearwater-device-detail.page').then(m => m.ClearwaterDeviceDetailPage),
      },
      {
        path: 'communication',
        loadComponent: () =>
          import('./communication/clearwater-communication.page').then(m => m.ClearwaterCommunicationPage),
      },

      // What is set on a device
      comingSoon('set-temperature', '水温设置'),
      comingSoon('batch-set-temperature', '批量设置温度'),
      comingSoon('timing-operation', '定时开关机'),
      comingSoon('drainage-water', '定时排水'),
      comingSoon('drainagelog', '排水日志'),
      comingSoon('calibration', '校准水量'),
      comingSoon('setpassword', '管理员密码'),
      comingSoon('qrcode', '取水二维码'),

      // Binding
      comingSoon('bind-tip', '绑定须知'),
      comingSoon('bind-guide', '绑定设备'),
      comingSoon('bind-devices', '饮水快速绑定'),
      comingSoon('built-in', '饮水快速绑定'),
      comingSoon('built-in-three', '饮水快速绑定'),
      comingSoon('bind-touchscreen', '饮水快速绑定'),
      comingSoon('bind-pipeline', '饮水快速绑定'),
      comingSoon('bind-keyscreen', '饮水快速绑定'),
      comingSoon('bind-result', '绑定结果'),

      // Orders
      comingSoon('order', '饮水订单'),
      comingSoon('order-details', '饮水订单详情'),

      // What is set for many stores at once
      comingSoon('operationalsetting', '运营设置'),
    ],
  },
];
