import type { Id } from '../src/app/api/values';
import type { NearbyDevice } from '../src/app/native/stand-ins/simulated-devices';
import { ModuleType, moduleTypeName } from '../src/app/api/device.constants';
import type { Code } from './surroundings';
import { type BoundWasher, type NewWasher, Washers } from './washers';
import type { World } from './world';

/** A washer in its box. */
export type BoxedWasher = NewWasher & Pick<BoundWasher, 'virtualId' | 'macAddress' | 'sn'>;

/** A shower or power controller with a Bluetooth module; without a store it is in its box. */
export interface BluetoothDevice {
  kind: 'shower' | 'power controller';
  virtualId: string;
  macAddress: string;
  /** The code on the device. */
  sn: string;
  /** The code that customers scan. */
  qrCode?: string;
  storeId?: Id;
  roomId?: Id;
  no?: string;
  bleVersion?: string;
  /** What it told the platform last. */
  synchronised: string[];
}

/** What a phone meets over Bluetooth: washers, bound or in their boxes, and the devices that have no area yet. */
export class BluetoothDevices {
  readonly boxedWashers: BoxedWasher[] = [
    {
      virtualId: '80219901',
      macAddress: 'C8F080219901',
      sn: '138012600219901',
      deviceTypeId: 1,
      moduleType: ModuleType.TYPE_BLE_CYPRESS,
    },
    {
      virtualId: '80219902',
      macAddress: 'C8F080219902',
      sn: '138012877219902',
      deviceTypeId: 8,
      moduleType: ModuleType.TYPE_BLE_NORDIC,
    },
    {
      virtualId: '80219903',
      macAddress: 'C8F080219903',
      sn: '138034285219903',
      deviceTypeId: 2,
      moduleType: ModuleType.TYPE_WIFI_MESH,
    },
  ];

  readonly others: BluetoothDevice[] = [
    boxed('shower', '70010001'),
    boxed('shower', '70010002'),
    boxed('power controller', '60010001'),
    boxed('power controller', '60010002'),
  ];

  constructor(private readonly world: World) {}

  /** The codes on what is still in its box. */
  codes(): Code[] {
    const others = this.others.filter(({ storeId }) => !storeId);
    return [
      ...this.boxedWashers.map(({ sn, moduleType }) => ({
        name: `新洗衣机（${moduleTypeName(moduleType)}）设备二维码`,
        code: sn,
      })),
      ...others.map(({ sn, kind }) => ({ name: `新${NAMES[kind]}设备二维码`, code: sn })),
    ];
  }

  nearby(): NearbyDevice[] {
    const washers = [...this.world.the(Washers).all, ...this.boxedWashers].flatMap(
      ({ moduleType, macAddress }): NearbyDevice[] => {
        const kind = KINDS[moduleType];
        return kind ? [{ kind, macAddress, meshSN: meshSnOf(macAddress) }] : [];
      },
    );
    return [...washers, ...this.others.map(({ kind, macAddress }) => ({ kind, macAddress }))];
  }
}

const NAMES = { shower: '淋浴控制器', 'power controller': '电源控制器' };

const KINDS: Record<number, NearbyDevice['kind'] | undefined> = {
  [ModuleType.TYPE_BLE_CYPRESS]: 'washer',
  [ModuleType.TYPE_NB_BLE]: 'washer',
  [ModuleType.TYPE_BLE_NORDIC]: 'nordic washer',
  [ModuleType.TYPE_WIFI_MESH]: 'mesh module',
};

/** The serial number by which a Wi-Fi module advertises itself. */
export function meshSnOf(macAddress: string) {
  return macAddress.slice(-8);
}

function boxed(kind: BluetoothDevice['kind'], number: string): BluetoothDevice {
  const virtualId = `5f0c1d7a9b3e42688a1d0c9e${number}`;
  return { kind, virtualId, macAddress: `C8F0${number}`, sn: `1380700${number}`, synchronised: [] };
}
