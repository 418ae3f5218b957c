/*
 * Maps the addresses under launcher-home to the pages of the launcher area. Every page is loaded
 * by a dynamic import when its route is first needed, which keeps its code out of the initial
 * bundle. The parent route has no component, so the pages appear in the outlet that surrounds it.
 */
import { Routes } from '@angular/router';

export const launcherRoutes: Routes = [
  {
    path: 'launcher-home',
    children: [
      // The area’s home
      {
        path: '',
        pathMatch: 'full',
        // The empty path needs pathMatch full, since by prefix it would match any address.
        loadComponent: () => import('./home/launcher-home.page').then(m => m.LauncherHomePage),
      },
      {
        path: 'statistics',
        loadComponent: () =>
          import('./statistics/launcher-statistics.page').then(m => m.LauncherStatisticsPage),
      },

      // Launchers
      {
        path: 'bind-device',
        loadComponent: () =>
          import('./bind-device/launcher-bind-device.page').then(m => m.LauncherBindDevicePage),
      },
      {
        path: 'devices-list/:defaultIndex',
        // The index is part of the path, so devices-list without a further segment does not match.
        loadComponent: () =>
          import('./device-list/launcher-devices-list.page').then(m => m.LauncherDevicesListPage),
      },
      {
        path: 'device-detail/:deviceId',
        loadComponent: () =>
          import('./device-detail/launcher-device-detail.page').then(m => m.LauncherDeviceDetailPage),
      },
      {
        path: 'communication',
        loadComponent: () =>
          import('./communication/launcher-communication.page').then(m => m.LauncherCommunicationPage),
      },

      // Orders
      {
        path: 'order-list',
        loadComponent: () => import('./order-list/launch-order-list.page').then(m => m.LaunchOrderListPage),
      },
      {
        path: 'order-details',
        // No parameter in the path: the order list passes the id as a query parameter.
        loadComponent: () =>
          import('./order-details/launch-order-details.page').then(m => m.LaunchOrderDetailsPage),
      },
      {
        path: 'order-process',
        loadComponent: () =>
          import('./order-process/launch-order-process.page').then(m => m.LaunchOrderProcessPage),
      },
    ],
  },
];
