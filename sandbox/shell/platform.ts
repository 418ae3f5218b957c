import type { Api } from '../api';
import type { World } from '../world';

/** What the platform tells every app. A test sets what it needs. */
class Platform {
  logResult = { info: true, warn: true, error: true, debug: true, event: true };
}

export function platform(api: Api, world: World) {
  const state = world.the(Platform);
  api.get('config/appConfigV2', { open: true, base: 'update' }, () => ({ logResult: state.logResult }));
}
