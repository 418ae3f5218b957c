import type { DeviceStatus, ScannedDevice } from '../src/app/api/device-kind.records';
import type { Account } from './accounts';
import { type Business, Places } from './places';
import { Washers } from './washers';
import { Dice, idsFrom, type World } from './world';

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
}

/** A device of a kind whose area keeps no records yet: it is counted, scanned, and takes money. */
interface PlainDevice extends Device {
  business: Business;
}

/** How many plain devices a store has where the business is open. An area with records of its own takes its row away. */
const PLAIN: { category: Device['category']; business: Business; from: number; to: number }[] = [
  { category: 'water', business: 'water', from: 2, to: 5 },
  { category: 'shower', business: 'showerPublic', from: 6, to: 10 },
  { category: 'shower', business: 'showerRoom', from: 2, to: 4 },
  { category: 'power_controller', business: 'controlBox', from: 1, to: 3 },
  { category: 'washing_partner', business: 'washer', from: 1, to: 3 },
];

/** The devices of all kinds together: what a scan finds and the home tab counts. */
export class Devices {
  private readonly nextId = idsFrom(60010001);
  readonly plain: PlainDevice[] = [];

  constructor(private readonly world: World) {
    const dice = new Dice('devices');
    const stores = world.the(Places).stores.filter(({ approvedStatus }) => approvedStatus === '02');
    for (const store of stores) {
      for (const { category, business, from, to } of PLAIN) {
        if (!store.businessType[business]) continue;
        for (let left = dice.number(from, to); left > 0; left--) this.add(category, business, store.storeId);
      }
    }
    this.add('washing_box', 'washer', stores[0].storeId);
  }

  get all(): Device[] {
    return [...this.world.the(Washers).all, ...this.plain];
  }

  seenBy(operator: Account) {
    const places = this.world.the(Places);
    return this.all.filter(device => places.sees(operator, device.storeId));
  }

  private add(category: Device['category'], business: Business, storeId: number) {
    const virtualId = String(this.nextId());
    const qrCode = `NV${virtualId}`;
    const deviceNo = virtualId.slice(-3);
    this.plain.push({ virtualId, category, business, deviceNo, qrCode, storeId, status: 'idle' });
  }
}
