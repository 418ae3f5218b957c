import type { DeviceStatus } from '../../src/app/api/device-kind.records';
import type { Fen, Id, Milliseconds, Seconds } from '../../src/app/api/values';
import type {
  DeviceTimer,
  DrainLogEntry,
  EcoTemperatures,
  FilterCartridge,
  FilterDetail,
  TapCalibration,
  WaterOrder,
} from '../../src/app/api/water.records';
import type { Account } from '../accounts/account';
import type { Call } from '../api';
import type { KeptOrder } from '../devices/order-lists';
import { orderNoOf } from '../devices/order-no';
import { refuse } from '../refuse';
import { oneOf, removeRow, sameId } from '../rows';
import { Places } from '../stores/places';
import { CHANNEL_TICKET, Customers, type Payment, STORE_TICKET } from '../tickets/customers';
import { idsFrom, type World } from '../world';
import { seedWaters } from './seeds';

/** An outlet of a device, with its own code and its own correction of what it measures. */
export interface Tap {
  /** 0 the left one. */
  tapNo: number;
  tapQrCode: string;
  /** 0 hot, 1 warm, 2 domestic hot water. */
  tapMode: number;
  pulse: number;
  /** Percent. */
  outRatio: number;
  /** Millilitres a second. */
  timeRatio: number;
}

/** A place for a filter on a water machine, with the cartridge in it and what was done with that. */
export interface Cartridge extends FilterCartridge {
  /** Latest first. */
  log: NonNullable<FilterDetail['optLogs']>;
}

/** What only the brand's own water machines have. */
export interface Machine {
  /** By position: 0 the machine kind, 1 the taps, 2 the filters, 7 the control mode, 9 the features. */
  configuration: string[];
  cartridges: Cartridge[];
  /** The water in its tank, ℃. */
  waterTemperature: number;
  isEco: boolean;
  /** What it runs with in eco mode, once somebody has set it. */
  eco?: EcoTemperatures;
  /** When each outlet was last calibrated, and by whom. */
  calibrations: TapCalibration[];
}

/** A drinking-water device in a store. */
export interface BoundWater {
  virtualId: string;
  category: 'water';
  deviceNo: string;
  /** The code on the device itself. Customers scan those of its outlets. */
  qrCode: string;
  storeId: number;
  /** What kind of device it is: see `WATER_BRANDS`. */
  brandId: number;
  /** 0 gives drinking water, 1 boils it, 2 serves a pipeline. */
  typeId: 0 | 1 | 2;
  status: DeviceStatus;
  /** When the present status began. */
  since: Milliseconds;
  /** Several are joined by ",". */
  errorCode?: string;
  moduleType: number;
  snModule: string;
  boundAt: Milliseconds;
  /** Set while the platform cannot reach it. */
  offlineSince?: Milliseconds;
  /** How it takes a command to switch on or off; it obeys when absent. */
  whenSwitched?: 'ignores it' | 'goes offline';
  /** Sells by time instead of volume. */
  byTime?: boolean;
  /** ℃. */
  temperature?: number;
  holdingTemperature?: number;
  isFree?: boolean;
  isFreeSupport?: boolean;
  isDraining?: boolean;
  /** No water came though the valve was open. */
  isFlowErr?: boolean;
  /** Life that is left in each filter, in percent. */
  filterElement?: Record<string, number>;
  taps: Tap[];
  /** What opens the settings on its own screen. */
  password: string;
  timers: DeviceTimer[];
  /** Latest first. */
  drainLog: DrainLogEntry[];
  machine?: Machine;
}

/** What a device is when nothing else is known of it. */
export type NewWater = Partial<Omit<BoundWater, 'taps'>> & {
  brandId: number;
  /** Its outlets, from the left; one for hot and one for warm water when absent. */
  taps?: Partial<Tap>[];
};

/** An order with what the platform knows besides its detail. */
export interface KeptWaterOrder extends WaterOrder, KeptOrder {
  status: number;
  createAt: Seconds;
  payment: Fen;
  payPrice: Fen;
  deviceIsRemoved?: boolean;
  expired: boolean;
}

export const WaterOrderStatus = { drawing: 20, done: 50, cancelled: 53, fault: 61, endedEarly: 64 } as const;

/** Models by their number: whole machines, and controls that are built into a machine of another make. */
export const WATER_BRANDS: Record<number, string> = {
  0: '管线机',
  1: '触屏一体机',
  2: '步进式开水器',
  3: '双龙头触屏机',
  4: '商务直饮机',
  5: '即热式管线机',
  6: '校园直饮机',
  7: '外置版水控',
  8: '旧款内置水控',
  9: '内置2.0水控',
  10: '触控屏水控',
  11: '固定码水控',
  12: '节能开水器',
  13: '支付宝刷脸屏',
  14: '内置3.0水控',
  15: '净水机RO-800',
};
export const WATER_TYPES = ['直饮机', '开水器', '管线机'];
export const WATER_MACHINE_BRAND = 15;

/** Fen a litre of each kind of water. */
const PRICES = [30, 20, 5];

/** Every drinking-water device with its orders; what the orders brought is their income. */
export class Waters {
  private readonly nextId = idsFrom(70010001);
  private readonly nextOrderId = idsFrom(300_000_001);

  readonly all: BoundWater[] = [];
  /** Devices that somebody has taken away: their detail still says so. */
  readonly removed: BoundWater[] = [];
  /** Oldest first. */
  readonly orders: KeptWaterOrder[] = [];
  /** What each order took from tickets. */
  private readonly payments = new Map<number, Payment>();

  constructor(private readonly world: World) {
    seedWaters(this, world);
  }

  seenBy(operator: Account) {
    const places = this.world.the(Places);
    return this.all.filter(device => places.sees(operator, device.storeId));
  }

  /** The device that a request names, when its sender may see it. */
  named(virtualId: unknown, { operator }: Pick<Call, 'operator'>) {
    return oneOf(this.seenBy(operator), 'virtualId', virtualId, '设备');
  }

  /** Refuses a number that another device of the store has. */
  checkNo(storeId: Id, deviceNo: string, self?: BoundWater) {
    const others = this.all.filter(device => device !== self && sameId(device.storeId, storeId));
    if (others.some(device => device.deviceNo === deviceNo)) refuse('该营业点已有相同编号的设备');
  }

  ordersSeenBy(operator: Account) {
    const seen = this.world.the(Places).storeIdsFor(operator);
    return this.orders.filter(({ storeId }) => seen.has(storeId));
  }

  add(storeId: number, { taps = [{}, {}], ...device }: NewWater): BoundWater {
    const virtualId = String(this.nextId());
    const bound: BoundWater = {
      virtualId,
      category: 'water',
      deviceNo: String(this.all.filter(other => other.storeId === storeId).length + 1),
      qrCode: `NV${virtualId}`,
      storeId,
      typeId: 0,
      status: 'idle',
      since: this.world.now(),
      moduleType: 7,
      snModule: '88800021',
      boundAt: this.world.now(),
      temperature: 92,
      isFreeSupport: true,
      password: '123456',
      timers: [],
      drainLog: [],
      taps: taps.map((tap, index) => ({
        tapNo: index,
        tapQrCode: `WT${virtualId.slice(-5)}${index}`,
        tapMode: index,
        pulse: 100,
        outRatio: 100,
        timeRatio: 60,
        ...tap,
      })),
      ...device,
    };
    this.all.push(bound);
    return bound;
  }

  remove(device: BoundWater) {
    removeRow(this.all, device);
    this.removed.push(device);
    for (const order of this.orders) if (order.deviceId === device.virtualId) order.deviceIsRemoved = true;
  }

  setStatus(device: BoundWater, status: DeviceStatus) {
    Object.assign(device, { status, since: this.world.now(), errorCode: undefined });
  }

  /** The order that a device is giving water for. */
  currentOrder({ virtualId }: BoundWater) {
    return this.orders.findLast(
      order => order.deviceId === virtualId && order.status < WaterOrderStatus.done,
    );
  }

  /** A customer has opened an outlet. */
  begin(device: BoundWater, mobile: string, at = this.world.now()) {
    const order = this.addOrder(device, { mobile, tapMode: device.taps[0].tapMode, millilitres: 0 }, at);
    Object.assign(order, { status: WaterOrderStatus.drawing, movedAt: undefined });
    Object.assign(device, { status: 'work', since: at });
    return order;
  }

  /** Ends an order by hand. What was drawn can't be measured any more, so it costs nothing. */
  endEarly(order: KeptWaterOrder) {
    Object.assign(order, {
      status: WaterOrderStatus.endedEarly,
      movedAt: Math.floor(this.world.now() / 1000),
      ...{ payPrice: 0, payment: 0, payFlag: 1 },
    });
    const device = this.all.find(({ virtualId }) => virtualId === order.deviceId);
    if (device?.status === 'work') this.setStatus(device, 'idle');
  }

  /** The customer has the money back, or the tickets. */
  refund(order: KeptWaterOrder) {
    const payment = this.payments.get(order.id);
    if (payment) this.world.the(Customers).payBack(payment);
    Object.assign(order, { payFlag: 2, isCashBack: true });
  }

  /** An order that has come to its end, paid for what was drawn. Where nothing was, nothing is paid. */
  addOrder(
    device: BoundWater,
    { mobile, tapMode, millilitres }: { mobile: string; tapMode: number; millilitres: number },
    at = this.world.now(),
  ) {
    const id = this.nextOrderId();
    const [orderType, payMode] = WAYS_TO_PAY[id % WAYS_TO_PAY.length];
    const price = millilitres && Math.max(1, Math.round((millilitres / 1000) * PRICES[tapMode]));
    const redPacketAmount = id % 17 || price < 5 ? 0 : 2;
    const payment = price - redPacketAmount;
    const byTicket = payMode === 4 || payMode === 7;
    const createAt = Math.floor(at / 1000);
    const orderNo = orderNoOf(id, at);
    const place = this.world.the(Places).placeOf(device);
    const { serviceSubjectId } = place;
    const type = payMode === 7 ? CHANNEL_TICKET : STORE_TICKET;
    const paid =
      byTicket && payment
        ? this.world
            .the(Customers)
            .pay({ mobile, serviceSubjectId, type, amount: payment, product: 2, orderNo, at })
        : undefined;
    if (paid) this.payments.set(id, paid);
    const order: KeptWaterOrder = {
      id,
      orderNo,
      status: WaterOrderStatus.done,
      expired: false,
      mobile,
      payMode,
      orderType,
      ...place,
      [(['hotWaterAmount', 'waterAmount', 'domesticHotAmount'] as const)[tapMode]]: millilitres,
      takeWaterMode: id % 19 ? 1 : 2,
      hotUnitPrice: PRICES[0],
      unitPrice: PRICES[1],
      domesticHotPrice: PRICES[2],
      waterPriceUnit: 0,
      ...STEP_PRICES,
      payPrice: price,
      redPacketAmount,
      payment,
      rechargeAmount: -(paid?.cash ?? 0),
      giftAmount: -(paid?.gift ?? 0),
      byTicket,
      payFlag: payment ? 1 : 0,
      createAt,
      movedAt: createAt + 20 + Math.round(millilitres / 50),
    };
    this.orders.push(order);
    return order;
  }
}

/** How customers order, and how they pay for it. */
const WAYS_TO_PAY = [
  [8, 5],
  [5, 4],
  [8, 6],
  [4, 3],
  [7, 0],
  [9, 6],
  [10, 8],
  [5, 7],
];

const STEP_PRICES = {
  stepHotWaterPrice: stepsOf(14, 0.3),
  stepWarmWaterPrice: stepsOf(15, 0.2),
  stepDomesticHotWaterPrice: stepsOf(20, 0.05),
};

function stepsOf(workModel: number, price: number) {
  return JSON.stringify([
    { start: 0, end: 500, price, workModel, waterPriceUnit: 0 },
    { start: 500, end: 9999999, price: price / 2, workModel, waterPriceUnit: 0 },
  ]);
}
