import type { Api } from '../api';
import { Places } from './places';
import { pageOf } from '../rows';
import { idsFrom, type World } from '../world';

/** A router of an owner, through which devices join the network. */
export interface Router {
  id: number;
  franchiseeId: number;
  name: string;
  password: string;
  position: string;
}

export class Routers {
  readonly nextId = idsFrom(301);
  readonly all: Router[] = [
    {
      id: this.nextId(),
      franchiseeId: 1,
      name: 'Longshan-Dorm1',
      password: 'longshan88',
      position: '1号宿舍楼1楼值班室',
    },
    {
      id: this.nextId(),
      franchiseeId: 1,
      name: 'Qinghe-A-9F',
      password: 'qinghe2024',
      position: 'A座9楼弱电间',
    },
  ];

  /** The first store has its router; elsewhere nobody has set one up yet. */
  constructor(world: World) {
    for (const info of world.the(Places).stores[0].businessInfos) info.routerId = this.all[0].id;
  }
}

export function routers(api: Api, world: World) {
  const all = world.the(Routers);

  api.post<{ skip: number; limit: number }>(
    'commonality/router/list',
    {},
    ({ skip, limit }, { operator }) => ({
      routers: pageOf(
        all.all.filter(router => router.franchiseeId === operator.franchiseeId),
        { skip, limit },
      ).map(({ franchiseeId: _, ...router }) => router),
    }),
  );
}
