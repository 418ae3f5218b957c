import { Routes } from '@angular/router';
import { authGuard } from '@core/auth.guard';
import { devRoutes } from './dev.routes';
import { shellRoutes } from './shell.routes';
import { accountRoutes } from '../accounts/accounts.routes';
import { boxRoutes } from '../box/box.routes';
import { deviceLinkRoutes } from '../device-link/device-link.routes';
import { financeRoutes } from '../finance/finance.routes';
import { homeRoutes } from '../home/home.routes';
import { launcherRoutes } from '../launchers/launchers.routes';
import { marketingRoutes } from '../marketing/marketing.routes';
import { powerControllerRoutes } from '../power-controllers/power-controllers.routes';
import { priceRoutes } from '../prices/prices.routes';
import { serviceQualityRoutes } from '../service-quality/service-quality.routes';
import { showerRoutes } from '../showers/showers.routes';
import { storeRoutes } from '../stores/stores.routes';
import { ticketRoutes } from '../tickets/tickets.routes';
import { washerRoutes } from '../washers/washers.routes';
import { waterMachineRoutes } from '../water-machines/water-machines.routes';
import { waterRoutes } from '../water/water.routes';

/** Every address of the app: an area's own file lists its pages. All of them ask for a signed-in operator. */
export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'splash' },
  ...[
    shellRoutes,
    accountRoutes,
    homeRoutes,
    storeRoutes,
    deviceLinkRoutes,
    washerRoutes,
    waterMachineRoutes,
    waterRoutes,
    showerRoutes,
    launcherRoutes,
    powerControllerRoutes,
    boxRoutes,
    priceRoutes,
    marketingRoutes,
    ticketRoutes,
    financeRoutes,
    serviceQualityRoutes,
  ]
    .flat()
    .map(route => ({ ...route, canActivate: [authGuard] })),
  ...devRoutes,
];
