import { Places } from './stores/places';
import { Washers } from './washers/washers';
import type { World } from './world';

/**
 * Gives the first owner a large business: so many more stores in a school of their own, each with ten idle washers.
 * By hand: `curl -X POST localhost:8100/sandbox/stores -d '{"count": 100}'`.
 */
export function addStores(world: World, count: number) {
  const places = world.the(Places);
  const washers = world.the(Washers);
  const [subject] = places.subjects;
  const [store] = places.stores;
  const serviceSubjectId = places.nextSubjectId();
  places.subjects.push({ ...subject, serviceSubjectId, name: '滨湖大学-东校区' });
  for (let index = 0; index < count; index++) {
    const storeId = places.nextStoreId();
    const name = `${Math.floor(index / 10) + 1}号宿舍楼-${(index % 10) + 1}楼`;
    places.stores.push({ ...store, storeId, serviceSubjectId, name });
    for (let device = 0; device < 10; device++) washers.add(storeId, { deviceTypeId: 1, moduleType: 7 });
  }
}
