import { ModuleType } from '../src/app/api/device.constants';
import { Launchers } from './launchers/launchers';
import { Controllers } from './power-controllers/controllers';
import { Showers } from './showers/showers';
import { Places } from './stores/places';
import { Washers } from './washers/washers';
import { Waters } from './water/waters';
import type { World } from './world';

/**
 * Gives the first owner a large business: so many more stores in a school of their own, each with ten idle devices of every
 * kind. By hand: `curl -X POST localhost:8100/sandbox/stores -d '{"count": 100}'`.
 */
export function addStores(world: World, count: number) {
  const places = world.the(Places);
  const [subject] = places.subjects;
  const [store] = places.stores;
  const serviceSubjectId = places.nextSubjectId();
  places.subjects.push({ ...subject, serviceSubjectId, name: '滨湖大学-东校区' });
  for (let index = 0; index < count; index++) {
    const storeId = places.nextStoreId();
    const name = `${Math.floor(index / 10) + 1}号宿舍楼-${(index % 10) + 1}楼`;
    places.stores.push({ ...store, storeId, serviceSubjectId, name });
    for (let device = 0; device < 10; device++) addOneOfEachKind(world, storeId);
  }
}

function addOneOfEachKind(world: World, storeId: number) {
  const moduleType = ModuleType.TYPE_4G;
  const washer = world.the(Washers).add(storeId, { deviceTypeId: 1, moduleType });
  world.the(Washers).add(storeId, { category: 'washing_box', deviceTypeId: 0, moduleType });
  world.the(Launchers).add({ washer, storeId });
  world.the(Waters).add(storeId, { brandId: 1 });
  world.the(Showers).add(storeId, { subTypeId: 4, moduleType });
  world.the(Controllers).add(storeId, { moduleType, subType: 2 }, { deviceTypeId: 1 });
}
