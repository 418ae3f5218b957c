/*
 * Maps the addresses of the power controller area to pages that are loaded when first visited. The
 * pages of the area are children of `control-box-home`, which has no component of its own and just
 * adds its part to the address. Some paths are also written out elsewhere: the order list names
 * `order-details` and the details page navigates to `order-process`, so renaming one here breaks
 * those links.
 */
import { Routes } from '@angular/router';

export const powerControllerRoutes: Routes = [
  {
    path: 'control-box-home',
    children: [
      // The area’s home
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./home/control-box-home.page').then(m => m.ControlBoxHomePage),
      },
      {
        path: 'statistics',
        loadComponent: () => import('./statistics/hair-statistics.page').then(m => m.HairStatisticsPage),
      },

      // Power controllers
      {
        path: 'bind-device',
        loadComponent: () =>
          import('./bind-device/control-box-bind-device.page').then(m => m.ControlBoxBindDevicePage),
      },
      {
        path: 'device-list/:defaultIndex',
        loadComponent: () =>
          import('./device-list/control-box-device-list.page').then(m => m.ControlBoxDeviceListPage),
      },
      {
        path: 'device-detail/:deviceId',
        loadComponent: () =>
          import('./device-detail/control-box-device-detail.page').then(m => m.ControlBoxDeviceDetailPage),
      },

      // Orders
      {
        path: 'order',
        loadComponent: () => import('./order/control-box-order.page').then(m => m.ControlBoxOrderPage),
      },
      {
        path: 'order-details',
        // No parameter in the path: the page takes its `id` as an input.
        loadComponent: () =>
          import('./order-details/control-box-order-details.page').then(m => m.ControlBoxOrderDetailsPage),
      },
      {
        path: 'order-process',
        loadComponent: () =>
          import('./order-process/control-box-order-process.page').then(m => m.ControlBoxOrderProcessPage),
      },
    ],
  },
  {
    path: 'modify-device/:hubDeviceId',
    // Stands beside `control-box-home`, so its address has no such prefix.
    loadComponent: () => import('./modify-device/modify-device.page').then(m => m.ModifyDevicePage),
  },
];
