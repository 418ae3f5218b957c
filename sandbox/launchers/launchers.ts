import type { DeviceStatus } from '../../src/app/api/device-kind.records';
import type { ActivateBottleRequest, LauncherOrder, LiquidBottle } from '../../src/app/api/launcher.records';
import type { Fen, Milliseconds, Seconds } from '../../src/app/api/values';
import type { Account } from '../accounts/account';
import type { Call } from '../api';
import type { KeptOrder } from '../devices/order-lists';
import { oneOf, removeRow } from '../rows';
import { Places } from '../stores/places';
import { type BoundWasher, type KeptWasherOrder, OrderStatus, Washers } from '../washers/washers';
import { idsFrom, type World } from '../world';
import { seedLaunchers } from './seeds';

export type LiquidCategory = ActivateBottleRequest['category'];

/** One of a launcher's two liquids. */
export interface Liquid {
  bottle: LiquidBottle;
  /** Doses left in it. */
  doses: number;
  /** The sensor gives no reading until the level is checked again. */
  unread?: boolean;
}

/** A launcher beside a washer, whose number it bears. */
export interface BoundLauncher extends Record<LiquidCategory, Liquid> {
  virtualId: string;
  category: 'washing_partner';
  washer: BoundWasher;
  readonly deviceNo: string;
  qrCode: string;
  /** Where it is counted: the washer may be another merchant's. */
  storeId: number;
  status: DeviceStatus;
  /** When the present status began. */
  since: Milliseconds;
  moduleType: 7;
  boundAt: Milliseconds;
  offlineSince?: Milliseconds;
}

export type NewLauncher = Pick<BoundLauncher, 'washer' | 'storeId'> &
  Partial<Omit<BoundLauncher, 'deviceNo'>>;

/** An order with what the platform knows besides its detail. Its number is the launcher's own. */
export interface KeptLauncherOrder extends KeptOrder {
  washing: KeptWasherOrder;
  doses: Pick<
    LauncherOrder,
    | 'detergentAmount'
    | 'disinfectantAmount'
    | 'selfCleanDisinfectantAmount'
    | 'detergentPrice'
    | 'disinfectantPrice'
    | 'selfCleanDisinfectantPrice'
  >;
  couponAmount: Fen;
  createAt: Seconds;
  payFlag: 1 | 2;
  refundName?: string;
  isCouponBack?: boolean;
  shareRatio: 0 | 1;
  errCode?: string;
}

/** Below so many doses the platform warns. */
const FEW_DOSES = 15;
const FULL_BOTTLE = 110;
/** Customers can take liquid from such a bottle. */
const USABLE: LiquidBottle['status'][] = ['active', 'expected_overuse'];

export const LIQUIDS: LiquidCategory[] = ['laundryDetergent', 'disinfectant'];

/** What the platform says of a level: 1 enough, 2 little, 3 none, 4 no reading. */
export function levelOf({ doses, unread }: Liquid) {
  if (unread) return 4;
  return doses === 0 ? 3 : doses < FEW_DOSES ? 2 : 1;
}

/**
 * Every launcher with its orders. Both follow the washers: whoever washes beside a launcher may add liquid, and a washer
 * that is removed takes its launcher along.
 */
export class Launchers {
  private readonly nextId = idsFrom(66010001);
  private readonly nextOrderId = idsFrom(500_000_001);
  private readonly bound: BoundLauncher[] = [];
  /** Oldest first. */
  private readonly kept: KeptLauncherOrder[] = [];
  private readonly washers: Washers;
  /** So many orders of washers are known here. */
  private seen = 0;
  /** Orders of washers that may still change. */
  private open: KeptLauncherOrder[] = [];

  constructor(private readonly world: World) {
    this.washers = world.the(Washers);
    seedLaunchers(this, world);
  }

  get all(): readonly BoundLauncher[] {
    this.follow();
    return this.bound;
  }

  get orders(): readonly KeptLauncherOrder[] {
    this.follow();
    return this.kept;
  }

  seenBy(operator: Account) {
    const places = this.world.the(Places);
    return this.all.filter(({ storeId }) => places.sees(operator, storeId));
  }

  /** The launcher that a request names, when its sender may see it. */
  named(virtualId: unknown, { operator }: Pick<Call, 'operator'>) {
    return oneOf(this.seenBy(operator), 'virtualId', virtualId, '设备');
  }

  beside(washer: BoundWasher) {
    return this.all.find(launcher => launcher.washer === washer);
  }

  add({ washer, ...launcher }: NewLauncher): BoundLauncher {
    const virtualId = String(this.nextId());
    const bound: BoundLauncher = {
      virtualId,
      category: 'washing_partner',
      washer,
      get deviceNo() {
        return washer.deviceNo;
      },
      qrCode: `TF${virtualId}`,
      status: 'idle',
      since: this.world.now(),
      moduleType: 7,
      boundAt: this.world.now(),
      laundryDetergent: { bottle: { status: 'inactive' }, doses: 0 },
      disinfectant: { bottle: { status: 'inactive' }, doses: 0 },
      ...launcher,
    };
    this.bound.push(bound);
    return bound;
  }

  remove(launcher: BoundLauncher) {
    removeRow(this.bound, launcher);
    for (const order of this.kept) if (order.deviceId === launcher.virtualId) order.deviceIsRemoved = true;
  }

  setStatus(launcher: BoundLauncher, status: DeviceStatus, since = this.world.now()) {
    Object.assign(launcher, { status, since });
  }

  /** The order that a launcher works for. */
  currentOrder({ virtualId }: BoundLauncher) {
    this.follow();
    return this.open.findLast(({ deviceId }) => deviceId === virtualId);
  }

  /** Puts a full bottle in. */
  activate(launcher: BoundLauncher, category: LiquidCategory, qrcode: string, activatedUserName: string) {
    const activatedTime = this.world.now();
    launcher[category] = {
      bottle: { status: 'active', qrcode, activatedTime, activatedUserName, overLimitCapacity: 3300 },
      doses: FULL_BOTTLE,
    };
  }

  private follow() {
    for (const launcher of [...this.bound])
      if (!this.washers.all.includes(launcher.washer)) this.remove(launcher);

    for (const order of this.washers.orders.slice(this.seen)) this.serve(order);
    this.seen = this.washers.orders.length;

    for (const order of this.open) order.status = order.washing.status;
    const over = this.open.filter(({ washing }) => washing.isHistoryOrder);
    if (!over.length) return;
    this.open = this.open.filter(order => !over.includes(order));
    for (const { deviceId, washing } of over) {
      const launcher = this.bound.find(({ virtualId }) => virtualId === deviceId);
      if (launcher?.status === 'work') this.setStatus(launcher, 'idle', (washing.endTime ?? 0) * 1000);
    }
  }

  /** Two of three customers add detergent, one of them disinfectant as well. */
  private serve(washing: KeptWasherOrder) {
    const launcher = this.bound.find(({ washer }) => washer.virtualId === washing.deviceId);
    const isPast = washing.isHistoryOrder;
    const liquids = [1, 2, 0][washing.id % 3];
    if (!launcher || washing.status === OrderStatus.unpaid || !liquids) return;
    if (washing.createAt * 1000 < launcher.boundAt) return;
    // What stands in the launcher now says nothing about the past.
    const has = (category: LiquidCategory) =>
      isPast || (USABLE.includes(launcher[category].bottle.status) && launcher[category].doses > 0);
    const wanted = LIQUIDS.slice(0, liquids).filter(has);
    if (!wanted.length || (!isPast && !['idle', 'work'].includes(launcher.status))) return;

    this.kept.push(this.orderOf(launcher, washing, wanted));
    if (isPast) return;
    this.open.push(this.kept.at(-1)!);
    this.setStatus(launcher, 'work', washing.createAt * 1000);
    for (const category of wanted) this.take(launcher[category]);
  }

  private take(liquid: Liquid) {
    liquid.doses--;
    if (!liquid.doses) liquid.bottle.status = 'disabled';
  }

  private orderOf(
    launcher: BoundLauncher,
    washing: KeptWasherOrder,
    wanted: LiquidCategory[],
  ): KeptLauncherOrder {
    const id = this.nextOrderId();
    const [detergent, disinfectant] = LIQUIDS.map(category => Number(wanted.includes(category)));
    const price = detergent * 99 + disinfectant * 60;
    const couponAmount = id % 11 ? 0 : detergent * 50;
    return {
      id,
      orderNo: `TF${washing.orderNo}`,
      washing,
      ...this.world.the(Places).placeOf(launcher),
      mobile: washing.mobile,
      status: washing.status,
      doses: {
        detergentAmount: detergent * 30,
        detergentPrice: detergent * 99,
        disinfectantAmount: disinfectant * 20,
        disinfectantPrice: disinfectant * 60,
        selfCleanDisinfectantAmount: 0,
        selfCleanDisinfectantPrice: 0,
      },
      couponAmount,
      payment: price - couponAmount,
      createAt: washing.createAt,
      payFlag: 1,
      shareRatio: id % 17 ? 0 : 1,
      errCode: id % 23 ? undefined : `E0${(id % 4) + 1}`,
    };
  }
}
