/*
 * Registers three paths for one kind of device: counts for the tabs, stores page by page, and the
 * devices themselves. The caller supplies the devices, the row format and any extra tips or
 * filters. All three paths go through the same matching step, which keeps the devices in stores
 * that the operator may see and that pass every filter. Nothing is cached, so each answer reflects
 * the records at that moment.
 */
import type {
  DeviceCounts,
  DeviceFilters,
  DeviceKind,
  DeviceListQuery,
  DeviceStatus,
  DeviceTip,
  Filter,
  StoreGroup,
} from '../src/app/api/device-kind.records';
import type { Milliseconds } from '../src/app/api/values';
import type { Api, Call } from './api';
import { Places } from './places';
import { refuse } from './refuse';
import { sameId, type World } from './world';

/**
 * The least that a device must have for the common filters and counts to work.
 */
interface Kept {
  storeId: number;
  deviceNo: string;
  status: DeviceStatus;
  /** When the present status began. */
  since: Milliseconds;
}

interface Listing<Device, Row> {
  all: () => Device[];
  /** A device among the others of its store. */
  rowOf: (device: Device) => Row;
  /** What the tips above the list count; one that counts nothing is not sent. */
  tips?: (DeviceTip & { holds: (device: Device) => boolean })[];
  /** What this kind can be filtered by besides: a device passes when its value is among those asked for. */
  valueOf?: Record<string, (device: Device) => unknown>;
}

const DAY = 24 * 3_600_000;

/** Answers the device list of a kind: the counts over it, its stores page by page, and the devices of a store. */
export function deviceLists<Device extends Kept, Row>(
  api: Api,
  world: World,
  kind: DeviceKind,
  { all, rowOf, tips = [], valueOf = {} }: Listing<Device, Row>,
) {
  const places = world.the(Places);
  // Relies on each device's store being among the places; the filters read its properties without
  // a test.
  const storeOf = (device: Device) => places.stores.find(({ storeId }) => storeId === device.storeId)!;

  const passes = (device: Device, { field, values }: Filter): boolean => {
    const [first] = values.map(String);
    // An empty filter excludes nothing. Several cases below look only at this first value, as
    // text.
    if (!first) return true;
    const among = (value: unknown) => values.some(other => sameId(other, value));
    switch (field) {
      case 'keyword': {
        // `store_Nord` searches the names of stores and their subjects for Nord; `deviceNo_012`
        // wants exactly 012. Text without either prefix is taken whole as a device number.
        const [, key, text = first] = /^(deviceNo|store)_(.*)$/.exec(first) ?? [];
        if (key !== 'store') return device.deviceNo === text;
        const store = storeOf(device);
        return store.name.includes(text) || places.subjectOf(store).name.includes(text);
      }
      case 'status':
        return first === 'all' || device.status === first;
      case 'serviceSubjectIds':
        return among(storeOf(device).serviceSubjectId);
      case 'storeIds':
        return among(device.storeId);
      case 'duration': {
        // Days in the present status, lower bound included, upper excluded: `3_7` takes 3 and 6.9
        // but not 7. `30` or `30_` has no upper bound.
        const [from, to] = first.split('_');
        const days = (world.now() - device.since) / DAY;
        return days >= Number(from) && days < (to ? Number(to) : Infinity);
      }
      case 'tag':
        return tips.some(({ tag, holds }) => tag === first && holds(device));
      default:
        // A field that neither this switch nor the kind knows is refused, not ignored.
        return valueOf[field] ? among(valueOf[field](device)) : refuse(`未知的筛选条件：${field}`, 1400);
    }
  };
  const matching = (filters: Filter[], { operator }: Call) =>
    all().filter(
      device => places.sees(operator, device.storeId) && filters.every(filter => passes(device, filter)),
    );

  api.post<DeviceFilters>(
    `device/${kind}/tab/list`,
    { needs: ['parameters'] },
    ({ parameters }, call): DeviceCounts => {
      // The chosen status and tag are left out, so that picking one tab does not change the
      // numbers on the others.
      const found = matching(
        parameters.filter(({ field }) => field !== 'status' && field !== 'tag'),
        call,
      );
      // Only statuses that occur get a key besides `all`.
      const statusTab: DeviceCounts['statusTab'] = { all: found.length };
      for (const { status } of found) statusTab[status] = (statusTab[status] ?? 0) + 1;
      // The test function is taken off each tip, leaving plain data and its count.
      const customTab = tips.map(({ holds, ...tip }) => ({ ...tip, count: found.filter(holds).length }));
      return { statusTab, customTab: customTab.filter(({ count }) => count > 0) };
    },
  );

  api.post<DeviceListQuery>(
    `device/${kind}/list`,
    { needs: ['pageNumber', 'pageSize', 'parameters'] },
    ({ pageNumber, pageSize, parameters }, call): StoreGroup[] => {
      const found = matching(parameters, call);
      // Stores without a match go before the page is cut, so they take up no room: page 2 of size
      // 10 takes matching stores 11 to 20.
      return places.stores
        .map(store => ({
          storeId: store.storeId,
          store: store.name,
          serviceSubject: places.subjectOf(store).name,
          deviceCount: found.filter(({ storeId }) => storeId === store.storeId).length,
        }))
        .filter(({ deviceCount }) => deviceCount > 0)
        .slice((pageNumber - 1) * pageSize, pageNumber * pageSize);
    },
  );

  // The stores wanted come as a `storeIds` filter; without one, matching devices of all visible
  // stores are sent, unpaged.
  api.post<DeviceFilters>(`device/${kind}/store/list`, { needs: ['parameters'] }, ({ parameters }, call) =>
    matching(parameters, call).map(rowOf),
  );
}
