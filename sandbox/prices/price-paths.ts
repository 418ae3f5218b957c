/*
 * Answers the requests of the price pages by registering handlers on the api. One loop gives each
 * kind the same set of paths, told apart by the kind as prefix, and its handlers share `prices`,
 * so what one saves the next list shows. A save passes through asKept, which refuses bad input or
 * gives the form to keep, then through Prices, and last the stores that the group now covers are
 * worked out for the answer. Lists that name stores are narrowed to those of the asking operator.
 * After the loop come paths outside this common set, and an older set under controlBox.
 */
import type {
  DeletePricesRequest,
  PricedDeviceType,
  PriceGroup,
  PriceGroupsQuery,
  PriceItems,
  PriceKind,
  PriceStore,
  PriceSubject,
  PriceSubjectsQuery,
  PriceTypeQuery,
  SavePricesRequest,
} from '../../src/app/api/price.records';
import type { ControlBoxPricesQuery, ControlBoxSubjectsQuery } from '../../src/app/api/control-box.records';
import { applianceName } from '../../src/app/api/device.constants';
import type { Id } from '../../src/app/api/values';
import { nameOfDeviceType, washerProgramNames } from '../../src/app/api/washer.constants';
import type { Api, Call } from '../api';
import { Devices } from '../devices/devices';
import { amongIds, pageOf, sameId } from '../rows';
import { Places } from '../stores/places';
import { Washers } from '../washers/washers';
import type { World } from '../world';
import { WASHER_KINDS, washerPrograms } from './price-seeds';
import { type KeptGroup, Prices } from './prices';
import { asKept } from './saved-prices';

/**
 * These names serve twice: as kinds with paths of their own, and as device type ids in
 * WASHER_KINDS. The two spellings must stay equal, or the washer overview looks their prices up
 * under 'washer'.
 */
const PROGRAM_KINDS: PriceKind[] = ['selfClean', 'washtemp', 'UVDisinfect', 'auto_launch'];
/**
 * Each entry becomes a path prefix, so a kind that is left out here has no common price paths at
 * all.
 */
const KINDS: PriceKind[] = [
  'washer',
  'water',
  'shower',
  'power_controller',
  'washingPartner',
  ...PROGRAM_KINDS,
];

/** Whoever may see or set prices. */
const READS = 'priceInfo/priceSet';

/** What the subjects' rows call each category. */
const CATEGORY_NAMES: Partial<Record<PriceKind, string>> = {
  washer: '洗烘',
  water: '饮用水',
  shower: '淋浴',
  power_controller: '电源控制器',
  washingPartner: '投放器',
};

/**
 * The items may be of any kind here, as one handler serves all; which form they have follows from
 * the kind in the path, and asKept tells them apart by it.
 */
type Save = SavePricesRequest<PriceItems[PriceKind]>;

/** What the price pages of all kinds ask and save. */
export function pricePaths(api: Api, world: World) {
  const prices = world.the(Prices);
  const places = world.the(Places);

  // Leaves out the kept storeIds and puts the given stores in their place. For a default group
  // storeIds is empty, so its stores have to come from prices.storesOf.
  const reply = ({ storeIds: _, ...group }: KeptGroup, stores: { storeId: number; name: string }[]) => {
    const storeInfo = stores.map(({ storeId: id, name }) => ({ id, name }));
    return { ...group, storeInfo } as PriceGroup<PriceItems[PriceKind]>;
  };
  /** Showers answer on how many devices the price took effect: those that are offline miss it. */
  const reached = (storeIds: readonly Id[]) => {
    const showers = world
      .the(Devices)
      .all.filter(({ category, storeId }) => category === 'shower' && amongIds(storeIds, storeId));
    // With five showers in these stores and two of them offline, the answer is success 3 and
    // failed 2.
    const failed = showers.filter(({ status }) => status === 'offline').length;
    return { success: showers.length - failed, failed };
  };

  for (const kind of KINDS) {
    const needs = ['serviceSubjectId'] as const;

    api.post<PriceSubjectsQuery>(
      `${kind}/price/serviceSubject/priceIndex`,
      { rights: READS, needs: ['page', 'size', 'category'] },
      ({ chooseIds, page, size }, { operator }): PriceSubject[] => {
        // Choosing comes before paging, so that a page is filled with chosen subjects only.
        const chosen = places
          .groupsFor(operator)
          .filter(({ subject }) => amongIds(chooseIds, subject.serviceSubjectId));
        // The category stays empty where no store runs the kind. Programs sold beside washing have
        // no business of their own in Prices, so isRunIn is false for them and their category is
        // empty too.
        return pageOf(chosen, { page, size }).map(({ subject, stores }) => ({
          id: subject.serviceSubjectId,
          name: subject.name,
          categoryName: prices.isRunIn(stores, kind) ? CATEGORY_NAMES[kind] : '',
          ruleCount: prices.count(kind, subject),
        }));
      },
    );

    api.post<PriceTypeQuery>(
      `${kind}/price/serviceSubject/checkHasDefaultPrice`,
      { needs: [...needs] },
      query => ({ flag: prices.hasDefault({ kind, ...query }) }),
    );

    api.post<PriceGroupsQuery>(
      `${kind}/getPriceGroupList`,
      { rights: READS, needs: [...needs] },
      ({ storeId, ...query }, { operator }) => {
        // The groups come sorted by priceType: default (2), special (3), promotion (4). The filter
        // by storeId has to follow the reply, since only then are the stores of a default group
        // known.
        const groups = prices
          .groups({ kind, ...query })
          .map(group => reply(group, prices.storesOf(group, operator)))
          .filter(({ storeInfo }) => !storeId || storeInfo?.some(({ id }) => sameId(id, storeId)));
        // No match is answered with null, not with an empty list.
        return groups.length ? groups : null;
      },
    );

    api.post<PriceTypeQuery>(
      `${kind}/price/store/getStoreListAndPriceInfo`,
      { needs: [...needs] },
      ({ serviceSubjectId, typeId }, { operator }): PriceStore[] => {
        // Only special groups count here; a store without one gets an empty tag below, even if a
        // default price holds there.
        const special = prices
          .groups({ kind, serviceSubjectId, typeId })
          .filter(group => group.priceType === 3);
        return prices.storesIn(serviceSubjectId, operator).map(({ storeId, name }) => {
          // The first match is enough: setSpecial takes a joining store out of the other special
          // groups of the same subject and type, so it is in one at most.
          const group = special.find(({ storeIds }) => storeIds.includes(storeId));
          return { id: storeId, name, specialPriceTagName: group?.tag ?? '' };
        });
      },
    );

    // Wraps both ways of saving, which differ only in `act`. The change has to come first, because
    // the stores of the group are worked out from the groups as they stand after it.
    const save =
      (act: (request: Save) => KeptGroup) =>
      (request: Save, { operator }: Call) => {
        const group = act(request);
        const stores = prices.storesOf(group, operator).map(({ storeId }) => storeId);
        return kind === 'shower' ? reached(stores) : {};
      };
    // The tag stands after the spread, so a default group gets this name whatever the request
    // says. As asKept runs before setDefault, a refused request leaves the old default in place.
    api.post<Save>(
      `${kind}/setServiceSubjectPrice`,
      { rights: 'priceSet', needs: [...needs, 'priceInfo'] },
      save(request => prices.setDefault({ kind, ...asKept(kind, request), tag: '默认' })),
    );
    // A groupId in the request passes through asKept untouched: that group is then replaced under
    // the same id, while a request without one makes a new group.
    api.post<Save>(
      `${kind}/setStorePrice`,
      { rights: 'priceSet', needs: [...needs, 'priceInfo', 'storeIds'] },
      save(request => prices.setSpecial({ kind, ...asKept(kind, request) })),
    );

    // The stores that it is sent don't count: the group's own are those that change.
    api.post<DeletePricesRequest>(
      `${kind}/price/deleteSpecialPrice`,
      { rights: 'priceSet', needs: [...needs, 'groupId'] },
      ({ serviceSubjectId, typeId, groupId }) => {
        // removeSpecial gives back the group it took out, so its stores can still be counted after
        // it is gone.
        const { storeIds } = prices.removeSpecial({ kind, serviceSubjectId, typeId }, groupId);
        return kind === 'shower' ? reached(storeIds) : {};
      },
    );
  }

  // The typeId alone decides what is answered, not the kind in the path. These are the programs
  // without prices, to be filled in.
  for (const kind of ['washer', ...PROGRAM_KINDS]) {
    api.get(`${kind}/price/getPriceDetail`, { needs: ['typeId'] }, ({ typeId }) => washerPrograms(typeId));
  }

  api.get(
    'washer/price/allWasherPriceInfo',
    { needs: ['serviceSubjectId'] },
    ({ serviceSubjectId }, { operator }): PricedDeviceType[] => {
      const stores = prices.storesIn(serviceSubjectId, operator);
      const washers = world
        .the(Washers)
        .all.filter(washer => stores.some(({ storeId }) => storeId === washer.storeId));
      return WASHER_KINDS.map(deviceTypeId => {
        // Set only if the id is one of the program kinds. Such a kind has no types, so Prices
        // ignores the typeId that is passed along; for 'washer' it is what tells the groups apart.
        const isBeside = PROGRAM_KINDS.find(kind => kind === deviceTypeId);
        const flag = prices.hasDefault({
          kind: isBeside ?? 'washer',
          serviceSubjectId,
          typeId: deviceTypeId,
        });
        // A washer type is shown if it has a default price or if a washer of it stands in one of
        // the operator's stores. With neither, both flags are false; programs sold beside washing
        // are shown in any case.
        const isHere = !!isBeside || washers.some(washer => sameId(washer.deviceTypeId, deviceTypeId));
        return { deviceTypeId, codeName: nameOfDeviceType(deviceTypeId), flag, showFlag: flag || isHere };
      });
    },
  );

  // Lists all eight types, whether or not a controller of that type exists. The seeds price types
  // 1 and 6 only, so at first the others have a false flag.
  api.get(
    'power_controller/price/allPowerControllerPriceInfo',
    { needs: ['serviceSubjectId'] },
    ({ serviceSubjectId }): PricedDeviceType[] =>
      [1, 2, 3, 4, 5, 6, 7, 8].map(deviceTypeId => ({
        deviceTypeId,
        codeName: applianceName(deviceTypeId),
        flag: prices.hasDefault({ kind: 'power_controller', serviceSubjectId, typeId: deviceTypeId }),
      })),
  );

  // The second subject calls its programs by names of its own.
  api.get(
    'commonality/serviceSubject/workPrograms',
    { needs: ['serviceSubjectId'] },
    ({ serviceSubjectId }) =>
      serviceSubjectId === '102'
        ? { ...washerProgramNames, 1: '日常洗', 5: '日常洗', 31: '日常洗', 7: '强力洗', 33: '强力洗' }
        : washerProgramNames,
  );

  // Stores follow the order of the ids asked for. An id sent twice gives its stores twice, and one
  // that the operator has no group for adds nothing.
  api.post<{ serviceSubjectIds: Id[] }>(
    'commonality/store/list/plate/filter',
    { needs: ['serviceSubjectIds'] },
    ({ serviceSubjectIds }, { operator }) =>
      serviceSubjectIds
        .flatMap(id => prices.storesIn(id, operator))
        .map(({ storeId: id, name }) => ({ id, name })),
  );

  overview(api, world);
}

/** The older overview: the power controllers of each service subject, and what they cost in each store. */
function overview(api: Api, world: World) {
  const controllersIn = (storeId: number) =>
    world
      .the(Devices)
      .all.filter(device => device.category === 'power_controller' && device.storeId === storeId).length;
  // Stores without the controlBox business drop out first, then subjects that have no store left,
  // so paging never meets an empty subject.
  const storesFor = (operator: Call['operator'], storeIds: Id[]) =>
    world
      .the(Places)
      .groupsFor(operator, store => !!store.businessType.controlBox && amongIds(storeIds, store.storeId))
      .filter(({ stores }) => stores.length > 0);

  api.post<ControlBoxSubjectsQuery>(
    'controlBox/prices/serviceSubjectList',
    { needs: ['page', 'size'] },
    ({ serviceSubjectIds, storeIds, page, size }, { operator }) => {
      const groups = storesFor(operator, storeIds).filter(({ subject }) =>
        amongIds(serviceSubjectIds, subject.serviceSubjectId),
      );
      return pageOf(groups, { page, size }).map(({ subject, stores }) => {
        // A subject with two stores of 2 and 3 controllers gets 5, and the single entry below
        // carries the same 5.
        const deviceCnt = stores.reduce((sum, { storeId }) => sum + controllersIn(storeId), 0);
        const subDeviceCnt = [{ hubDeviceTypeId: 1, subDeviceCnt: deviceCnt }];
        return {
          id: subject.serviceSubjectId,
          name: subject.name,
          storeCnt: stores.length,
          deviceCnt,
          subDeviceCnt,
        };
      });
    },
  );

  api.post<ControlBoxPricesQuery>(
    'controlBox/prices/storeList',
    { needs: ['serviceSubjectId'] },
    ({ serviceSubjectId, storeIds }, { operator }) => {
      // If no store of the subject is left for this operator, nothing is found and the answer is
      // undefined, not an empty list.
      const group = storesFor(operator, storeIds).find(({ subject }) =>
        sameId(subject.serviceSubjectId, serviceSubjectId),
      );
      // The price of a store is that of its special group, else the default one, else an empty
      // list. Saved items may hold their numbers as text, hence the conversion.
      return group?.stores.map(({ storeId, name }) => ({
        name,
        deviceCnt: controllersIn(storeId),
        priceTag: world
          .the(Prices)
          .at({ kind: 'power_controller', storeId, typeId: 1 })
          .map(({ workModel, time, price }) => ({
            hubDeviceTypeId: 1,
            workModel,
            time: Number(time),
            washPrice: Number(price),
          })),
      }));
    },
  );
}
