/*
 * Maps the paths of water machines and their filters to pages that are imported when first opened.
 * The whole path is matched segment by segment, so norvu-filter/active does not catch
 * norvu-filter/active-result, whatever their order.
 */
import { Routes } from '@angular/router';

export const waterMachineRoutes: Routes = [
  // Below the home of drinking water
  {
    path: 'clearwater-home/norvu-machine-detail/:deviceId',
    // The device id is part of this path, while draining and the filter pages receive theirs as a
    // query parameter.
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
    // Reached from the drain command with deviceId, isDraining and temperature in the query.
    loadComponent: () =>
      import('./drain-water/clearwater-norvu-machine-drain-water.page').then(
        m => m.ClearwaterNorvuMachineDrainWaterPage,
      ),
  },
  {
    path: 'clearwater-home/norvu-machine',
    loadComponent: () =>
      import('./add-machine/clearwater-norvu-machine.page').then(m => m.ClearwaterNorvuMachinePage),
  },
  {
    path: 'clearwater-home/norvu-filter/inactive',
    loadComponent: () =>
      import('./filters/clearwater-norvu-filter-inactive.page').then(
        m => m.ClearwaterNorvuFilterInactivePage,
      ),
  },
  {
    path: 'clearwater-home/norvu-filter/active',
    // The list of cartridges sends the cartridge here as JSON in filterInfo.
    loadComponent: () =>
      import('./filters/clearwater-norvu-filter-active.page').then(m => m.ClearwaterNorvuFilterActivePage),
  },
  {
    path: 'clearwater-home/norvu-filter/detail',
    // Receives qrCode, deviceId and filterNo as separate query parameters.
    loadComponent: () =>
      import('./filters/clearwater-norvu-filter-detail.page').then(m => m.ClearwaterNorvuFilterDetailPage),
  },
  {
    path: 'clearwater-home/norvu-filter/active-result',
    loadComponent: () =>
      import('./filters/clearwater-norvu-filter-active-result.page').then(
        m => m.ClearwaterNorvuFilterActiveResultPage,
      ),
  },
];
