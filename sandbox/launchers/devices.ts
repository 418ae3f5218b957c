/*
 * Connects the launchers to the parts shared by all devices, and answers requests about a single
 * one. At set-up it hands the device register, the scannable codes, the home page and the device
 * lists functions that read `Launchers` anew each time, so bindings and running orders show
 * without further notice. Requests about one launcher go through `launchers.named`, which searches
 * only what the operator may see; those that need a connection go through `reached`.
 */
import type {
  DeviceDetail,
  DeviceIdKey,
  DeviceKey,
  DisuseRequest,
} from '../../src/app/api/device-kind.records';
import type { Launcher, ListedLauncher } from '../../src/app/api/launcher.records';
import type { Api, Call } from '../api';
import { incomeOf, onlineStatus } from '../devices/device-figures';
import { deviceLists } from '../devices/device-lists';
import { Devices } from '../devices/devices';
import { SimCards } from '../finance/sim-cards';
import { Waiting } from '../home/home';
import { refuse } from '../refuse';
import { Places } from '../stores/places';
import { Surroundings } from '../surroundings';
import type { World } from '../world';
import { BoxedLaunchers } from './binding';
import { type BoundLauncher, Launchers, levelOf, LIQUIDS } from './launchers';

const DAY = 24 * 3_600_000;

/** Launchers in lists and details, their commands and their bottles. */
export function launcherDevices(api: Api, world: World) {
  const launchers = world.the(Launchers);
  const places = world.the(Places);
  const boxes = world.the(BoxedLaunchers);
  world.the(Devices).join(() => launchers.all);
  world
    .the(Surroundings)
    .codes.push(() =>
      launchers.all
        .filter(({ storeId }) => storeId === places.stores[0].storeId)
        .map(({ deviceNo, qrCode }) => ({ name: `投放器 ${deviceNo}号`, code: qrCode })),
    );

  // Level 3 needs a reading. A bottle with 0 doses that is `unread` has level 4 and does not count
  // as lacking.
  const lacks = (launcher: BoundLauncher, liquid: (typeof LIQUIDS)[number]) =>
    levelOf(launcher[liquid]) === 3;
  /** How many bottles of a launcher are in this state. */
  const bottles = (launcher: BoundLauncher, status: 'expected_overuse' | 'overuse') =>
    LIQUIDS.filter(liquid => launcher[liquid].bottle.status === status).length;

  // Takes the place of the default that reports zeros. Some figures count launchers and others
  // bottles: a launcher that lacks both liquids adds 1 to `count`, 1 to `total` and 1 to each of
  // the two low counts, so those two can add up to more than `total`. The low counts take in only
  // empty bottles; 9 doses are level 2 and stay out.
  world.the(Waiting).liquid = operator => {
    const seen = launchers.seenBy(operator);
    const lacking = (...liquids: typeof LIQUIDS) =>
      seen.filter(launcher => liquids.some(liquid => lacks(launcher, liquid)));
    // Adds up bottles, not launchers: one with both bottles in this state adds 2.
    const lapsing = (status: Parameters<typeof bottles>[1]) =>
      seen.reduce((sum, launcher) => sum + bottles(launcher, status), 0);
    // A launcher that both lacks a liquid and has a lapsing bottle is still counted once.
    const waiting = seen.filter(
      launcher =>
        lacking(...LIQUIDS).includes(launcher) ||
        bottles(launcher, 'overuse') + bottles(launcher, 'expected_overuse') > 0,
    );
    return {
      count: waiting.length,
      total: lacking(...LIQUIDS).length,
      lauLowCount: lacking('laundryDetergent').length,
      disLowCount: lacking('disinfectant').length,
      expectedOveruse: lapsing('expected_overuse'),
      overuse: lapsing('overuse'),
    };
  };

  const unusedFor = (days: number) => (launcher: BoundLauncher) => {
    // Orders stand oldest first, so the last match is the latest. Their times are in seconds and
    // the clock is in milliseconds, hence the factor of 1000. A launcher without orders gets time
    // 0 and so counts as unused, even when it was bound today.
    const latest = launchers.orders.findLast(({ deviceId }) => deviceId === launcher.virtualId);
    return (latest?.createAt ?? 0) * 1000 < world.now() - days * DAY;
  };

  deviceLists(api, world, 'washing_partner', {
    // A copy, since `all` returns the array that `Launchers` itself works on, and sorting that in
    // place would change its order.
    all: () => [...launchers.all],
    rowOf: (launcher): ListedLauncher => ({
      virtualId: launcher.virtualId,
      no: launcher.deviceNo,
      name: '投放器',
      status: launcher.status,
      moduleType: launcher.moduleType,
      onlineStatus: onlineStatus(world, launcher),
      duration: world.now() - launcher.since,
      incomeMonth: incomeOf(world, launchers.orders, launcher).month,
      custom: {
        noLaundryDetergent: lacks(launcher, 'laundryDetergent'),
        noDisinfectant: lacks(launcher, 'disinfectant'),
      },
    }),
    tips: [
      {
        text: '缺洗衣液',
        tag: 'noLaundryDetergent',
        highlight: true,
        holds: row => lacks(row, 'laundryDetergent'),
      },
      { text: '缺除菌液', tag: 'noDisinfectant', highlight: true, holds: row => lacks(row, 'disinfectant') },
      {
        text: '即将超量失效',
        tag: 'expectedOveruse',
        holds: row => bottles(row, 'expected_overuse') > 0,
        // A launcher passes with at least one such bottle, and weighs 1 or 2 by how many it has.
        weighs: row => bottles(row, 'expected_overuse'),
      },
      {
        text: '超量失效',
        tag: 'overuse',
        holds: row => bottles(row, 'overuse') > 0,
        weighs: row => bottles(row, 'overuse'),
      },
      { text: '7天未使用', tag: 'longUnused7Days', holds: unusedFor(7) },
    ],
  });

  api.get('device/washing_partner/scanDevice', { needs: ['qrCode'] }, ({ qrCode }, call) => {
    // The code is looked up among all launchers, but the answer is taken from `named`, so that a
    // scan does not reveal another merchant's launcher.
    const launcher = launchers.all.find(row => row.qrCode === qrCode);
    return { category: 'washing_partner', virtualId: launchers.named(launcher?.virtualId, call).virtualId };
  });

  // One launcher

  api.get(
    'device/washing_partner/detail',
    { needs: ['virtualId'] },
    ({ virtualId }, call): DeviceDetail<Launcher> => {
      const launcher = launchers.named(virtualId, call);
      const store = places.storeOf(launcher);
      // Undefined while no washing with liquid is running; the order's number and id are then left
      // undefined too.
      const order = launchers.currentOrder(launcher);
      const { laundryDetergent, disinfectant } = launcher;
      return {
        device: {
          virtualId: launcher.virtualId,
          no: launcher.deviceNo,
          moduleType: launcher.moduleType,
          readableName: '投放器',
          version: 'V1.4.2',
          deviceStatus: launcher.status,
          duration: world.now() - launcher.since,
          disuse: launcher.status === 'disable',
          online: !launcher.offlineSince,
          orderNo: order?.orderNo,
          orderId: order?.id,
          laundryDetergentStatus: levelOf(laundryDetergent),
          disinfectantStatus: levelOf(disinfectant),
          laundryDetergentCount: laundryDetergent.doses,
          disinfectantCount: disinfectant.doses,
          laundryDetergentLiquid: laundryDetergent.bottle,
          disinfectantLiquid: disinfectant.bottle,
        },
        store: { id: store.storeId, name: store.name, serviceObjectName: places.subjectOf(store).name },
        simcard: { moduleType: launcher.moduleType, signal: 24, ...world.the(SimCards).paidFor(launcher) },
      };
    },
  );

  api.get(
    'device/washing_partner/income',
    { rights: 'washingPartnerDeviceIncome', needs: ['virtualId'] },
    ({ virtualId }, call) => incomeOf(world, launchers.orders, launchers.named(virtualId, call)),
  );

  api.get('device/washing_partner/moduleInfo', { needs: ['virtualId'] }, ({ virtualId }, call) => {
    // Called for its check alone. The numbers below are built from the requested id: with eight
    // digits, as in 66010001, each comes to 15 digits.
    launchers.named(virtualId, call);
    return { imei: `8675461${virtualId}`, imsi: `4600813${virtualId}` };
  });

  // For requests that the launcher itself must answer. Disuse and unbinding use `named` instead,
  // so they also work while it is offline.
  const reached = (virtualId: string, call: Call) => {
    const launcher = launchers.named(virtualId, call);
    if (launcher.offlineSince) refuse('设备离线，指令下发失败');
    return launcher;
  };

  api.get('device/washing_partner/signal', { needs: ['virtualId'] }, ({ virtualId }, call) => {
    reached(virtualId, call);
    return {
      signalStrength: 179,
      linkQuality: 274,
      signalECL: 0,
      signalCellID: 204817,
      signalPCI: 238,
      signalSNR: 267,
    };
  });

  // Commands

  api.post<DeviceIdKey>(
    'device/washing_partner/control/unlock',
    { rights: 'washingPartnerDeviceUnlock', needs: ['deviceId'] },
    ({ deviceId }, call) => void reached(deviceId, call),
  );

  // The launcher measures, and tells a few seconds later.
  api.post<DeviceIdKey>(
    'device/washing_partner/control/query/liquid',
    { rights: 'washingPartnerDeviceQueryLiquid', needs: ['deviceId'] },
    ({ deviceId }, call) => {
      const launcher = reached(deviceId, call);
      // The liquids are looked up when the delay is over, not before, so a bottle put in meanwhile
      // is the one that is marked as read. From then on `levelOf` goes by the doses again.
      world.later(3000, () => LIQUIDS.forEach(liquid => (launcher[liquid].unread = false)));
    },
  );

  api.post<DisuseRequest>(
    'device/washing_partner/disuse',
    { rights: 'washingPartnerDeviceDisuse', needs: ['virtualId', 'disuse'] },
    ({ virtualId, disuse }, call) => {
      const launcher = launchers.named(virtualId, call);
      if (disuse && launchers.currentOrder(launcher)) refuse('设备使用中，不可停用');
      // Also restarts `since`, so the duration shown begins again at zero. While disabled, the
      // launcher gets no order from new washings, because `serve` accepts only idle and working
      // ones for them.
      launchers.setStatus(launcher, disuse ? 'disable' : 'idle');
    },
  );

  api.post<DeviceKey>(
    'device/washing_partner/unbind',
    { rights: 'washingPartnerDeviceUnbind', needs: ['virtualId'] },
    ({ virtualId }, call) => {
      const launcher = launchers.named(virtualId, call);
      if (launchers.currentOrder(launcher)) refuse('设备使用中，不可删除');
      // Goes through the boxes rather than straight to `launchers.remove`, so that the code can be
      // bound again.
      boxes.take(launcher);
    },
  );
}
