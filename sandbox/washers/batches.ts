/*
 * Starts a program on many washers and keeps a record of each such start, with a result for each
 * washer. A batch arises in two ways: start sends the command through staggered timers and fills
 * in the results as they come, while keep writes down a batch that is already over. Both rely on
 * add, which appends to one shared list, oldest first. The endpoints start a batch, or show an
 * operator the batches in which they can see at least one washer. A batch holds the live washer
 * objects, so these are stripped before an answer goes out.
 */
import dayjs from 'dayjs';
import type { DeviceListQuery, Filter } from '../../src/app/api/device-kind.records';
import { nameOfDeviceType, hasBluetoothOnly } from '../../src/app/api/washer.constants';
import type { BatchStartDevice, BatchStartRecord, BatchStartRequest } from '../../src/app/api/washer.records';
import { Accounts } from '../accounts/accounts';
import type { Account } from '../accounts/account';
import type { Api } from '../api';
import { Places } from '../stores/places';
import { refuse } from '../refuse';
import { amongIds, filtered, type FilterTests, oneOf, pageOf } from '../rows';
import { type BoundWasher, WASHER_TYPES, Washers } from './washers';
import { idsFrom, type World } from '../world';

/** 1 created, 2 finished, 3 in progress. */
const FINISHED = 2;
const IN_PROGRESS = 3;
/** How the command to one washer went. */
const Sent = { done: 1, failed: 2, underWay: 3 } as const;

interface Batch extends BatchStartRecord {
  managerId: number;
  devices: (BatchStartDevice & { washer: BoundWasher })[];
}

/** Programs that an operator started on many washers at once, and how it went with each. */
export class WasherBatches {
  private readonly nextId = idsFrom(5001);
  /** Oldest first. */
  readonly all: Batch[] = [];

  /**
   * Seeds three finished batches, dated at six in the morning two days ago, yesterday and today.
   * They are kept in that order because the list must stay oldest first.
   */
  constructor(private readonly world: World) {
    const washers = world.the(Washers).all;
    const [owner, clerk] = world.the(Accounts).all;
    const morning = dayjs(world.now()).startOf('day').add(6, 'hour');
    this.keep(clerk, 'selfClean', washers.slice(1, 9), morning.subtract(2, 'day').valueOf());
    this.keep(owner, 'highTempSelfClean', washers.slice(1, 3), morning.subtract(1, 'day').valueOf());
    this.keep(owner, 'spin', washers.slice(3, 8), morning.valueOf());
  }

  /** Writes down a start that is over. */
  keep(operator: Account, cmd: string, washers: BoundWasher[], at = this.world.now()) {
    const batch = this.add(operator, cmd, washers, at);
    batch.status = FINISHED;
    // The result depends on whether the washer can be reached at this moment. Unlike start, this
    // neither looks at its status nor sets it to work.
    for (const row of batch.devices) row.status = hears(row.washer) ? Sent.done : Sent.failed;
  }

  /** Sends the program to one washer after the other. */
  start(operator: Account, cmd: string, washers: BoundWasher[]) {
    const batch = this.add(operator, cmd, washers, this.world.now());
    // The first washer is due after 1.5 seconds, the third after 4.5. Reachability and status are
    // judged when the timer fires, so a washer that goes offline in the meantime counts as failed.
    batch.devices.forEach((row, index) =>
      this.world.later(1500 * (index + 1), () => {
        row.status = this.obeys(row.washer, cmd) ? Sent.done : Sent.failed;
        // The last row has the longest delay, so its timer closes the batch. An empty batch has no
        // last row and would stay in progress, which is why the endpoint refuses an empty choice.
        if (row === batch.devices.at(-1)) batch.status = FINISHED;
      }),
    );
    return batch;
  }

  private add(
    { id: managerId, username: manager }: Account,
    cmdType: string,
    washers: BoundWasher[],
    createAt: number,
  ) {
    const id = this.nextId();
    const places = this.world.the(Places);
    // Store name, type name and online flag are read once here and describe the washer at the time
    // of the start. The washer itself stays attached for later checks.
    const devices = washers.map(washer => ({
      washer,
      no: washer.deviceNo,
      store: places.storeOf(washer).name,
      status: Sent.underWay as number,
      deviceTypeName: nameOfDeviceType(washer.deviceTypeId),
      moduleType: washer.moduleType,
      online: washer.offlineSince ? 0 : 1,
    }));
    // A batch with id 5001 started on 5 March 2024 at 06:00 gets QD2024030506005001. The id at the
    // end keeps two starts in the same minute apart.
    const no = `QD${dayjs(createAt).format('YYYYMMDDHHmm')}${id}`;
    const batch = {
      id,
      no,
      cmdType,
      createAt,
      manager,
      managerId,
      status: IN_PROGRESS,
      deviceCount: devices.length,
      devices,
    };
    this.all.push(batch);
    return batch;
  }

  private obeys(washer: BoundWasher, cmd: string) {
    // A washer that is running, faulty or disabled fails the command just like one that cannot
    // hear it.
    if (!hears(washer) || washer.status !== 'idle') return false;
    const program = WASHER_TYPES[washer.deviceTypeId].programs.find(({ command }) => command === cmd);
    // A command that is not among the programs of this washer type still runs, for 90 minutes.
    this.world.the(Washers).work(washer, program?.minutes ?? 90);
    return true;
  }
}

export function washerBatches(api: Api, world: World) {
  const washers = world.the(Washers);
  const batches = world.the(WasherBatches);
  const places = world.the(Places);
  const seenBy = (operator: Account) => {
    // Washers are compared as objects, not by id. One visible washer is enough to make the whole
    // batch visible.
    const seen = new Set(washers.seenBy(operator));
    return batches.all.filter(({ devices }) => devices.some(({ washer }) => seen.has(washer)));
  };

  // Turns a test for one washer into a test for a batch, which passes as soon as one of its
  // washers fits.
  const ofWasher =
    (fits: (washer: BoundWasher, ids: Filter['values']) => boolean) =>
    (batch: Batch, ids: Filter['values']) =>
      batch.devices.some(({ washer }) => fits(washer, ids));
  const isWasher = ofWasher(({ virtualId }, ids) => amongIds(ids, virtualId));
  const tests: FilterTests<Batch> = {
    keyword: isWasher,
    deviceIds: isWasher,
    storeIds: ofWasher(({ storeId }, ids) => amongIds(ids, storeId)),
    serviceSubjectIds: ofWasher((washer, ids) => amongIds(ids, places.storeOf(washer).serviceSubjectId)),
    cmdType: ({ cmdType }, types) => amongIds(types, cmdType),
    managerId: ({ managerId }, ids) => amongIds(ids, managerId),
    // Both ends of the range belong to it. A missing end becomes NaN, and then no batch matches.
    createAt: ({ createAt }, [from, to]) => createAt >= Number(from) && createAt <= Number(to),
  };

  api.post<BatchStartRequest>(
    'device/washer/batchStart/execute',
    { rights: 'washerDeviceBatchStart', needs: ['virtualIds', 'cmd'] },
    ({ virtualIds, cmd }, call) => {
      if (!virtualIds.length) refuse('请选择设备');
      // The whole list is looked up before the start, so a lookup that throws leaves no batch
      // behind.
      const chosen = virtualIds.map(id => washers.named('virtualId', id, call));
      return { recordId: batches.start(call.operator, cmd, chosen).id };
    },
  );

  api.get(
    'device/washer/batchStart/record/detail',
    { rights: 'washerDeviceInfo/washerDeviceBatchStart/washerOrderStartDevice', needs: ['recordId'] },
    ({ recordId }, { operator }) => {
      // The search covers just the batches this operator can see, so the id of another batch is
      // treated like an unknown one.
      const batch = oneOf(seenBy(operator), 'id', recordId, '启动记录');
      return { record: recordOf(batch), devices: batch.devices.map(({ washer: _, ...device }) => device) };
    },
  );

  api.post<DeviceListQuery>(
    'device/washer/batchStart/record/list',
    {
      rights: 'washerDeviceInfo/washerDeviceBatchStart/washerOrderStartDevice',
      needs: ['pageNumber', 'pageSize', 'parameters'],
    },
    ({ pageNumber, pageSize, parameters }, { operator }) =>
      pageOf(filtered(seenBy(operator), parameters, tests).reverse(), {
        page: pageNumber,
        size: pageSize,
      }).map(recordOf),
  );
}

/**
 * Tells whether a command over the network reaches the washer. One that has Bluetooth alone never
 * hears it, even when it is otherwise fine.
 */
function hears({ deaf, offlineSince, moduleType }: BoundWasher) {
  return !deaf && !offlineSince && !hasBluetoothOnly(moduleType);
}

function recordOf({ id, no, cmdType, createAt, manager, status, deviceCount }: Batch): BatchStartRecord {
  return { id, no, cmdType, createAt, manager, status, deviceCount };
}
