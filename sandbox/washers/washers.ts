import type { DeviceStatus } from '../../src/app/api/device-kind.records';
import type { Fen, Id, Milliseconds, Seconds } from '../../src/app/api/values';
import type { CoinPrices, WasherCommand, WasherOrder, WasherProgram } from '../../src/app/api/washer.records';
import { isDrum } from '../../src/app/api/washer-types';
import type { Account } from '../accounts/account';
import type { Call } from '../api';
import type { KeptOrder } from '../devices/order-lists';
import { orderNoOf } from '../devices/order-no';
import { Places } from '../stores/places';
import { refuse } from '../refuse';
import { oneOf, removeRow, sameId } from '../rows';
import { seedBoxes } from './boxes';
import { seedWashers } from './seeds';
import { idsFrom, type World } from '../world';

/** A washer, dryer or shoe washer in a store, or a box. */
export interface BoundWasher {
  virtualId: string;
  category: 'washer' | 'washing_box';
  /** The number on its label. */
  deviceNo: string;
  /** The code that customers scan. */
  qrCode: string;
  /** The code on its serial plate. */
  sn: string;
  storeId: number;
  status: DeviceStatus;
  /** When the present status began. */
  since: Milliseconds;
  /** When the program that it runs will be through. */
  endsAt?: Milliseconds;
  errorCode?: string;
  /** Why it was disabled for customers. */
  remarks?: string;
  deviceTypeId: number;
  moduleType: number;
  macAddress: string;
  boundAt: Milliseconds;
  /** Set while the platform cannot reach it. */
  offlineSince?: Milliseconds;
  /** Takes every command and does nothing; its signal cannot be read. */
  deaf?: boolean;
  /** The main board's parameters are wrong. */
  isScrapped?: boolean;
  isDraining?: boolean;
  /** It can take a coin box. */
  supportSlot?: boolean;
  /** Set while a coin box is connected. */
  coinPrices?: CoinPrices;
  /** Since the last high-temperature self-clean. */
  runTimes: number;
  /** High-temperature self-cleans left. */
  remainTime: number;
}

/** What a washer is when nothing else is known of it. */
export type NewWasher = Partial<BoundWasher> & Pick<BoundWasher, 'deviceTypeId' | 'moduleType'>;

/** An order with what the platform knows besides its detail. */
export interface KeptWasherOrder extends WasherOrder, KeptOrder {
  createAt: Seconds;
  payment: Fen;
  deviceIsRemoved?: boolean;
  /** Seriously overdue: it does not end by itself. */
  expired: boolean;
  /** The fault that interrupted it. */
  errorCode?: string;
  /** Oldest first. */
  log: { time: Seconds; desc: string }[];
}

export interface Program extends WasherProgram {
  minutes: number;
  price: Fen;
}

export const OrderStatus = { running: 40, ended: 50, unpaid: 51, fault: 60 } as const;

/** How an order came to its end. */
export const Ended = { byItself: 1, byCustomer: 2, byOperator: 3 } as const;

/** Whether this is a code for customers, as it stands on washers. */
export const isSticker = (code: string) => /^66204\d{5}$/.test(code);

export const isBox = (washer?: { category?: string }) => washer?.category === 'washing_box';

/** Every washer with its orders; what the orders brought is their income. */
export class Washers {
  private readonly nextId = idsFrom(80213401);
  private readonly nextOrderId = idsFrom(700_000_001);
  private readonly nextBoxId = idsFrom(80290001);
  private readonly nextBoxOrderId = idsFrom(790_000_001);

  readonly all: BoundWasher[] = [];
  /** Oldest first. */
  readonly orders: KeptWasherOrder[] = [];
  /** Boxes answer under the washers’ paths, and yet stand in no list of washers. */
  readonly boxes: BoundWasher[] = [];
  readonly boxOrders: KeptWasherOrder[] = [];

  constructor(private readonly world: World) {
    seedWashers(this, world);
    seedBoxes(this, world);
  }

  seenBy(operator: Account) {
    const places = this.world.the(Places);
    return this.all.filter(washer => places.sees(operator, washer.storeId));
  }

  /** The washer that a request names, when its sender may see it. */
  named(key: 'virtualId' | 'macAddress', id: unknown, { operator }: Pick<Call, 'operator'>) {
    const places = this.world.the(Places);
    const boxes = this.boxes.filter(({ storeId }) => places.sees(operator, storeId));
    return oneOf([...this.seenBy(operator), ...boxes], key, id, '设备');
  }

  /** Refuses what can't be done to a washer while it works for a customer. */
  checkFree(washer: BoundWasher, act: string) {
    if (this.currentOrder(washer)) refuse(`设备使用中，不可${act}`);
  }

  /** Refuses a number that another washer of the store has. */
  checkNo(storeId: Id, deviceNo: string, self?: BoundWasher) {
    const others = this.listOf(self).filter(washer => washer !== self && sameId(washer.storeId, storeId));
    if (others.some(washer => washer.deviceNo === deviceNo)) refuse('该营业点已有相同编号的设备');
  }

  ordersSeenBy(operator: Account) {
    const seen = this.world.the(Places).storeIdsFor(operator);
    return this.orders.filter(({ storeId }) => seen.has(storeId));
  }

  add(storeId: number, washer: NewWasher): BoundWasher {
    const virtualId = String(isBox(washer) ? this.nextBoxId() : this.nextId());
    const bound: BoundWasher = {
      virtualId,
      category: 'washer',
      deviceNo: String(this.listOf(washer).filter(other => other.storeId === storeId).length + 1),
      qrCode: `66204${virtualId.slice(-5)}`,
      sn: WASHER_TYPES[washer.deviceTypeId].sn + virtualId.slice(-6),
      storeId,
      status: 'idle',
      since: this.world.now(),
      macAddress: `C8F0${virtualId}`,
      boundAt: this.world.now(),
      runTimes: 0,
      remainTime: 60,
      ...washer,
    };
    this.listOf(bound).push(bound);
    return bound;
  }

  remove(washer: BoundWasher) {
    removeRow(this.listOf(washer), washer);
    for (const order of this.ordersOf(washer))
      if (order.deviceId === washer.virtualId) order.deviceIsRemoved = true;
  }

  /** The latest order of a washer, ended or not. */
  latestOrder(washer: BoundWasher) {
    return this.ordersOf(washer).findLast(order => order.deviceId === washer.virtualId);
  }

  ordersOf(washer: BoundWasher) {
    return isBox(washer) ? this.boxOrders : this.orders;
  }

  private listOf(washer?: Partial<BoundWasher>) {
    return isBox(washer) ? this.boxes : this.all;
  }

  /** The order that a washer is working on, or that a fault interrupted. */
  currentOrder(washer: BoundWasher) {
    const order = this.latestOrder(washer);
    const over = order && order.status >= OrderStatus.ended && order.status < OrderStatus.fault;
    return over ? undefined : order;
  }

  setStatus(washer: BoundWasher, status: DeviceStatus) {
    Object.assign(washer, { status, since: this.world.now(), endsAt: undefined, errorCode: undefined });
  }

  /** A customer has paid for a program, and it begins. */
  begin(washer: BoundWasher, program: Program, mobile: string) {
    const order = this.addOrder(washer, program, mobile);
    washer.runTimes++;
    this.work(washer, program.minutes);
    return order;
  }

  /** Lets a washer work for so long; then its order ends, if it has one, and it is idle again. */
  work(washer: BoundWasher, minutes: number) {
    this.setStatus(washer, 'work');
    const endsAt = this.world.now() + minutes * 60_000;
    washer.endsAt = endsAt;
    this.world.later(minutes * 60_000, () => {
      if (washer.endsAt === endsAt) this.stop(washer, Ended.byItself);
    });
  }

  /** Ends the washer's order, if it has one, and sets the washer idle. */
  stop(washer: BoundWasher, finishType: number) {
    const order = this.currentOrder(washer);
    if (order) this.end(order, finishType);
    this.setStatus(washer, 'idle');
  }

  /** Does what a command says, whichever way it came. */
  obey(washer: BoundWasher, command: WasherCommand) {
    switch (command) {
      case 'switchOff':
      case 'setIdle':
        return this.stop(washer, Ended.byOperator);
      case 'selfClean':
        return this.work(washer, 15);
      case 'highTempSelfClean':
        washer.runTimes = 0;
        washer.remainTime--;
        return this.work(washer, 90);
      case 'continueWash': {
        const order = this.currentOrder(washer);
        if (order) order.status = OrderStatus.running;
        return this.work(washer, 20);
      }
      case 'drain':
        washer.isDraining = true;
        return this.world.later(60_000, () => (washer.isDraining = false));
    }
  }

  addOrder(washer: BoundWasher, program: Program, mobile: string, at = this.world.now()) {
    const id = isBox(washer) ? this.nextBoxOrderId() : this.nextOrderId();
    const time = Math.floor(at / 1000);
    const order: KeptWasherOrder = {
      id,
      orderNo: orderNoOf(id, at),
      status: OrderStatus.running,
      mobile,
      createType: id % 5 ? 1 : 2,
      ...this.world.the(Places).placeOf(washer),
      deviceTypeId: washer.deviceTypeId,
      moduleType: washer.moduleType,
      macAddress: washer.macAddress,
      deviceWashModel: program.name,
      boxWorkModel: isBox(washer) ? program.name : undefined,
      ...priced(program, washer, id),
      payTypeName: id % 3 ? '支付宝' : '余额',
      createAt: time,
      isHistoryOrder: false,
      expired: false,
      log: [
        { time, desc: '用户下单并支付' },
        { time: time + 4, desc: `设备启动成功，开始${program.name}` },
      ],
    };
    this.ordersOf(washer).push(order);
    return order;
  }

  end(order: KeptWasherOrder, finishType: number, at = this.world.now()) {
    const time = Math.floor(at / 1000);
    // One by one: `Object.assign` would turn each of thousands of orders into a slow dictionary.
    order.status = OrderStatus.ended;
    order.endTime = time;
    order.deviceEndTime = time;
    order.isHistoryOrder = true;
    order.finishType = finishType;
    order.expired = false;
    order.log.push({ time, desc: finishType === Ended.byOperator ? '商家结束订单' : '程序完成，订单结束' });
  }
}

/** Some customers wash hot, some pay with a coupon or a red packet. */
function priced({ price }: Program, washer: BoundWasher, id: number) {
  const heatPrice = isDrum(washer) && id % 7 === 0 ? 150 : 0;
  const couponPrice = id % 11 ? 0 : 100;
  const redPacketPrice = id % 13 ? 0 : 50;
  const promotionPrice = price + heatPrice;
  const payment = promotionPrice - couponPrice - redPacketPrice;
  return { washPrice: price, heatPrice, promotionPrice, couponPrice, redPacketPrice, payment };
}

const SPIN: Program = { command: 'spin', name: '单脱水', minutes: 12, price: 200 };
const SELF_CLEAN: Program = { command: 'selfClean', name: '筒自洁', minutes: 15, price: 0 };

const PULSATOR_PROGRAMS: Program[] = [
  { command: 'normalWash', name: '普通洗', minutes: 38, price: 350 },
  { command: 'lightWash', name: '小件洗', minutes: 28, price: 250 },
  { command: 'heavyWash', name: '超强洗', minutes: 50, price: 450 },
  SPIN,
  SELF_CLEAN,
];
const DRUM_PROGRAMS: Program[] = [
  { command: 'normalWash', name: '普通洗', minutes: 42, price: 500 },
  { command: 'lightWash', name: '小件洗', minutes: 30, price: 300 },
  { command: 'heavyWash', name: '超强洗', minutes: 58, price: 600 },
  { command: 'bulkWash', name: '大件洗', minutes: 65, price: 800 },
  { command: 'woollenWash', name: '羊毛洗', minutes: 35, price: 600 },
  SPIN,
  SELF_CLEAN,
];
const DRYER_PROGRAMS: Program[] = [
  { command: 'mediumDry', name: '中温烘', minutes: 50, price: 450 },
  { command: 'lowDry', name: '低温烘', minutes: 40, price: 300 },
  { command: 'highDry', name: '高温烘', minutes: 60, price: 600 },
];
const SHOE_PROGRAMS: Program[] = [{ command: 'standardWash', name: '标准洗', minutes: 32, price: 500 }, SPIN];

interface WasherAbility {
  /** How its serial codes begin. */
  sn: string;
  programs: Program[];
  /** The ids under which its programs are priced. */
  workModels: number[];
}

/** What each type of washer can do, by `deviceTypeId`. */
export const WASHER_TYPES: Record<number, WasherAbility> = {
  0: { sn: '138000310', programs: PULSATOR_PROGRAMS, workModels: [] },
  1: { sn: '138012600', programs: PULSATOR_PROGRAMS, workModels: [1, 2, 3, 4] },
  2: { sn: '138034285', programs: DRUM_PROGRAMS, workModels: [5, 6, 7, 8] },
  3: { sn: '138051107', programs: DRYER_PROGRAMS, workModels: [9, 10, 13] },
  4: { sn: '138060912', programs: SHOE_PROGRAMS, workModels: [11, 12] },
  6: { sn: '138051233', programs: DRYER_PROGRAMS, workModels: [16, 17, 18, 19] },
  8: { sn: '138012877', programs: PULSATOR_PROGRAMS, workModels: [21, 22, 23, 24, 25, 26, 27, 28, 29] },
  9: { sn: '138037948', programs: DRUM_PROGRAMS, workModels: [31, 32, 33, 34, 35, 36, 37, 38, 39] },
  10: { sn: '138051490', programs: DRYER_PROGRAMS, workModels: [41, 42, 43, 44, 45, 46] },
};
