import { accounts } from './accounts';
import type { Api } from './api';
import { objectStore } from './object-store';
import { places } from './places';
import { platform } from './platform';
import { regions } from './regions';
import { smsCodes } from './sms-codes';
import type { World } from './world';

/** Every file of the sandbox that answers paths. A new one is added here. */
export const AREAS: ((api: Api, world: World) => void)[] = [
  smsCodes,
  accounts,
  regions,
  platform,
  objectStore,
  places,
];
