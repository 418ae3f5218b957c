import type { DeviceStatus, ScannedDevice } from '../../src/app/api/device-kind.records';
import type { Account } from '../accounts/account';
import type { Api } from '../api';
import { type Business, Places } from '../stores/places';
import { refuse } from '../refuse';
import { Surroundings } from '../surroundings';
import type { World } from '../world';

/** What every kind of device has. */
export interface Device {
  virtualId: string;
  category: Exclude<ScannedDevice['category'], 'waterFilter'>;
  /** The number on its label. */
  deviceNo: string;
  /** What its code says. */
  qrCode: string;
  storeId: number;
  status: DeviceStatus;
  /** How it speaks to the platform. */
  moduleType?: number;
}

/**
 * The devices of all kinds together. Each kind joins in the file that answers its paths:
 * `world.the(Devices).join(() => waters.all, () => 'water')`. Scans, stores, SIM cards and the home's counts know them then.
 * Its codes go to `Surroundings.codes`. Its orders join with `orderLists`, `deviceStatistics` and `Ledger.join`, its
 * complaints with `Feedback.join`.
 */
export class Devices {
  private readonly kinds: (() => readonly Device[])[] = [];

  constructor(private readonly world: World) {}

  get all(): Device[] {
    return this.kinds.flatMap(list => list());
  }

  /** Tells as well under which business of its store each device is counted, where it is. */
  join<Kind extends Device>(list: () => readonly Kind[], businessOf?: (device: Kind) => Business) {
    this.kinds.push(list);
    this.world
      .the(Places)
      .countDevices(
        ({ storeId }, business) =>
          list().filter(
            device => device.storeId === storeId && (!business || businessOf?.(device) === business),
          ).length,
      );
  }

  seenBy(operator: Account) {
    const places = this.world.the(Places);
    return this.all.filter(device => places.sees(operator, device.storeId));
  }
}

/** Codes on things that are no devices. */
export class Labels {
  readonly all: { name: string; code: string; found: ScannedDevice }[] = [];
  /** Devices that nobody has bound. */
  readonly unbound = ['NV60990001'];
  /** The same for new devices that an area keeps in their boxes. */
  readonly boxed: (() => readonly string[])[] = [];
  /** Whether a code looks like one of an area's devices, bound or not. */
  readonly known: ((code: string) => boolean)[] = [];
}

const DEVICE_RIGHTS: Record<string, string> = {
  washer: 'washerDeviceInfo',
  water: 'waterDeviceInfo',
  shower: 'showerDeviceInfo',
  power_controller: 'powerControllerDeviceInfo',
  washing_partner: 'washingPartnerDeviceInfo',
};

/** What a scan finds, whatever the code stands on. */
export function devices(api: Api, world: World) {
  const all = world.the(Devices);
  const labels = world.the(Labels);

  world.the(Surroundings).codes.push(
    () => labels.all.map(({ name, code }) => ({ name, code })),
    () => labels.unbound.map(code => ({ name: '未绑定的设备', code })),
  );

  api.get('device/all/scanDevice', { needs: ['qrCode'] }, ({ qrCode }, { sees, may }): ScannedDevice => {
    const label = labels.all.find(({ code }) => code === qrCode);
    if (label) return label.found;
    const device = all.all.find(
      // Some showers bear no code but the one on their own screen.
      row => row.qrCode === qrCode || (row.category === 'shower' && 'sn' in row && row.sn === qrCode),
    );
    const unbound = [...labels.unbound, ...labels.boxed.flatMap(codes => codes())];
    const isKnown = unbound.includes(qrCode) || labels.known.some(isLike => isLike(qrCode));
    if (!device && isKnown) refuse('设备未绑定', 1204);
    if (!device) return refuse('无法识别该二维码', 1404);
    if (!sees(device.storeId)) refuse('该设备不在您的管辖范围内', 1404);
    if (!may(DEVICE_RIGHTS[device.category] ?? '')) refuse('无权限', 403);
    return { category: device.category, virtualId: device.virtualId };
  });
}
