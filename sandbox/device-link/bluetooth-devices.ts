import type { NearbyDevice } from '../../src/app/native/stand-ins/simulated-devices';
import { ModuleType } from '../../src/app/api/device.constants';
import { Controllers } from '../power-controllers/controllers';
import { Showers } from '../showers/showers';
import { BoxedWashers } from '../washers/binding';
import { Washers } from '../washers/washers';
import type { World } from '../world';

/** What a phone meets over Bluetooth. */
export class BluetoothDevices {
  constructor(private readonly world: World) {}

  nearby(): NearbyDevice[] {
    const washers = [...this.world.the(Washers).all, ...this.world.the(BoxedWashers).all].flatMap(
      ({ moduleType, macAddress }): NearbyDevice[] => {
        // A module type without an entry in KINDS gives undefined, and the washer is left out by
        // the empty list.
        const kind = KINDS[moduleType];
        return kind ? [{ kind, macAddress, meshSN: meshSnOf(macAddress) }] : [];
      },
    );
    const { all, boxed: inBoxes } = this.world.the(Showers);
    const showers = [...all, ...inBoxes]
      .filter(({ moduleType }) => moduleType !== ModuleType.TYPE_4G)
      .map(({ moduleType, macAddress }): NearbyDevice => {
        // A shower on a Wi-Fi mesh module appears as that module; the other types that pass the
        // filter appear as a shower.
        const isMesh = moduleType === ModuleType.TYPE_WIFI_MESH;
        return { kind: isMesh ? 'mesh module' : 'shower', macAddress, meshSN: meshSnOf(macAddress) };
      });
    const power = this.world.the(Controllers);
    const controllers = [...power.all, ...power.boxed]
      .filter(({ moduleType }) => moduleType !== ModuleType.TYPE_4G)
      .map(({ macAddress }): NearbyDevice => ({ kind: 'power controller', macAddress }));
    return [...washers, ...showers, ...controllers];
  }
}

const KINDS: Record<number, NearbyDevice['kind'] | undefined> = {
  [ModuleType.TYPE_BLE_CYPRESS]: 'washer',
  [ModuleType.TYPE_NB_BLE]: 'washer',
  [ModuleType.TYPE_BLE_NORDIC]: 'nordic washer',
  [ModuleType.TYPE_WIFI_MESH]: 'mesh module',
};

/** The serial number by which a Wi-Fi module advertises itself. */
export function meshSnOf(macAddress: string) {
  // C8F080219901 gives 80219901.
  return macAddress.slice(-8);
}
