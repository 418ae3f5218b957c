import type { DeviceStatus, ScannedDevice } from '../src/app/api/device-kind.records';
import type { Account } from './accounts';
import { type Business, Places } from './places';
import { Dice, idsFrom, type World } from './world';

/** A device in a store. What is special to its kind stands in the records of its area, under the same `virtualId`. */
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

/** How many devices of a kind a store has where the business is open. */
const SEEDS: { category: Device['category']; name: string; business: Business; from: number; to: number }[] =
  [
    { category: 'washer', name: '洗衣机', business: 'washer', from: 6, to: 14 },
    { category: 'water', name: '饮水机', business: 'water', from: 2, to: 5 },
    { category: 'shower', name: '公共淋浴', business: 'showerPublic', from: 6, to: 10 },
    { category: 'shower', name: '入户淋浴', business: 'showerRoom', from: 2, to: 4 },
    { category: 'power_controller', name: '电源控制器', business: 'controlBox', from: 1, to: 3 },
    { category: 'washing_partner', name: '投放器', business: 'washer', from: 1, to: 3 },
  ];

/** Every device of every kind: what lists, scans and the home tab count. */
export class Devices {
  readonly nextId = idsFrom(60010001);
  readonly all: Device[] = [];

  constructor(private readonly world: World) {
    const dice = new Dice('devices');
    for (const store of this.world.the(Places).stores) {
      for (const { category, business, from, to } of SEEDS) {
        if (!store.businessType[business]) continue;
        for (let left = dice.number(from, to); left > 0; left--) {
          const status = dice.pick(['idle', 'idle', 'idle', 'work', 'work', 'fault'] as const);
          this.add(category, store.storeId, status);
        }
      }
    }
    const laundry = this.world.the(Places).stores[0].storeId;
    for (let left = 2; left > 0; left--) this.add('washing_box', laundry);
  }

  add(category: Device['category'], storeId: number, status: DeviceStatus = 'idle') {
    const virtualId = String(this.nextId());
    const deviceNo = virtualId.slice(-4);
    const device: Device = { virtualId, category, deviceNo, qrCode: `NV${virtualId}`, storeId, status };
    this.all.push(device);
    return device;
  }

  seenBy(operator: Account) {
    const places = this.world.the(Places);
    return this.all.filter(device => places.sees(operator, device.storeId));
  }

  nameOf({ category, deviceNo }: Device) {
    const name = SEEDS.find(seed => seed.category === category)?.name ?? '盒子';
    return `${name} ${deviceNo}`;
  }
}
