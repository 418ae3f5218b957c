import type { DeviceStatus } from '../../src/app/api/device-kind.records';
import { ModuleType } from '../../src/app/api/device.constants';
import type { ShowerPriceItem, ShowerPriceStep } from '../../src/app/api/price.records';
import type { KeySensitivity, ShowerOrder } from '../../src/app/api/shower.records';
import type { Fen, Id, Milliseconds } from '../../src/app/api/values';
import type { Call } from '../api';
import type { Device } from '../devices/devices';
import type { KeptOrder } from '../devices/order-lists';
import { orderNoOf } from '../devices/order-no';
import { Prices } from '../prices/prices';
import { refuse } from '../refuse';
import { oneOf, removeRow, sameId } from '../rows';
import { Places, type Room } from '../stores/places';
import { Customers, type Payment } from '../tickets/customers';
import { idsFrom, type World } from '../world';
import { seedShowers } from './seeds';

/** What a controller is: 1 Bluetooth, 2 with keys, 3 to 6 its later generations. */
export const SHOWER_TYPES: Record<number, string> = {
  1: '蓝牙版',
  2: '密码版1.0',
  3: '密码版2.0_分体',
  4: '密码版2.0_一体',
  6: '密码版2.0_一体_带刷卡',
};

/** A controller in its box. */
export interface BoxedShower {
  virtualId: string;
  macAddress: string;
  /** The code on the device. */
  sn: string;
  subTypeId: number;
  moduleType: number;
}

/** A shower controller in a store, or in one of its rooms. */
export interface BoundShower extends BoxedShower, Device {
  category: 'shower';
  moduleType: number;
  /** Differs from the type only at a few old controllers. */
  deviceTypeId: number;
  roomId?: number;
  /** When the present status began. */
  since: Milliseconds;
  boundAt: Milliseconds;
  errorCode?: string;
  /** Set while the platform cannot reach it. */
  offlineSince?: Milliseconds;
  isFree: boolean;
  isFreeOffline: boolean;
  /** Takes no setting for the time without a network. */
  stubborn?: true;
  hasFlowError?: boolean;
  hasValveError?: boolean;
  /** Its firmware knows no sensitivity of keys. */
  isOld?: true;
  bleVersion?: string;
  /** Pulses a litre, and the correction in percent. */
  pulse: number;
  flowRatio: number;
  password: string;
  sensitivity: KeySensitivity;
  /** What it told the platform over Bluetooth. */
  synchronised: string[];
}

export type NewShower = Partial<BoundShower> & Pick<BoundShower, 'subTypeId' | 'moduleType'>;

export interface KeptShowerOrder
  extends KeptOrder, Omit<ShowerOrder, keyof KeptOrder | 'userMobile' | 'createdAt' | 'finishTime'> {
  finishTime?: Milliseconds;
  deviceIsRemoved?: boolean;
  /** Seriously overdue: it does not end by itself. */
  expired: boolean;
}

export const ShowerOrderStatus = {
  running: 20,
  ended: 50,
  endedInApp: 51,
  endedByOperator: 52,
  magnet: 54,
  timeout: 59,
} as const;

const MINUTE = 60_000;

const FACTORY_KEYS: KeySensitivity = {
  ...{ 1: 22, 2: 22, 3: 22, start: 25, 4: 18, 5: 18, 6: 18, fee1: 16, 7: 14, 8: 14, 9: 14, fee2: 16 },
  ...{ delete: 11, 0: 10, return: 9, fee3: 8 },
};

/** Whether the platform commands it itself; any other is reached by a phone beside it. */
export const isOnNetwork = ({ moduleType }: { moduleType: number }) =>
  moduleType === ModuleType.TYPE_WIFI_MESH || moduleType === ModuleType.TYPE_4G;

/** Every shower with its orders. They are paid with shop tickets. */
export class Showers {
  private readonly nextId = idsFrom(70020001);
  private readonly nextOrderId = idsFrom(800_000_001);
  private readonly payments = new Map<number, Payment>();

  readonly all: BoundShower[] = [];
  /** As they were when somebody deleted them. */
  readonly removed: BoundShower[] = [];
  /** Oldest first. */
  readonly orders: KeptShowerOrder[] = [];

  /** New controllers, one for each way to the platform. */
  readonly boxed: BoxedShower[] = [
    boxed('70010001', 1, ModuleType.TYPE_BLE),
    boxed('70010002', 1, ModuleType.TYPE_BLE),
    boxed('70010003', 2, ModuleType.TYPE_WIFI_MESH),
    boxed('70010004', 4, ModuleType.TYPE_WIFI_MESH),
    boxed('70010005', 4, ModuleType.TYPE_4G),
  ];

  constructor(private readonly world: World) {
    seedShowers(this, world);
  }

  /** The shower that a request names, when its sender may see it. */
  named(key: 'virtualId' | 'macAddress', id: unknown, { operator }: Pick<Call, 'operator'>) {
    const places = this.world.the(Places);
    const seen = this.all.filter(({ storeId }) => places.sees(operator, storeId));
    return oneOf(seen, key, id, '设备');
  }

  /** The new controller with this code or address, when it can still be bound. */
  unbound(key: 'sn' | 'macAddress', value: unknown) {
    if (this.all.some(shower => shower[key] === value)) refuse('该设备已被绑定');
    return (
      this.boxed.find(shower => shower[key] === value) ?? refuse('设备不存在，请扫描设备上的二维码', 1404)
    );
  }

  roomOf({ roomId }: BoundShower): Room | undefined {
    return this.world.the(Places).rooms.find(({ id }) => id === roomId);
  }

  /** Refuses a number that another shower of the store has, and a room that is taken. */
  checkPlace({ storeId, no, roomId }: { storeId: Id; no: string; roomId?: Id }, self?: BoundShower) {
    const others = this.all.filter(shower => shower !== self && sameId(shower.storeId, storeId));
    if (others.some(({ deviceNo }) => deviceNo === no)) refuse('该营业点已有相同编号的设备');
    if (!roomId || self) return;
    const room = oneOf(this.world.the(Places).rooms, 'id', roomId, '房间');
    if (room.categoryType) refuse('该房间已绑定设备');
  }

  bind(
    shower: BoxedShower,
    { storeId, no, roomId, qrCode }: { storeId: Id; no: string; roomId?: Id; qrCode?: string },
  ) {
    removeRow(this.boxed, shower);
    const before = this.removed.find(({ virtualId }) => virtualId === shower.virtualId);
    if (before) removeRow(this.removed, before);
    const inRoom = roomId ? { roomId: Number(roomId) } : {};
    return this.add(Number(storeId), { ...shower, ...inRoom, deviceNo: no, qrCode: qrCode ?? '' });
  }

  add(storeId: number, shower: NewShower): BoundShower {
    const { virtualId = String(this.nextId()), subTypeId } = shower;
    const bound: BoundShower = {
      ...boxed(virtualId, subTypeId, shower.moduleType),
      virtualId,
      category: 'shower',
      deviceTypeId: subTypeId,
      deviceNo: String(this.all.filter(other => other.storeId === storeId).length + 1),
      qrCode: `NVL${virtualId}`,
      storeId,
      status: 'idle',
      since: this.world.now(),
      boundAt: this.world.now(),
      isFree: false,
      isFreeOffline: false,
      pulse: 680,
      flowRatio: 100,
      password: '12345678',
      sensitivity: { ...FACTORY_KEYS },
      synchronised: [],
      ...shower,
    };
    this.all.push(bound);
    const room = this.roomOf(bound);
    if (room) room.categoryType = 4;
    return bound;
  }

  /** Takes a shower away from its store and puts it back into its box. */
  take(shower: BoundShower) {
    if (this.running(shower)) refuse('设备有关联订单，暂时无法删除');
    removeRow(this.all, shower);
    this.removed.push(shower);
    const { virtualId, macAddress, sn, subTypeId, moduleType } = shower;
    this.boxed.push({ virtualId, macAddress, sn, subTypeId, moduleType });
    const room = this.roomOf(shower);
    if (room) room.categoryType = 0;
    for (const order of this.orders) if (order.deviceId === virtualId) order.deviceIsRemoved = true;
  }

  setStatus(shower: BoundShower, status: DeviceStatus) {
    Object.assign(shower, { status, since: this.world.now(), errorCode: undefined });
  }

  running({ virtualId }: BoundShower) {
    return this.orders.findLast(
      ({ deviceId, status }) => deviceId === virtualId && status <= ShowerOrderStatus.running,
    );
  }

  /** A customer takes a shower: so many minutes, and pays for the water afterwards. */
  order(shower: BoundShower, mobile: string, at = this.world.now()): KeptShowerOrder {
    const id = this.nextOrderId();
    const [price] = this.world.the(Prices).at({ kind: 'shower', storeId: shower.storeId });
    const order: KeptShowerOrder = {
      id,
      orderNo: orderNoOf(id, at),
      status: ShowerOrderStatus.running,
      mobile,
      ...this.world.the(Places).placeOf(shower),
      deviceTypeName: SHOWER_TYPES[shower.subTypeId],
      deviceType: shower.subTypeId,
      priceMode: Number(price.showerMode),
      priceType: Number(price.useType),
      price: price.price,
      waterPriceUnit: price.waterPriceUnit,
      stepPrice: price.stepPrice,
      source: id % 4 ? 0 : 1,
      orderType: 1 + (id % 3),
      orderTypeName: ['扫码下单', '预约码下单', '蓝牙下单'][id % 3],
      codeActivateTime: at,
      payment: 0,
      couponAmount: 0,
      byTicket: true,
      createAt: Math.floor(at / 1000),
      expired: false,
    };
    this.orders.push(order);
    return order;
  }

  /** The water is off, and the customer's tickets pay for it. */
  end(order: KeptShowerOrder, status: number, { litres, minutes }: { litres: number; minutes: number }) {
    const finishTime = order.createAt * 1000 + minutes * MINUTE;
    const { mobile, serviceSubjectId, orderNo } = order;
    const amount = costOf(order, litres, minutes);
    const payment = this.world
      .the(Customers)
      .pay({ mobile, serviceSubjectId, orderNo, amount, product: 3, at: finishTime });
    this.payments.set(order.id, payment);
    Object.assign(order, {
      status,
      finishTime,
      expired: false,
      waterAmount: litres * 1000,
      busySeconds: minutes * 60,
      valveSeconds: Math.round(minutes * 60 * 0.7),
      payment: amount,
      rechargeAmount: -payment.cash,
      giftAmount: -payment.gift,
      payType: 1,
      payFlag: 1,
    });
  }

  /** An operator ends it: nobody knows how much water has run, so it is free. */
  endFree(order: KeptShowerOrder) {
    const ended = { status: ShowerOrderStatus.endedByOperator, finishTime: this.world.now(), expired: false };
    Object.assign(order, ended);
    const shower = this.all.find(({ virtualId }) => virtualId === order.deviceId);
    if (shower) this.setStatus(shower, 'idle');
  }

  /** The customer has the tickets back. */
  refund(order: KeptShowerOrder) {
    const payment = this.payments.get(order.id);
    if (payment) this.world.the(Customers).payBack(payment);
    Object.assign(order, { payFlag: 2, isCashBack: true });
  }
}

function boxed(virtualId: string, subTypeId: number, moduleType: number): BoxedShower {
  const macAddress = `C8F0${virtualId.slice(-8)}`;
  // The first controllers with keys carry the address of their module at the end of their code.
  const sn = subTypeId === 2 ? `13807002${macAddress}` : `1380700${virtualId.slice(-8)}`;
  const id =
    subTypeId === 1 && virtualId.startsWith('7001') ? `5f0c1d7a9b3e42688a1d0c9e${virtualId}` : virtualId;
  return { virtualId: id, macAddress, sn, subTypeId, moduleType };
}

type Priced = Pick<ShowerOrder, 'priceMode' | 'priceType' | 'price' | 'waterPriceUnit' | 'stepPrice'>;

/** By litres or by minutes; with steps each part at its own price. */
function costOf(order: Priced, litres: number, minutes: number): Fen {
  const amount = order.priceType === 1 ? litres : minutes;
  const rate = ({ price = 0, waterPriceUnit }: Partial<ShowerPriceItem | ShowerPriceStep>) =>
    order.priceType === 1 && waterPriceUnit ? price / 10 : price;
  const { price, waterPriceUnit } = order as Partial<ShowerPriceItem>;
  const whole: Partial<ShowerPriceStep>[] = [{ price, waterPriceUnit, start: 0, end: Infinity }];
  const steps: Partial<ShowerPriceStep>[] = order.priceMode === 1 ? JSON.parse(order.stepPrice!) : whole;
  const parts = steps.map(step => Math.max(0, Math.min(amount, step.end!) - step.start!) * rate(step));
  return Math.round(parts.reduce((sum, part) => sum + part, 0));
}
