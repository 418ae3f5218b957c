import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const deviceLinkRoutes: Routes = [
  comingSoon('ble-connect', '蓝牙连接'),
  comingSoon('ble-test', '蓝牙测试'),
];
