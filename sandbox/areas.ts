import { accounts } from './accounts';
import type { Api } from './api';
import { bluetooth } from './bluetooth';
import { certification } from './certification';
import { devices } from './devices';
import { home } from './home';
import { launcherAgreement } from './launcher-agreement';
import { mesh } from './mesh';
import { objectStore } from './object-store';
import { offers } from './offers';
import { places } from './places';
import { platform } from './platform';
import { regions } from './regions';
import { routers } from './routers';
import { smsCodes } from './sms-codes';
import { staff } from './staff';
import { stores } from './stores';
import { washerBatches } from './washer-batches';
import { washerBinding } from './washer-binding';
import { washerDevices } from './washer-devices';
import { washerOrders } from './washer-orders';
import { washerPrices } from './washer-prices';
import { washerStatistics } from './washer-statistics';
import { washerStoreSettings } from './washer-store-settings';
import type { World } from './world';

/** Every file of the sandbox that answers paths. A new one is added here. */
export const AREAS: ((api: Api, world: World) => void)[] = [
  smsCodes,
  accounts,
  staff,
  regions,
  platform,
  offers,
  certification,
  launcherAgreement,
  objectStore,
  places,
  stores,
  routers,
  washerDevices,
  washerBinding,
  bluetooth,
  mesh,
  devices,
  washerOrders,
  washerBatches,
  washerPrices,
  washerStatistics,
  washerStoreSettings,
  home,
];
