/*
 * Answers two lookups for setting up Wi-Fi modules: the network and mesh credentials of a store,
 * derived from its router, and the mesh serial number of a washer.
 */
import type { Api } from '../api';
import { meshSnOf } from './bluetooth-devices';
import { Places } from '../stores/places';
import { Routers } from '../stores/routers';
import { oneOf } from '../rows';
import { BoxedWashers } from '../washers/binding';
import { Washers } from '../washers/washers';
import type { World } from '../world';

/** What a Wi-Fi module needs to join the network of its store. */
export function mesh(api: Api, world: World) {
  const places = world.the(Places);
  const routers = world.the(Routers);

  api.post('commonality/store/meshInfo', { needs: ['storeId'] }, ({ storeId }) => {
    // A store without a router gets four empty strings. A router with id 7 gives AA007 and mesh7.
    const router = routers.of(oneOf(places.stores, 'storeId', storeId, '营业点'));
    return {
      routerSSID: router?.name ?? '',
      routerPass: router?.password ?? '',
      meshId: router ? `AA00${router.id}` : '',
      meshPass: router ? `mesh${router.id}` : '',
    };
  });

  api.get('device/washer/wifi/mac', { needs: ['sn'] }, ({ sn }) => {
    // Boxed washers are included, so a code can be looked up before its washer is bound.
    const known = [...world.the(Washers).all, ...world.the(BoxedWashers).all];
    return { meshSN: meshSnOf(oneOf(known, 'sn', sn, '设备').macAddress) };
  });
}
