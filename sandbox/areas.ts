import { accounts } from './accounts/accounts';
import type { Api } from './api';
import { bluetooth } from './device-link/bluetooth';
import { bankCards } from './finance/bank-cards';
import { capital } from './finance/capital';
import { certification } from './finance/certification';
import { loans } from './finance/loans';
import { devices } from './devices/devices';
import { home } from './home/home';
import { launcherBinding } from './launchers/binding';
import { launcherDevices } from './launchers/devices';
import { launcherAgreement } from './launchers/launcher-agreement';
import { launcherOrders } from './launchers/orders';
import { launcherStatistics } from './launchers/statistics';
import { ticketActivities } from './marketing/ticket-activities';
import { couponPaths } from './marketing/coupon-paths';
import { promotionPaths } from './marketing/promotion-paths';
import { mesh } from './device-link/mesh';
import { objectStore } from './object-store';
import { offers } from './shell/offers';
import { controllerDevices } from './power-controllers/devices';
import { controllerOrders } from './power-controllers/orders';
import { places } from './stores/places';
import { platform } from './shell/platform';
import { regions } from './stores/regions';
import { routers } from './stores/routers';
import { simCards } from './finance/sim-cards';
import { feedback } from './service-quality/feedback';
import { inspections } from './service-quality/inspections';
import { dynamicCode } from './water/dynamic-code';
import { showerBinding } from './showers/binding';
import { showerDevices } from './showers/devices';
import { showerOrders } from './showers/orders';
import { smsCodes } from './sms-codes';
import { staff } from './accounts/staff';
import { stores } from './stores/stores';
import { cloudCards } from './tickets/cloud-cards';
import { ticketStatistics } from './tickets/statistics';
import { tickets } from './tickets/tickets';
import { washerBatches } from './washers/batches';
import { washerBinding } from './washers/binding';
import { washerDevices } from './washers/devices';
import { washerOrders } from './washers/orders';
import { pricePaths } from './prices/price-paths';
import { washerStatistics } from './washers/statistics';
import { washerStoreSettings } from './washers/store-settings';
import { waterBinding } from './water/binding';
import { waterCommands } from './water/commands';
import { waterDevices } from './water/devices';
import { waterOrders } from './water/orders';
import { waterSettings } from './water/settings';
import { waterStatistics } from './water/statistics';
import { deviceSettings } from './stores/device-settings';
import { machineBinding } from './water-machines/binding';
import { machineCalibration } from './water-machines/calibration';
import { machineEco } from './water-machines/eco';
import { machineFilters } from './water-machines/filters';
import { machineRunningData } from './water-machines/running-data';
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
  pricePaths,
  washerStatistics,
  washerStoreSettings,
  waterDevices,
  waterBinding,
  waterCommands,
  waterSettings,
  waterOrders,
  waterStatistics,
  controllerDevices,
  controllerOrders,
  machineBinding,
  machineCalibration,
  machineEco,
  machineFilters,
  machineRunningData,
  showerDevices,
  showerBinding,
  showerOrders,
  // After all whose orders are paid with tickets: it knows the customers by them.
  tickets,
  ticketStatistics,
  cloudCards,
  ticketActivities,
  couponPaths,
  promotionPaths,
  home,
  feedback,
  deviceSettings,
  inspections,
  launcherDevices,
  launcherBinding,
  launcherOrders,
  launcherStatistics,
  dynamicCode,
  simCards,
  capital,
  bankCards,
  loans,
];
