import { Routes } from '@angular/router';
import { authGuard } from '@core/auth.guard';
import { devRoutes } from './dev.routes';
import { shellRoutes } from './shell.routes';
import { accountRoutes } from '../accounts/account.routes';
import { boxRoutes } from '../box/box.routes';
import { deviceLinkRoutes } from '../device-link/device-link.routes';
import { financeRoutes } from '../finance/finance.routes';
import { homeRoutes } from '../home/home.routes';
import { launcherRoutes } from '../launchers/launcher.routes';
import { marketingRoutes } from '../marketing/marketing.routes';
import { powerControllerRoutes } from '../power-controllers/power-controller.routes';
import { priceRoutes } from '../prices/price.routes';
import { serviceQualityRoutes } from '../service-quality/service-quality.routes';
import { showerRoutes } from '../showers/shower.routes';
import { storeRoutes } from '../stores/store.routes';
import { ticketRoutes } from '../tickets/ticket.routes';
import { washerRoutes } from '../washers/washer.routes';
import { waterMachineRoutes } from '../water-machines/water-machine.routes';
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
