/*
 * Gives two power controller paths a `comingSoon` route with a title.
 */
import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const powerControllerRoutes: Routes = [
  comingSoon('control-box-home', '吹风机/其他'),
  comingSoon('modify-device/:hubDeviceId', '修改设备编号'),
];
