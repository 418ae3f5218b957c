import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const waterMachineRoutes: Routes = [
  comingSoon('bat-set-location', '批量设置位置'),
  comingSoon('bat-set-conversionfactor', '批量设置'),
  comingSoon('bat-set-password', '批量设置密码'),
  comingSoon('bat-set-pulseequivalent', '批量设置'),
  comingSoon('bat-set-watereffuentratio', '批量设置'),
];
