import { Routes } from '@angular/router';

/** No screen leads here: they are for trying Bluetooth by hand. */
export const deviceLinkRoutes: Routes = [
  {
    path: 'ble-connect',
    loadComponent: () => import('./connect-dialog/ble-connect.component').then(m => m.BleConnectComponent),
  },
  { path: 'ble-test', loadComponent: () => import('./ble-test/ble-test.page').then(m => m.BleTestPage) },
];
