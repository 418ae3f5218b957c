/*
 * Keeps the routers of owners and serves the requests that list, create, change and delete them. A
 * router holds no list of its stores or devices: the link is the routerId in a store's
 * businessInfos, so both are worked out anew from Places and Devices at each call. Handlers that
 * change a router first look it up among those with the caller's franchiseeId. An update stamps
 * changedAt, and the later status request derives its progress from that time alone.
 */
import { ModuleType } from '../../src/app/api/device.constants';
import type { Router as SentRouter, RouterDevice, RouterProgress } from '../../src/app/api/shower.records';
import type { Milliseconds } from '../../src/app/api/values';
import type { Api, Call } from '../api';
import { type Device, Devices } from '../devices/devices';
import { refuse } from '../refuse';
import { oneOf, pageOf, removeRow, sameId } from '../rows';
import { idsFrom, type World } from '../world';
import { Places, type Store } from './places';

/** A router of an owner, through which devices join the network. */
export interface Router {
  id: number;
  franchiseeId: number;
  name: string;
  password: string;
  position: string;
  /** When its devices were last told of other settings. */
  changedAt?: Milliseconds;
}

/** So long devices take to learn other settings; one of them never does. */
const ROLL_OUT_MS = 25_000;

export class Routers {
  readonly nextId = idsFrom(301);
  readonly all: Router[] = [];

  /** The first store has its router; elsewhere nobody has set one up yet. */
  constructor(private readonly world: World) {
    this.add({ name: 'Longshan-Dorm1', password: 'longshan88', position: '1号宿舍楼1楼值班室' });
    this.add({ name: 'Qinghe-A-9F', password: 'qinghe2024', position: 'A座9楼弱电间' });
    // Ten more for floors 2 to 11, which gives owner 1 twelve routers to page through.
    for (let floor = 2; floor <= 11; floor++) {
      this.add({
        name: `Longshan-Dorm2-${floor}F`,
        password: `longshan${floor}00`,
        position: `2号宿舍楼${floor}楼配电箱旁`,
      });
    }
    // Must follow the adds, since it takes the id of the first router in the list.
    for (const info of world.the(Places).stores[0].businessInfos) info.routerId = this.all[0].id;
  }

  add(router: Pick<Router, 'name' | 'password' | 'position'>, franchiseeId = 1) {
    this.all.push({ ...router, id: this.nextId(), franchiseeId });
  }

  /**
   * The first router, in the order of the list, whose id stands in one of the store's
   * businessInfos, or undefined. A store whose businesses name two routers counts for the one that
   * was added earlier.
   */
  of(store: Store) {
    return this.all.find(({ id }) => store.businessInfos.some(({ routerId }) => sameId(routerId, id)));
  }

  /**
   * Compares objects, not ids, so it needs the router out of the list itself; a copy such as shown
   * returns would match no store.
   */
  storesWith(router: Router) {
    return this.world.the(Places).stores.filter(store => this.of(store) === router);
  }

  /** The devices that are in the network of a router. */
  devicesOf(router: Router): Device[] {
    // The stores come first because a device knows its store but not its router. Only mesh modules
    // count, so a store with other kinds of devices alone adds nothing here and doesn't block a
    // deletion.
    const ids = this.storesWith(router).map(({ storeId }) => storeId);
    return this.world
      .the(Devices)
      .all.filter(
        ({ storeId, moduleType }) => moduleType === ModuleType.TYPE_WIFI_MESH && ids.includes(storeId),
      );
  }
}

export function routers(api: Api, world: World) {
  const all = world.the(Routers);
  const places = world.the(Places);
  const ownOf = ({ operator }: Call) =>
    all.all.filter(({ franchiseeId }) => franchiseeId === operator.franchiseeId);
  // Searches the caller's own routers only, so the id of another owner's router is treated like an
  // unknown one.
  const routerOf = (id: unknown, call: Call) => oneOf(ownOf(call), 'id', id, '路由器');
  // Leaves out franchiseeId and changedAt but keeps the password, which the list therefore
  // overrides for callers without the right.
  const shown = ({ id, name, password, position }: Router): SentRouter => ({ id, name, password, position });

  // Whoever edits a store chooses among the routers; their passwords are for those who set them up.
  api.post<{ skip: number; limit: number }>('commonality/router/list', {}, (page, call) => {
    const rows = pageOf(ownOf(call), page).map(router => ({
      ...shown(router),
      password: call.may('routerManage') ? router.password : undefined,
      storeCount: all.storesWith(router).length,
      deviceCount: all.devicesOf(router).length,
    }));
    // An empty page goes out as null, not as an empty list.
    return { routers: rows.length ? rows : null };
  });

  api.get('commonality/router/getRouterInfoByStoreId', { needs: ['storeId'] }, ({ storeId }) => {
    // A store without a router is no error: it answers with id 0 and an empty name.
    const router = all.of(oneOf(places.stores, 'storeId', storeId, '营业点'));
    return { routerId: router?.id ?? 0, routerName: router?.name ?? '' };
  });

  api.post<{ id: number }>(
    'commonality/router/detail',
    { rights: 'routerManage', needs: ['id'] },
    ({ id }, call) => shown(routerOf(id, call)),
  );

  // Seven characters are refused, eight pass. Names must differ within one owner only, and self is
  // the router being edited, so that keeping its own name isn't taken for a duplicate.
  const check = ({ name, password }: Pick<Router, 'name' | 'password'>, call: Call, self?: Router) => {
    if (password.length < 8) refuse('路由器密码至少8位', 1400);
    if (ownOf(call).some(router => router !== self && router.name === name)) refuse('路由器名称已存在');
  };
  const needs = ['name', 'password', 'position'] as const;

  api.post<Pick<Router, 'name' | 'password' | 'position'>>(
    'commonality/router/create',
    { rights: 'routerManage', needs: [...needs] },
    ({ name, password, position }, call) => {
      check({ name, password }, call);
      all.add({ name, password, position }, call.operator.franchiseeId);
    },
  );

  api.post<SentRouter>(
    'commonality/router/update',
    { rights: 'routerManage', needs: ['id', ...needs] },
    ({ id, name, password, position }, call) => {
      const router = routerOf(id, call);
      check({ name, password }, call, router);
      // Changes the object in place, because storesWith compares by identity. The new changedAt
      // starts the roll-out over, even when the settings are the same as before.
      Object.assign(router, { name, password, position, changedAt: world.now() });
      return { total: all.devicesOf(router).length };
    },
  );

  api.post<{ routerId: number }>(
    'commonality/router/updateStatus',
    { rights: 'routerManage', needs: ['routerId'] },
    ({ routerId }, call): RouterProgress => {
      const router = routerOf(routerId, call);
      const total = all.devicesOf(router).length;
      // A router that was never changed counts from 0 and so is long over. With five devices,
      // completed is 0 at 24,999 ms after the change and 4 from 25,000 ms on; the maximum keeps it
      // at 0 when there are no devices.
      const isOver = world.now() - (router.changedAt ?? 0) >= ROLL_OUT_MS;
      return { total, completed: isOver ? Math.max(0, total - 1) : 0 };
    },
  );

  api.post<{ id: number }>(
    'commonality/router/delete',
    { rights: 'routerManage', needs: ['id'] },
    ({ id }, call) => {
      const router = routerOf(id, call);
      if (all.devicesOf(router).length) refuse('存在设备关联此路由器，无法删除');
      // Stores without mesh devices may still name the router, so their links are emptied before
      // it goes. Only entries with this id change, as a store's other businesses may name another
      // router.
      for (const { businessInfos } of all.storesWith(router))
        for (const info of businessInfos) if (sameId(info.routerId, router.id)) info.routerId = '';
      removeRow(all.all, router);
    },
  );

  api.post<{ id: number }>(
    'commonality/router/devices',
    { rights: 'routerManage', needs: ['id'] },
    ({ id }, call): { devices: RouterDevice[] | null } => {
      const devices = all.devicesOf(routerOf(id, call)).map(device => ({
        storeName: places.storeOf(device).name,
        deviceNo: device.deviceNo,
        deviceId: device.virtualId,
      }));
      return { devices: devices.length ? devices : null };
    },
  );
}
