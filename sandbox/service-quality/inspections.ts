/*
 * Keeps the inspection plans for water devices in memory and answers the calls that list, create,
 * change, finish and fill them in. The class holds the plans and seeds examples when constructed;
 * the function registers the routes over that single store. A route taking a plan's id first finds
 * it among the plans the operator may see, then works out stores and devices afresh from the
 * plan's storeId. Results sit in a map on the plan, keyed by the device's virtualId, so whether a
 * device is done means whether it has an entry there. Start and end times are in seconds while the
 * world's clock is in milliseconds, hence the factors of 1000.
 */
import dayjs from 'dayjs';
import { CheckItemType } from '../../src/app/api/inspection.constants';
import type {
  CheckedItem,
  CheckItem,
  InspectionDevice,
  InspectionDeviceDetail,
  InspectionListQuery,
  InspectionPlan,
  InspectionPlanRequest,
  InspectionResultRecord,
  InspectionScope,
  InspectionStoreQuery,
  ListedInspectionPlan,
} from '../../src/app/api/inspection.records';
import type { Account } from '../accounts/account';
import { Accounts } from '../accounts/accounts';
import type { Api, Call } from '../api';
import { type Device, Devices } from '../devices/devices';
import { Waiting } from '../home/home';
import { refuse } from '../refuse';
import { amongIds, oneOf, pageOf, sameId } from '../rows';
import { Places } from '../stores/places';
import { idsFrom, type World } from '../world';

/**
 * The order of the numbers matters: finishing and submitting test for a status above running to
 * catch ended and voided together.
 */
const State = { waiting: 0, running: 1, ended: 2, voided: 3 } as const;
/**
 * Used only as a filter value in the list query; no plan is given this status here.
 */
const ANY_STATE = 4;
/**
 * Units by a plan's period. Period 3 is missing because derived adds three months for it, and a
 * period found in neither place, such as 0, counts as one month.
 */
const LENGTHS: Record<number, dayjs.ManipulateType> = { 1: 'week', 2: 'month', 4: 'year' };

/**
 * What is kept beyond the plan the app sees. The list and the detail both strip these two fields,
 * so a new private field has to be stripped in both places too.
 */
interface KeptPlan extends InspectionPlan {
  franchiseeId: number;
  /** By device. */
  results: Map<string, Pick<InspectionResultRecord, 'data' | 'remark'>>;
}

/**
 * An item's index is also its position in a plan's config and in the answers, and code below looks
 * items up by it. The option item has to stay first, since the statistics read position 0.
 */
const ITEMS: CheckItem[] = [
  { index: 0, type: CheckItemType.Option, title: '巡检结果', content: ['正常', '故障'] },
  { index: 1, type: CheckItemType.Location, title: '定位' },
  { index: 2, type: CheckItemType.Picture, title: '图片' },
];

/** The inspection plans over the drinking-water devices, with what was found at each. */
export class Inspections {
  private readonly nextId = idsFrom(401);
  /**
   * In order of creation; the list route turns it round to show the latest first.
   */
  readonly plans: KeptPlan[] = [];

  constructor(private readonly world: World) {
    const accounts = world.the(Accounts);
    // The seeds need an enabled staff member holding permission 7004; without one, reading the
    // inspector's id below would throw.
    const inspector = accounts.all.find(
      ({ enable, staff }) => enable && staff && accounts.permissionIds(staff).includes(7004),
    )!;
    const owner = accounts.withMobile('13800000001');
    // Only stores with at least one water device qualify, and the first two of them become the
    // scope of the seeded plans.
    const stores = world.the(Places).stores.filter(({ storeId }) => this.devicesOf([storeId]).length);
    const seen = stores.slice(0, 2);
    // Days count from the start of today, negative for the past. A weekly plan with -2 began two
    // days ago and has its last day four days from now: -2 + 7 - 1.
    const plan = (name: string, period: number, days: number, status: number, config = ITEMS) => {
      const start = dayjs(world.now()).startOf('day').add(days, 'day');
      const kept = this.add(owner, {
        name,
        category: 3,
        period,
        startTime: start.unix(),
        assignTo: [inspector.id],
        serviceSubjectId: [...new Set(seen.map(({ serviceSubjectId }) => serviceSubjectId))],
        storeId: seen.map(({ storeId }) => storeId),
        config,
      });
      // Adding a plan marks it running once its start has passed and stamps it with the current
      // time, so the seeds overwrite both. A start 12 days ahead would put creation 10 days in the
      // future; the minimum holds it at now. The kept object itself is returned, so later changes
      // to it reach the stored plan.
      return Object.assign(kept, {
        status,
        createTime: Math.min(start.subtract(2, 'day').unix(), kept.createTime),
      });
    };
    plan('四月饮水机检查', 0, -40, State.voided);
    const cycles = [21, 14, 7].map(days => plan('每周饮水机巡检', 1, -days, State.ended));
    const present = plan('每周饮水机巡检', 1, -2, State.running);
    for (const cycle of cycles) {
      // The past rounds take the present plan's planConfId, so a list query by that configId finds
      // all four. The present plan must therefore exist before this loop.
      cycle.planConfId = present.planConfId;
      for (const device of this.devicesOf(cycle.storeId)) this.answer(cycle, device, 0);
    }
    // The running plan is left partly done: the first device gets option 0, the second option 1,
    // and further ones stay open. The guards cover stores with fewer than two devices.
    const [first, second] = this.devicesOf(present.storeId);
    if (first) this.answer(present, first, 0);
    if (second) this.answer(present, second, 1);
    const code: CheckItem = { index: 3, type: CheckItemType.DynamicCode, title: '动态码' };
    // Spreading into a new array leaves the shared items as they are for the other plans.
    plan('开学前全面检查', 0, -1, State.running, [...ITEMS, code]);
    plan('六月滤芯检查', 2, 12, State.waiting);
  }

  /**
   * Drops the request's id in favour of a new one, which also becomes planConfId, so a fresh plan
   * starts a group of its own. The assignee is looked up before the push, so a lookup that throws
   * leaves no half-made plan behind.
   */
  add(owner: Account, { id: _, assignTo, ...fields }: InspectionPlanRequest): KeptPlan {
    const id = this.nextId();
    const plan: KeptPlan = {
      ...fields,
      ...this.derived(fields),
      id,
      planConfId: id,
      status: fields.startTime * 1000 <= this.world.now() ? State.running : State.waiting,
      createTime: Math.floor(this.world.now() / 1000),
      assignTo: this.nameOf(assignTo[0]),
      franchiseeId: owner.franchiseeId,
      results: new Map(),
    };
    this.plans.push(plan);
    return plan;
  }

  /**
   * Edits the kept object in place, so its results and owner survive. The end time and scope text
   * are recomputed because they depend on the period, start and stores. The arguments are worked
   * out before anything is assigned, so an error there leaves the plan unchanged.
   */
  change(plan: KeptPlan, { id: _, assignTo, ...fields }: InspectionPlanRequest) {
    Object.assign(plan, fields, this.derived(fields), { assignTo: this.nameOf(assignTo[0]) });
  }

  /**
   * One visible store is enough to see a plan of the same franchisee, even if its other stores are
   * hidden from the operator. Code that shows single stores has to check each again, as storesOf
   * does.
   */
  seenBy(operator: Account) {
    const places = this.world.the(Places);
    return this.plans.filter(
      ({ franchiseeId, storeId }) =>
        franchiseeId === operator.franchiseeId && storeId.some(id => places.sees(operator, Number(id))),
    );
  }

  /**
   * Reads the devices at the time of the call, so counts follow devices that come, go or move. An
   * empty list of stores gives no devices.
   */
  devicesOf(storeIds: readonly unknown[]) {
    return this.world
      .the(Devices)
      .all.filter(
        ({ category, storeId }) => category === 'water' && storeIds.some(id => sameId(id, storeId)),
      );
  }

  /**
   * Records a made-up result without touching the plan's status; a second answer for the same
   * device replaces the first. The contents stand in the order of the item indexes, so index 2
   * picks the picture list and index 3 the code.
   */
  answer(plan: KeptPlan, device: Device, result: number) {
    const [lng, lat] = oneOf(this.world.the(Places).stores, 'storeId', device.storeId, '营业点').coordinate;
    const contents: unknown[] = [
      result,
      { address: '水房门口', lng: String(lng), lat: String(lat) },
      ['assets/images/notice-photo1.png'],
      '1234',
    ];
    const data = plan.config.map((item): CheckedItem => ({ ...item, content: contents[item.index] }));
    plan.results.set(device.virtualId, { data, remark: result ? '出水口滴水' : '' });
  }

  /**
   * The end is the last day of the plan, one day before the next period would begin. From 1 June,
   * period 1 ends on 7 June, period 3 on 31 August and period 0 on 30 June. The scope text is
   * fixed when the plan is saved, whereas the device totals in the lists are counted anew.
   */
  private derived({
    period,
    startTime,
    storeId,
  }: Pick<InspectionPlanRequest, 'period' | 'startTime' | 'storeId'>) {
    const start = dayjs(startTime * 1000);
    const end = period === 3 ? start.add(3, 'month') : start.add(1, LENGTHS[period] ?? 'month');
    const count = this.devicesOf(storeId).length;
    const deviceScope = `${storeId.length}个营业点、${count}台设备`;
    return { endTime: end.subtract(1, 'day').unix(), deviceScope };
  }

  /**
   * Searches enabled accounts only, so a plan can't be assigned to a disabled one.
   */
  private nameOf(id: unknown) {
    const working = this.world.the(Accounts).all.filter(({ enable }) => enable);
    const { username } = oneOf(working, 'id', id, '人员');
    return { id: id as number, name: username };
  }
}

/** The plans that operators make, and the rounds that their staff walk. */
export function inspections(api: Api, world: World) {
  const kept = world.the(Inspections);
  const places = world.the(Places);
  const isDone = (plan: KeptPlan, { virtualId }: Device) => plan.results.has(virtualId);
  // Searches only what the operator may see, so a plan of another franchisee is handled just like
  // an id that doesn't exist.
  const planOf = (id: unknown, { operator }: Call) => oneOf(kept.seenBy(operator), 'id', id, '巡检计划');

  // Counts running plans only, and does so whenever it is asked, so finishing a plan lowers the
  // number at once.
  world.the(Waiting).inspections = operator =>
    kept.seenBy(operator).filter(({ status }) => status === State.running).length;

  const listed = ({ results, franchiseeId: _, ...plan }: KeptPlan): ListedInspectionPlan => ({
    ...plan,
    doneDeviceCount: results.size,
    totalDeviceCount: kept.devicesOf(plan.storeId).length,
  });
  api.post<InspectionListQuery>(
    'inspect/list',
    { rights: 'inspect', needs: ['limit', 'status'] },
    (query, call) => {
      const {
        status,
        startTime,
        endTime,
        serviceSubjectId = [],
        storeId = [],
        category = [],
        configId,
      } = query;
      // Both time bounds apply to the plan's start; its end is not looked at. A bound that is
      // missing or 0 doesn't filter.
      const found = kept
        .seenBy(call.operator)
        .filter(
          plan =>
            (status === ANY_STATE || plan.status === status) &&
            (!configId || sameId(plan.planConfId, configId)) &&
            (!startTime || plan.startTime >= startTime) &&
            (!endTime || plan.startTime <= endTime) &&
            amongIds(category, plan.category) &&
            (!serviceSubjectId.length || plan.serviceSubjectId.some(id => amongIds(serviceSubjectId, id))) &&
            (!storeId.length || plan.storeId.some(id => amongIds(storeId, id))),
        );
      // The count is taken before paging, so the app can tell how many plans match in total. The
      // reversal works on a copy and leaves the stored order alone.
      return { list: pageOf(found.toReversed().map(listed), query), count: found.length };
    },
  );

  // Requires exactly one assignee, because adding and changing read only the first. Returning the
  // request lets callers check and pass it on in one expression, before anything is stored.
  const checked = (request: InspectionPlanRequest) => {
    const { name, category, assignTo, storeId, config } = request;
    if (!name || !category || assignTo?.length !== 1 || !storeId?.length || !config?.length)
      refuse('参数错误', 1400);
    return request;
  };
  api.post<InspectionPlanRequest>('inspect/create', { rights: 'inspectCreate' }, (request, { operator }) => {
    kept.add(operator, checked(request));
  });
  api.post<InspectionPlanRequest>(
    'inspect/update',
    { rights: 'inspectUpdate', needs: ['id'] },
    (request, call) => {
      const plan = planOf(request.id, call);
      // Ended and voided plans are refused here as well as running ones.
      if (plan.status !== State.waiting) refuse('巡检计划已开始，无法修改');
      kept.change(plan, checked(request));
    },
  );
  api.get('inspect/detail', { rights: 'inspect', needs: ['id'] }, ({ id }, call): InspectionPlan => {
    const { results: _, franchiseeId: __, ...plan } = planOf(id, call);
    return plan;
  });
  api.post<{ id: number }>('inspect/finish', { rights: 'inspectFinish', needs: ['id'] }, ({ id }, call) => {
    const plan = planOf(id, call);
    // A waiting plan may be finished before it starts; only ended and voided ones are refused.
    if (plan.status > State.running) refuse('巡检计划已结束');
    plan.status = State.ended;
  });
  api.post<{ id: number }>('inspect/disable', { rights: 'inspectDisable', needs: ['id'] }, ({ id }, call) => {
    // Works from any status, and the results already recorded stay.
    planOf(id, call).status = State.voided;
  });

  api.get('inspect/statistic', { rights: 'inspectStatistic', needs: ['id'] }, ({ id }, call) => {
    const plan = planOf(id, call);
    // The first answer holds the position of the chosen option. With answers 0, 0, 1 and 0, the
    // first title gets a count of 3 and the second 1.
    const places = [...plan.results.values()].map(({ data }) => Number(data[0].content));
    const count = (place: number) => places.filter(other => other === place).length;
    return {
      list: (plan.config[0].content ?? []).map((title, place) => ({ title, count: count(place) })),
      totalDeviceCount: kept.devicesOf(plan.storeId).length,
    };
  });

  // Stores and devices of a plan

  const storesOf = ({ inspectId, serviceSubjectId, storeId }: InspectionScope, call: Call) => {
    // The plan may cover stores this caller can't see, so each store is checked against the caller
    // as well as against the plan and the request.
    const plan = planOf(inspectId, call);
    const stores = places.stores.filter(
      store =>
        amongIds(plan.storeId, store.storeId) &&
        call.sees(store.storeId) &&
        amongIds(serviceSubjectId, store.serviceSubjectId) &&
        amongIds(storeId, store.storeId),
    );
    return { plan, stores };
  };

  api.post<InspectionStoreQuery>(
    'inspect/storeList',
    { rights: 'inspect', needs: ['inspectId', 'limit', 'type'] },
    (query, call) => {
      const { plan, stores } = storesOf(query, call);
      const list = stores.flatMap(({ storeId, name: storeName, serviceSubjectId, coordinate }) => {
        const devices = kept.devicesOf([storeId]);
        const done = devices.filter(device => isDone(plan, device)).length;
        // Type chooses between stores with something done and stores with something left. With 2
        // of 5 devices done a store appears under both; without water devices it appears under
        // neither, and the empty array drops it from the result.
        if (!(query.type ? done : devices.length - done)) return [];
        const names = {
          storeId,
          storeName,
          serviceSubjectId,
          serviceSubjectName: places.subjectName(serviceSubjectId),
        };
        const counts = { doneDeviceCount: done, totalDeviceCount: devices.length };
        return [{ ...names, ...counts, storeLocation: JSON.stringify(coordinate) }];
      });
      return { list: pageOf(list, query), count: list.length };
    },
  );
  api.post<InspectionScope>(
    'inspect/store/deviceCount',
    { rights: 'inspect', needs: ['inspectId'] },
    (scope, call) => {
      const { plan, stores } = storesOf(scope, call);
      const devices = kept.devicesOf(stores.map(({ storeId }) => storeId));
      const done = devices.filter(device => isDone(plan, device)).length;
      return { count: { unDoneDeviceCount: devices.length - done, doneDeviceCount: done } };
    },
  );

  const deviceIn = (plan: KeptPlan, device: Device): InspectionDevice => {
    // A device without a result gives undefined for both, which becomes status 0 below.
    const { data: result, remark } = plan.results.get(device.virtualId) ?? {};
    const { virtualId: deviceId, deviceNo } = device;
    return { deviceId, deviceNo, deviceName: '饮水机', status: result ? 1 : 0, remark, result };
  };
  api.post<InspectionStoreQuery>(
    'inspect/deviceList',
    { rights: 'inspect', needs: ['inspectId', 'storeId', 'type'] },
    (query, call) => {
      const { plan, stores } = storesOf(query, call);
      const devices = kept
        .devicesOf(stores.map(({ storeId }) => storeId))
        .filter(device => isDone(plan, device) === !!query.type)
        .map(device => deviceIn(plan, device));
      // Here options come by their names.
      const named = (item: CheckedItem): CheckedItem =>
        item.type === CheckItemType.Option
          ? { ...item, content: plan.config[item.index].content?.[Number(item.content)] }
          : item;
      // Naming the options makes copies, so the stored answers keep their positions for the
      // statistics: content 1 is sent as 故障 and stays 1 in the plan. Devices not yet done have no
      // result and pass through without one.
      return { list: devices.map(device => ({ ...device, result: device.result?.map(named) })) };
    },
  );
  const found = (plan: KeptPlan, deviceId: unknown) =>
    kept.devicesOf(plan.storeId).find(({ virtualId }) => sameId(virtualId, deviceId)) ??
    refuse('该设备不在巡检范围内');
  api.post<{ id: number; deviceId: string }>(
    'inspect/getDeviceInfo',
    { rights: 'inspect', needs: ['id', 'deviceId'] },
    ({ id, deviceId }, call) => {
      const plan = planOf(id, call);
      // Blanks the answers but keeps the status and the remark; the detail route below sends the
      // answers too.
      return { ...deviceIn(plan, found(plan, deviceId)), result: undefined };
    },
  );
  api.post<{ inspectId: number; deviceId: string }>(
    'inspect/deviceDetail',
    { rights: 'inspect', needs: ['inspectId', 'deviceId'] },
    ({ inspectId, deviceId }, call): InspectionDeviceDetail => {
      const plan = planOf(inspectId, call);
      const device = found(plan, deviceId);
      const { coordinate } = oneOf(places.stores, 'storeId', device.storeId, '营业点');
      return { ...deviceIn(plan, device), storeLocation: JSON.stringify(coordinate) };
    },
  );
  api.get('inspect/storeServiceList', { rights: 'inspect', needs: ['planId'] }, ({ planId }, call) => {
    const { stores } = storesOf({ inspectId: Number(planId), serviceSubjectId: [], storeId: [] }, call);
    // The set keeps the order in which the subjects first occur among the stores.
    const subjects = [...new Set(stores.map(({ serviceSubjectId }) => serviceSubjectId))];
    return subjects.map(serviceSubjectId => ({
      serviceSubjectId,
      serviceSubjectName: places.subjectName(serviceSubjectId),
      stores: stores
        .filter(store => store.serviceSubjectId === serviceSubjectId)
        .map(({ storeId, name: storeName }) => ({ storeId, storeName })),
    }));
  });

  api.post<InspectionResultRecord>(
    'inspect/submit',
    { rights: 'inspectStart', needs: ['id', 'deviceId', 'data'] },
    ({ id, deviceId, data, remark }, call) => {
      const plan = planOf(id, call);
      const device = found(plan, deviceId);
      // The start time decides, not the running status: a plan still marked waiting takes results
      // once its start has passed.
      if (plan.status > State.running || plan.startTime * 1000 > world.now()) refuse('巡检计划不在进行中');
      // The first result for a device stands; a second submission is refused rather than replacing
      // it.
      if (isDone(plan, device)) refuse('该设备已巡检');
      // Compares with undefined because 0 is a proper answer, the first option; a test for truth
      // would turn away each device found normal.
      const isAnswered = plan.config.every(({ index }) => data[index]?.content !== undefined);
      if (!isAnswered) refuse('巡检结果不完整', 1400);
      plan.results.set(device.virtualId, { data, remark });
      // Must come after the result is stored, so that the last device counts. With five devices,
      // the fifth submission ends the plan without a call to finish it.
      const isOver = kept.devicesOf(plan.storeId).every(other => isDone(plan, other));
      if (isOver) plan.status = State.ended;
    },
  );
}
