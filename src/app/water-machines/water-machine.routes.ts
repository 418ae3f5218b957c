import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const waterMachineRoutes: Routes = [
  // Below the home of drinking water
  comingSoon('clearwater-home/norvu-machine-detail/:deviceId', '饮水设备详情'),
  comingSoon('clearwater-home/norvu-machine-calibration', '校准水量'),
  comingSoon('clearwater-home/norvu-machine-drainwater', '远程排水'),
  comingSoon('clearwater-home/norvu-machine', '饮水快速绑定'),
  comingSoon('clearwater-home/norvu-filter/inactive', '激活滤芯'),
  comingSoon('clearwater-home/norvu-filter/active', '激活滤芯'),
  comingSoon('clearwater-home/norvu-filter/detail', '滤芯详情'),
  comingSoon('clearwater-home/norvu-filter/active-result', '激活滤芯'),

  // What is set for many stores at once
  comingSoon('bat-set-location', '批量设置位置'),
  comingSoon('bat-set-conversionfactor', '批量设置'),
  comingSoon('bat-set-password', '批量设置密码'),
  comingSoon('bat-set-pulseequivalent', '批量设置'),
  comingSoon('bat-set-watereffuentratio', '批量设置'),
];
