import type { Api } from './api';
import { meshSnOf } from './bluetooth-devices';
import { Places } from './places';
import { oneOf } from './refuse';
import { Routers } from './routers';
import { BoxedWashers } from './washer-binding';
import { Washers } from './washers';
import { sameId, type World } from './world';

/** What a Wi-Fi module needs to join the network of its store. */
export function mesh(api: Api, world: World) {
  const places = world.the(Places);
  const routers = world.the(Routers);
  // The first store has its router; elsewhere nobody has set one up yet.
  for (const info of places.stores[0].businessInfos) info.routerId = routers.all[0].id;

  api.post('commonality/store/meshInfo', { needs: ['storeId'] }, ({ storeId }) => {
    const { businessInfos } = oneOf(places.stores, 'storeId', storeId, '营业点');
    const router = routers.all.find(({ id }) => businessInfos.some(({ routerId }) => sameId(routerId, id)));
    return {
      routerSSID: router?.name ?? '',
      routerPass: router?.password ?? '',
      meshId: router ? `AA00${router.id}` : '',
      meshPass: router ? `mesh${router.id}` : '',
    };
  });

  api.get('device/washer/wifi/mac', { needs: ['sn'] }, ({ sn }) => {
    const known = [...world.the(Washers).all, ...world.the(BoxedWashers).all];
    return { meshSN: meshSnOf(oneOf(known, 'sn', sn, '设备').macAddress) };
  });
}
