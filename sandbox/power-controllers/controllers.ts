import type { ControlBoxOrder } from '../../src/app/api/control-box.records';
import type { DeviceStatus, OrderLogEntry } from '../../src/app/api/device-kind.records';
import { ModuleType } from '../../src/app/api/device.constants';
import type { Fen, Flag, Id, Milliseconds } from '../../src/app/api/values';
import type { Call } from '../api';
import type { Device } from '../devices/devices';
import type { KeptOrder } from '../devices/order-lists';
import { orderNoOf } from '../devices/order-no';
import { Prices } from '../prices/prices';
import { refuse } from '../refuse';
import { oneOf, removeRow, sameId } from '../rows';
import { Places } from '../stores/places';
import { Customers, type Payment } from '../tickets/customers';
import { idsFrom, type World } from '../world';
import { seedControllers } from './seeds';

const MINUTE = 60_000;
/** A port that nobody has used for so long is worth a look. */
const LONG_UNUSED = 7 * 24 * 60 * MINUTE;

export const ControllerOrderStatus = { running: 40, ended: 50, unpaid: 51, notStarted: 52 } as const;
export const Ended = { byItself: 1, byCustomer: 2, byOperator: 3 } as const;

/** A controller in its box. */
export interface BoxedController {
  virtualId: string;
  macAddress: string;
  /** The code on its side. */
  sn: string;
  moduleType: number;
  /** 0 first generation; 1 takes cards. */
  subType: number;
  /** The code for customers on its front; those with Bluetooth get it from a sticker. */
  qrCode?: string;
}

/** An order with what the platform knows besides its detail. */
export interface KeptControllerOrder
  extends KeptOrder, Omit<ControlBoxOrder, keyof KeptOrder | 'userMobile' | 'deviceTypeId'> {
  deviceTypeId: number;
  deviceIsRemoved?: boolean;
  /** When the time that was paid for is over. */
  endsAt: Milliseconds;
  /** Seriously overdue: it does not end by itself. */
  expired: boolean;
  log: OrderLogEntry[];
}

/** One of the two sockets of a controller. Each serves a customer of its own. */
export class BoundPort {
  /** Set while customers may not use it. */
  disabledAt?: Milliseconds;
  remarks?: string;
  /** The order that it works for. */
  order?: KeptControllerOrder;

  constructor(
    readonly subDeviceId: string,
    public startedAt: Milliseconds,
    private readonly world: World,
  ) {}

  get status(): DeviceStatus {
    if (this.disabledAt) return 'disable';
    if (this.order) return 'work';
    return this.world.now() - this.startedAt > LONG_UNUSED ? 'longNoUse' : 'idle';
  }

  /** When it last started, or was disabled. */
  get since() {
    return this.disabledAt ?? this.startedAt;
  }
}

/** A power controller in a store. */
export class BoundController implements Device {
  readonly category = 'power_controller';
  /** Set while the platform cannot reach it. */
  offlineSince?: Milliseconds;
  /** What it told the platform over Bluetooth. */
  readonly synchronised: string[] = [];

  constructor(
    readonly box: BoxedController,
    readonly storeId: number,
    public deviceNo: string,
    public qrCode: string,
    readonly deviceTypeId: number,
    readonly boundAt: Milliseconds,
    readonly left: BoundPort,
    readonly right: BoundPort,
  ) {}

  get virtualId() {
    return this.box.virtualId;
  }
  get sn() {
    return this.box.sn;
  }
  get macAddress() {
    return this.box.macAddress;
  }
  get moduleType() {
    return this.box.moduleType;
  }
  get is4G() {
    return this.moduleType === ModuleType.TYPE_4G;
  }
  get ports() {
    return [this.left, this.right];
  }

  /** The tab that it stands under: the port that needs an eye decides. */
  get status(): DeviceStatus {
    const statuses = this.ports.map(({ status }) => status);
    return (['disable', 'longNoUse'] as const).find(status => statuses.includes(status)) ?? 'normal';
  }
  get since() {
    return Math.min(...this.ports.map(({ since }) => since));
  }
}

/** What a new controller is told besides its store. */
interface Setup {
  no?: string;
  qrCode?: string;
  deviceTypeId: number;
  subOpenStatus?: Flag[];
  boundAt?: Milliseconds;
}

/** Whether this is a code for customers, as it stands on power controllers. */
export const isControllerCode = (code: string) => /^550\d{5}$/.test(code);

/** Every power controller with its orders; what the orders brought is their income. */
export class Controllers {
  private readonly nextId = idsFrom(60020001);
  private readonly nextOrderId = idsFrom(600_000_001);
  /** What customers' tickets paid for an order, by its id. */
  private readonly payments = new Map<number, Payment>();

  readonly all: BoundController[] = [];
  /** Oldest first. */
  readonly orders: KeptControllerOrder[] = [];

  readonly boxed: BoxedController[] = [
    boxed('60010001', ModuleType.TYPE_BLE_CYPRESS),
    boxed('60010002', ModuleType.TYPE_BLE_CYPRESS),
    { ...boxed('60010003', ModuleType.TYPE_4G), qrCode: '55010003' },
    { ...boxed('60010004', ModuleType.TYPE_4G), qrCode: '55010004' },
  ];
  /** Codes for customers that stand on no controller yet. */
  readonly stickers = ['55099001', '55099002'];

  constructor(private readonly world: World) {
    seedControllers(this, world);
  }

  /** The controller that a request names, when its sender may see it. */
  named(key: 'virtualId' | 'macAddress', id: unknown, { sees }: Pick<Call, 'sees'>) {
    return oneOf(
      this.all.filter(({ storeId }) => sees(storeId)),
      key,
      id,
      '设备',
    );
  }

  /** The port with this id, and its controller. */
  port(id: unknown, { sees }: Pick<Call, 'sees'>) {
    const controller = this.all.find(
      ({ storeId, ports }) => sees(storeId) && ports.some(({ subDeviceId }) => sameId(subDeviceId, id)),
    );
    if (!controller) return refuse('设备不存在', 1404);
    return { controller, port: oneOf(controller.ports, 'subDeviceId', id, '端口') };
  }

  /** The new controller with this code or address, when it can still be bound. */
  unbound(key: 'sn' | 'macAddress' | 'qrCode', value: unknown) {
    if (this.all.some(controller => controller[key] === value)) refuse('该设备已被绑定');
    return this.boxed.find(controller => controller[key] === value) ?? refuse('设备不存在，请重新扫码', 1404);
  }

  checkCustomerCode(code: string) {
    if (!isControllerCode(code)) refuse('二维码无效，请扫描盒子正面的二维码');
    if (this.all.some(({ qrCode }) => qrCode === code)) refuse('该二维码已绑定其他设备');
  }

  /** Refuses a number that another controller of the store has. */
  checkNo(storeId: Id, no: string, self?: BoundController) {
    const others = this.all.filter(row => row !== self && sameId(row.storeId, storeId));
    if (others.some(({ deviceNo }) => deviceNo === no)) refuse('该营业点已有相同编号的设备');
  }

  bind(box: BoxedController, storeId: Id, setup: Setup) {
    removeRow(this.boxed, box);
    return this.add(Number(storeId), box, setup);
  }

  add(storeId: number, box: Pick<BoxedController, 'moduleType' | 'subType'>, setup: Setup) {
    const virtualId = String(this.nextId());
    const { no, qrCode, deviceTypeId, subOpenStatus = [1, 1], boundAt = this.world.now() } = setup;
    const full = { ...boxed(virtualId, box.moduleType), virtualId, ...box };
    const [left, right] = [1, 2].map(
      index => new BoundPort(`${full.virtualId}${index}`, boundAt, this.world),
    );
    for (const [index, port] of [left, right].entries()) {
      if (!subOpenStatus[index]) port.disabledAt = boundAt;
    }
    const bound = new BoundController(
      full,
      storeId,
      no ?? String(this.all.filter(other => other.storeId === storeId).length + 1),
      qrCode ?? `550${virtualId.slice(-5)}`,
      deviceTypeId,
      boundAt,
      left,
      right,
    );
    this.all.push(bound);
    return bound;
  }

  /** Takes a controller away from its store and puts it back into its box. */
  take(controller: BoundController) {
    removeRow(this.all, controller);
    this.boxed.push(controller.box);
    for (const order of this.orders) {
      if (order.deviceId === controller.virtualId) order.deviceIsRemoved = true;
    }
  }

  disable(port: BoundPort, disuse: boolean, remarks?: string) {
    port.disabledAt = disuse ? this.world.now() : undefined;
    port.remarks = disuse ? remarks : undefined;
  }

  /** A customer has paid for a program, and the port has power. */
  begin(controller: BoundController, port: BoundPort, mobile: string, at = this.world.now()) {
    const order = this.addOrder(controller, mobile, at);
    this.charge(order);
    Object.assign(port, { order, startedAt: at });
    // One without a network tells nobody that the time is over.
    if (controller.is4G) {
      this.world.later(Math.max(0, order.endsAt - this.world.now()), () => {
        if (port.order === order && !order.expired) this.end(port, Ended.byItself);
      });
    }
    return order;
  }

  /** Ends the order that a port works for, if there is one. */
  end(port: BoundPort, finishType: number, at = this.world.now()) {
    if (port.order) this.finish(port.order, finishType, at);
    port.order = undefined;
  }

  finish(order: KeptControllerOrder, finishType: number, at: Milliseconds) {
    const finishTime = Math.floor(at / 1000);
    Object.assign(order, { status: ControllerOrderStatus.ended, finishTime, finishType, expired: false });
    const desc = finishType === Ended.byOperator ? '商家结束订单' : '使用时间已到，端口断电';
    order.log.push({ time: finishTime, desc });
  }

  /** Tickets pay for an order, when the customer has chosen so. */
  charge({
    id,
    byTicket,
    payment: amount,
    mobile,
    serviceSubjectId,
    orderNo,
    createAt,
  }: KeptControllerOrder) {
    if (!byTicket || !amount) return;
    const order = { mobile, serviceSubjectId, orderNo, amount, product: 5, at: createAt * 1000 };
    this.payments.set(id, this.world.the(Customers).pay(order));
  }

  /** The customer has got the money back, or the tickets. */
  refund(order: KeptControllerOrder) {
    const payment = this.payments.get(order.id);
    if (payment) this.world.the(Customers).payBack(payment);
    order.isCashBack = true;
  }

  /** The controller answers over Bluetooth how one of its ports is. */
  hear(controller: BoundController, question: string, index: number) {
    controller.synchronised.push(`${question} ${index}`);
    const port = controller.ports[index - 1];
    if (port.order && port.order.endsAt <= this.world.now()) {
      this.end(port, Ended.byItself, port.order.endsAt);
    }
  }

  addOrder(controller: BoundController, mobile: string, at: Milliseconds): KeptControllerOrder {
    const id = this.nextOrderId();
    const time = Math.floor(at / 1000);
    const { program, minutes, price } = this.programOf(controller, id);
    const byCard = controller.box.subType === 1 && id % 4 === 0;
    const byTicket = !byCard && id % 3 === 0;
    const couponAmount = !byCard && id % 9 === 0 ? Math.min(price, 20) : 0;
    const order: KeptControllerOrder = {
      id,
      orderNo: orderNoOf(id, at),
      status: ControllerOrderStatus.running,
      mobile,
      createType: byCard ? 2 : 1,
      ...this.world.the(Places).placeOf(controller),
      deviceTypeId: controller.deviceTypeId,
      program,
      price,
      promotionPrice: price,
      couponAmount,
      payment: price - couponAmount,
      payTypeName: byCard ? '校园卡' : byTicket ? '余额' : '支付宝',
      byTicket,
      // What a card has paid, only its issuer gives back.
      payFlag: byCard ? 3 : 1,
      createAt: time,
      startTime: time,
      endsAt: at + minutes * MINUTE,
      expired: false,
      log: [
        { time, desc: byCard ? '用户刷卡支付' : '用户下单并支付' },
        { time: time + 2, desc: `端口通电，开始${program}` },
      ],
    };
    this.orders.push(order);
    return order;
  }

  /** What the store asks for the appliance. One that nobody has priced costs a yuan for half an hour. */
  private programOf(
    { storeId, deviceTypeId }: BoundController,
    id: number,
  ): { program: string; minutes: number; price: Fen } {
    const items = this.world.the(Prices).at({ kind: 'power_controller', storeId, typeId: deviceTypeId });
    const item = items[id % Math.max(1, items.length)];
    if (!item) return { program: '标准', minutes: 30, price: 100 };
    return {
      program: item.workModel,
      minutes: Number(item.time),
      price: Math.round(Number(item.price) * 100),
    };
  }
}

function boxed(number: string, moduleType: number): BoxedController {
  return {
    virtualId: `5f0c1d7a9b3e42688a1d0c9e${number}`,
    macAddress: `C8F0${number}`,
    sn: `1380700${number}`,
    moduleType,
    subType: 2,
  };
}
