/*
 * Maps the addresses under clearwater-home to the pages for drinking-water devices, their
 * settings, binding and orders. The router compares a URL with the children from top to bottom and
 * takes the first that fits; only then does that entry's loadComponent import its page, so no page
 * is loaded just because this table is. The table holds no guards, resolvers or data: a page
 * learns from its route no more than the path and its parameters.
 */
import { Routes } from '@angular/router';

/**
 * The parent has no component of its own, so its children appear in the outlet in which these
 * routes are mounted. Changing its path changes the address of every page below.
 */
export const waterRoutes: Routes = [
  {
    path: 'clearwater-home',
    children: [
      // The area’s home
      {
        path: '',
        pathMatch: 'full',
        // With 'full' this entry fits only when nothing follows clearwater-home, since an empty
        // path is a prefix of any address.
        loadComponent: () => import('./home/clearwater-home.page').then(m => m.ClearwaterHomePage),
      },
      {
        path: 'statistics',
        loadComponent: () =>
          import('./statistics/clearwater-statistics.page').then(m => m.ClearwaterStatisticsPage),
      },

      // Devices
      {
        path: 'devices-list/:defaultIndex',
        // The parameter is required: devices-list/2 gives defaultIndex the text "2", while
        // devices-list alone fits no entry here.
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
      {
        path: 'set-temperature',
        // This path has no parameter, so whatever the page must know has to come another way, such
        // as the query or navigation state.
        loadComponent: () =>
          import('./set-temperature/clearwater-set-temperature.page').then(
            m => m.ClearwaterSetTemperaturePage,
          ),
      },
      {
        path: 'batch-set-temperature',
        loadComponent: () =>
          import('./batch-set-temperature/clearwater-batch-set-temperature.page').then(
            m => m.ClearwaterBatchSetTemperaturePage,
          ),
      },
      {
        path: 'timing-operation',
        loadComponent: () =>
          import('./timing-operation/clearwater-timing-operation.page').then(
            m => m.ClearwaterTimingOperationPage,
          ),
      },
      {
        path: 'drainage-water',
        loadComponent: () =>
          import('./drainage-water/clearwater-drainage-water.page').then(m => m.ClearwaterDrainageWaterPage),
      },
      {
        path: 'drainagelog',
        loadComponent: () =>
          import('./drainagelog/clearwater-drainagelog.page').then(m => m.ClearwaterDrainagelogPage),
      },
      {
        path: 'calibration',
        loadComponent: () =>
          import('./calibration/clearwater-calibration.page').then(m => m.ClearwaterCalibrationPage),
      },
      {
        path: 'setpassword',
        loadComponent: () =>
          import('./setpassword/clearwater-setpassword.page').then(m => m.ClearwaterSetpasswordPage),
      },
      {
        path: 'qrcode',
        loadComponent: () => import('./qrcode/clearwater-qrcode.page').then(m => m.ClearwaterQrcodePage),
      },

      // Binding
      {
        path: 'bind-tip',
        loadComponent: () => import('./bind/clearwater-bind-tip.page').then(m => m.ClearwaterBindTipPage),
      },
      {
        path: 'bind-guide',
        loadComponent: () => import('./bind/clearwater-bind-guide.page').then(m => m.ClearwaterBindGuidePage),
      },
      {
        path: 'bind-devices',
        loadComponent: () =>
          import('./bind/clearwater-bind-devices.page').then(m => m.ClearwaterBindDevicesPage),
      },
      ...['built-in', 'built-in-three', 'bind-touchscreen', 'bind-pipeline', 'bind-keyscreen'].map(path => ({
        path,
        // The map makes five sibling routes that share one page. Nothing but the path tells them
        // apart, so built-in and bind-keyscreen both open ClearwaterBindFormPage.
        loadComponent: () => import('./bind/clearwater-bind-form.page').then(m => m.ClearwaterBindFormPage),
      })),
      {
        path: 'bind-result',
        loadComponent: () =>
          import('./bind/clearwater-bind-result.page').then(m => m.ClearwaterBindResultPage),
      },

      // Orders
      {
        path: 'order',
        loadComponent: () => import('./order/clearwater-order.page').then(m => m.ClearwaterOrderPage),
      },
      {
        path: 'order-details',
        // Paths are compared by whole segments, so the entry for order above does not catch
        // order-details.
        loadComponent: () =>
          import('./order-details/clearwater-order-details.page').then(m => m.ClearwaterOrderDetailsPage),
      },

      // What is set for many stores at once
      {
        path: 'operationalsetting',
        loadComponent: () =>
          import('./operationalsetting/clearwater-operationalsetting.page').then(
            m => m.ClearwaterOperationalsettingPage,
          ),
      },
    ],
  },
];
