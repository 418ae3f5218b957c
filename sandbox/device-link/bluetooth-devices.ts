import type { Id } from '../../src/app/api/values';
import type { NearbyDevice } from '../../src/app/native/stand-ins/simulated-devices';
import { ModuleType } from '../../src/app/api/device.constants';
import type { Code } from '../surroundings';
import { Showers } from '../showers/showers';
import { BoxedWashers } from '../washers/binding';
import { Washers } from '../washers/washers';
import type { World } from '../world';

/** A power controller with a Bluetooth module; without a store it is in its box. */
export interface BluetoothDevice {
  kind: 'power controller';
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

/** What a phone meets over Bluetooth: washers, showers, and the devices that have no area yet. */
export class BluetoothDevices {
  readonly others: BluetoothDevice[] = [
    boxed('power controller', '60010001'),
    boxed('power controller', '60010002'),
  ];

  constructor(private readonly world: World) {}

  /** The codes on the devices that are still in their boxes. */
  codes(): Code[] {
    return this.others
      .filter(({ storeId }) => !storeId)
      .map(({ sn, kind }) => ({ name: `新${NAMES[kind]}设备二维码`, code: sn }));
  }

  nearby(): NearbyDevice[] {
    const washers = [...this.world.the(Washers).all, ...this.world.the(BoxedWashers).all].flatMap(
      ({ moduleType, macAddress }): NearbyDevice[] => {
        const kind = KINDS[moduleType];
        return kind ? [{ kind, macAddress, meshSN: meshSnOf(macAddress) }] : [];
      },
    );
    const { all, boxed: inBoxes } = this.world.the(Showers);
    const showers = [...all, ...inBoxes]
      .filter(({ moduleType }) => moduleType !== ModuleType.TYPE_4G)
      .map(({ moduleType, macAddress }): NearbyDevice => {
        const isMesh = moduleType === ModuleType.TYPE_WIFI_MESH;
        return { kind: isMesh ? 'mesh module' : 'shower', macAddress, meshSN: meshSnOf(macAddress) };
      });
    return [...washers, ...showers, ...this.others.map(({ kind, macAddress }) => ({ kind, macAddress }))];
  }
}

const NAMES = { 'power controller': '电源控制器' };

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
