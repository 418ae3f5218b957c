import { nativePlugin, type PluginAnswer } from './plugin';

export interface LocationRequest {
  altitude: boolean;
  isHighAccuracy: boolean;
  isOnlyLocation: boolean;
  /** 2 gives the position in the coordinates of the web map, BD-09. */
  mapType: number;
}

export interface LocationPlugin {
  /** The result is missing when the phone found no position. */
  getCurrentLocation(
    options: LocationRequest,
  ): Promise<PluginAnswer<{ longitude: number; latitude: number }>>;
}

export const locator = nativePlugin<LocationPlugin>('ZelmorLocationPlugin', () =>
  import('./stand-ins/location').then(it => it.locator),
);
