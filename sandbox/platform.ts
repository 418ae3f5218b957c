import type { Api } from './api';
import type { World } from './world';

/** What the platform tells every app: log switches, new versions, advertisements. A test sets what it needs. */
export class Platform {
  logResult = { info: true, warn: true, error: true, debug: true, event: true };

  /** The offered update; nothing by default, since some prompts cannot be closed. */
  upgrade: {
    franchisee?: {
      isForceUpdate: boolean;
      releaseNotes: string;
      releaseInfoURL: string;
      version: string;
      url: string;
    };
    h5?: { desc: string; url: string };
  } = {};

  /** Advertising places by page, and the bid that each place's id brings. */
  placements: Record<string, { id: number; position: number; placementType: number }[]> = {};
  bids: Record<number, object> = {};
}

export function platform(api: Api, world: World) {
  const state = world.the(Platform);

  api.get('config/appConfigV2', { open: true, base: 'update' }, () => ({ logResult: state.logResult }));
  api.post('franchisee/upgrade', { open: true, base: 'update' }, () => state.upgrade);

  api.get('ads/placement', { open: true, base: 'advertising' }, () => state.placements);
  api.get(
    'ads/merchant/bid',
    { open: true, base: 'advertising' },
    ({ placementId }) => state.bids[Number(placementId)],
  );
}
