/*
 * Maps the paths of water machines and of settings for many stores to their pages. Pages are
 * imported when their route is first opened, so they stay out of the initial bundle. Some paths
 * are filled by comingSoon with no more than a title, and three settings share one page.
 */
import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const waterMachineRoutes: Routes = [
  // Below the home of drinking water
  {
    path: 'clearwater-home/norvu-machine-detail/:deviceId',
    loadComponent: () =>
      import('./machine-detail/clearwater-norvu-machine-detail.page').then(
        m => m.ClearwaterNorvuMachineDetailPage,
      ),
  },
  {
    path: 'clearwater-home/norvu-machine-calibration',
    loadComponent: () =>
      import('./machine-calibration/clearwater-norvu-machine-calibration.page').then(
        m => m.ClearwaterNorvuMachineCalibrationPage,
      ),
  },
  {
    path: 'clearwater-home/norvu-machine-drainwater',
    // The drain command navigates to this path by its literal text, so the two have to change
    // together.
    loadComponent: () =>
      import('./drain-water/clearwater-norvu-machine-drain-water.page').then(
        m => m.ClearwaterNorvuMachineDrainWaterPage,
      ),
  },
  comingSoon('clearwater-home/norvu-machine', '饮水快速绑定'),
  comingSoon('clearwater-home/norvu-filter/inactive', '激活滤芯'),
  comingSoon('clearwater-home/norvu-filter/active', '激活滤芯'),
  comingSoon('clearwater-home/norvu-filter/detail', '滤芯详情'),
  comingSoon('clearwater-home/norvu-filter/active-result', '激活滤芯'),

  // What is set for many stores at once
  {
    path: 'bat-set-location',
    loadComponent: () => import('./store-settings/bat-set-location.page').then(m => m.BatSetLocationPage),
  },
  {
    path: 'bat-set-password',
    loadComponent: () => import('./store-settings/bat-set-password.page').then(m => m.BatSetPasswordPage),
  },
  { path: 'bat-set-conversionfactor', data: { what: 'timeRatio' }, loadComponent: tapPage },
  { path: 'bat-set-pulseequivalent', data: { what: 'pulse' }, loadComponent: tapPage },
  { path: 'bat-set-watereffuentratio', data: { what: 'outRatio' }, loadComponent: tapPage },
];

/**
 * A function declaration is hoisted, so the table above can already refer to it. The routes that
 * share it differ in data.what, which tells the page what is being set.
 */
function tapPage() {
  return import('./store-settings/bat-set-tap.page').then(m => m.BatSetTapPage);
}
