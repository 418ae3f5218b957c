import type {
  DeviceCounts,
  DeviceFilters,
  DeviceKind,
  DeviceListQuery,
  DeviceStatus,
  DeviceTip,
  Filter,
  StoreGroup,
} from '../../src/app/api/device-kind.records';
import type { Milliseconds } from '../../src/app/api/values';
import type { Api, Call } from '../api';
import { onlineStatus } from './device-figures';
import { Places } from '../stores/places';
import { amongIds, filtered, type FilterTests, pageOf } from '../rows';
import type { World } from '../world';

interface Kept {
  storeId: number;
  deviceNo: string;
  status: DeviceStatus;
  /** When the present status began. */
  since: Milliseconds;
  offlineSince?: Milliseconds;
}

interface Listing<Device, Row> {
  all: () => Device[];
  /** A device among the others of its store. */
  rowOf: (device: Device) => Row;
  /** What the tips above the list count besides those long offline; one that counts nothing is not sent. */
  tips?: (DeviceTip & {
    holds: (device: Device) => boolean;
    /** How much each of them counts, where a tip counts no devices: 1 when absent. */
    weighs?: (device: Device) => number;
  })[];
  /** What this kind can be filtered by besides. */
  tests?: FilterTests<Device>;
  /** Which devices a request means that says more than all kinds say, such as `isBox`. */
  isMeant?: (device: Device, filters: Filter[]) => boolean;
  /** What the counts of this kind say besides. */
  moreCounts?: (found: Device[]) => Partial<DeviceCounts>;
  /** How a page of stores is sent, where it is no plain list. */
  pageOf?: (stores: StoreGroup[]) => unknown;
}

const DAY = 24 * 3_600_000;

const NONE: Record<DeviceStatus, number> = {
  work: 0,
  idle: 0,
  fault: 0,
  disable: 0,
  offline: 0,
  shutdown: 0,
  normal: 0,
  longNoUse: 0,
};

/** Answers the device list of a kind: the counts over it, its stores page by page, and the devices of a store. */
export function deviceLists<Device extends Kept, Row>(
  api: Api,
  world: World,
  kind: DeviceKind,
  {
    all,
    rowOf,
    tips: ownTips = [],
    tests: ownTests = {},
    isMeant = () => true,
    moreCounts,
    pageOf: sent = stores => stores,
  }: Listing<Device, Row>,
) {
  const places = world.the(Places);
  const tips: typeof ownTips = [
    {
      text: '长时离线',
      tag: 'longOffline',
      highlight: true,
      holds: device => onlineStatus(world, device) === 3,
    },
    ...ownTips,
  ];
  const tests: FilterTests<Device> = {
    keyword(device, [first]) {
      const [, key, text = String(first)] = /^(deviceNo|store)_(.*)$/.exec(String(first)) ?? [];
      if (key !== 'store') return device.deviceNo === text;
      const store = places.storeOf(device);
      return store.name.includes(text) || places.subjectOf(store).name.includes(text);
    },
    status: (device, [status]) => status === 'all' || device.status === status,
    serviceSubjectIds: (device, ids) => amongIds(ids, places.storeOf(device).serviceSubjectId),
    storeIds: (device, ids) => amongIds(ids, device.storeId),
    duration(device, [span]) {
      const [from, to] = String(span).split('_');
      const days = (world.now() - device.since) / DAY;
      return days >= Number(from) && days < (to ? Number(to) : Infinity);
    },
    tag: (device, [wanted]) => tips.some(({ tag, holds }) => tag === wanted && holds(device)),
    ...ownTests,
  };
  const matching = (filters: Filter[], { operator }: Call) =>
    filtered(
      all().filter(device => places.sees(operator, device.storeId) && isMeant(device, filters)),
      filters,
      tests,
    );

  api.post<DeviceFilters>(
    `device/${kind}/tab/list`,
    { needs: ['parameters'] },
    ({ parameters }, call): DeviceCounts => {
      const found = matching(
        parameters.filter(({ field }) => field !== 'status' && field !== 'tag'),
        call,
      );
      const statusTab: DeviceCounts['statusTab'] = { ...NONE, all: found.length };
      for (const { status } of found) statusTab[status] = (statusTab[status] ?? 0) + 1;
      const customTab = tips.map(({ holds, weighs = () => 1, ...tip }) => ({
        ...tip,
        count: found.filter(holds).reduce((sum, device) => sum + weighs(device), 0),
      }));
      const more = moreCounts?.(found);
      Object.assign(statusTab, more?.statusTab);
      return { ...more, statusTab, customTab: customTab.filter(({ count }) => count > 0) };
    },
  );

  api.post<DeviceListQuery>(
    `device/${kind}/list`,
    { needs: ['pageNumber', 'pageSize', 'parameters'] },
    ({ pageNumber, pageSize, parameters }, call) => {
      const found = matching(parameters, call);
      const stores = places.stores
        .map(store => ({
          storeId: store.storeId,
          store: store.name,
          serviceSubject: places.subjectOf(store).name,
          deviceCount: found.filter(({ storeId }) => storeId === store.storeId).length,
        }))
        .filter(({ deviceCount }) => deviceCount > 0);
      return sent(pageOf(stores, { page: pageNumber, size: pageSize }));
    },
  );

  api.post<DeviceFilters>(`device/${kind}/store/list`, { needs: ['parameters'] }, ({ parameters }, call) =>
    matching(parameters, call).map(rowOf),
  );
}
