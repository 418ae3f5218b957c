/*
 * Keeps the promotions in memory and puts their prices in force for as long as they run. Adding
 * one schedules its start and its end on the clock of the world; publishing hands its programs to
 * Prices, and ending takes them out again by the promotion's id. Status and sold orders are not
 * stored but derived on each call from the dates, `voided` and the orders of the devices. The
 * constructor adds the first promotions by the same way as requests do.
 */
import dayjs from 'dayjs';
import type { Promotion, PromotionProgram } from '../../src/app/api/marketing.records';
import type { PriceItems } from '../../src/app/api/price.records';
import type { Fen, Id, Milliseconds } from '../../src/app/api/values';
import { washerProgramNames } from '../../src/app/api/washer.constants';
import { Accounts } from '../accounts/accounts';
import type { Account } from '../accounts/account';
import { Launchers } from '../launchers/launchers';
import { Controllers } from '../power-controllers/controllers';
import { Prices } from '../prices/prices';
import { sameId } from '../rows';
import { Places } from '../stores/places';
import { Washers } from '../washers/washers';
import { idsFrom, type World } from '../world';
import { Activities, Status } from './activities';

/** The kinds of devices with promotions, by the category that requests give them. */
export const PROMOTED = { 1: 'washer', 2: 'power_controller', 7: 'washingPartner' } as const;
/**
 * The literal keys 1, 2 and 7, so a category can index PROMOTED directly.
 */
export type PromotedCategory = keyof typeof PROMOTED;

export interface PromotionPlan extends Promotion {
  category: PromotedCategory;
  deviceTypeId: Id;
  /**
   * Must be numbers, as they are compared strictly with the storeId of stores, devices and orders.
   */
  storeIds: number[];
  programs: PromotionProgram[];
}

export interface KeptPromotion extends PromotionPlan {
  id: number;
  creator: Account;
  createdAt: Milliseconds;
  /**
   * Absent until the promotion is ended early; running out does not set it.
   */
  voided?: { by: Account; at: Milliseconds };
}

/**
 * One shape for the orders of all three kinds. `at` is in milliseconds, while the orders
 * themselves carry seconds.
 */
interface Sold {
  at: Milliseconds;
  amount: Fen;
  detergent: Fen;
  disinfectant: Fen;
}

/** Cheaper hours. While one runs, it stands among the prices of its stores. */
export class Promotions {
  private readonly nextId = idsFrom(9001);
  readonly all: KeptPromotion[] = [];

  constructor(private readonly world: World) {
    // The fields above are initialised before this body runs, so `nextId` and `all` are ready for
    // the seeds.
    this.seed();
  }

  /**
   * Stores without validating; the endpoint checks the plan beforehand. `createdAt` can be set
   * back, which matters to `sold`, where orders before it do not count.
   */
  add(plan: PromotionPlan, creator: Account, createdAt = this.world.now()): KeptPromotion {
    const promotion = { ...plan, id: this.nextId(), creator, createdAt };
    this.all.push(promotion);
    const [start, end] = boundsOf(promotion);
    const now = this.world.now();
    // A promotion that is already over is kept for lists and statistics but touches no price and
    // sets no timer.
    if (end <= now) return promotion;
    if (start <= now) this.publish(promotion);
    else this.world.later(start - now, () => this.publish(promotion));
    // This timer stays even if the promotion is ended by hand, so endPromotion can be called twice
    // with the same id.
    this.world.later(end - now, () => this.world.the(Prices).endPromotion(promotion.id));
    return promotion;
  }

  /**
   * Does not look at the status; the endpoint refuses finished and voided promotions first. For
   * one that has not begun, the start timer still fires, and the check in `publish` stops it
   * because `voided` is set.
   */
  end(promotion: KeptPromotion, by: Account) {
    promotion.voided = { by, at: this.world.now() };
    this.world.the(Prices).endPromotion(promotion.id);
  }

  statusOf(promotion: KeptPromotion) {
    return this.world.the(Activities).statusAt(...boundsOf(promotion), promotion.voided);
  }

  /** What the devices of some stores can do, at today's prices. */
  programsOf(category: PromotedCategory, storeIds: number[], typeId: Id): PromotionProgram[] {
    const kind = PROMOTED[category];
    const offers = storeIds.map(storeId => this.world.the(Prices).at({ kind, storeId, typeId }));
    // The first store, in the order given, that has any prices speaks for all of them. If the
    // first of three has none, the second decides; if none has, the result is empty.
    const items: PriceItems[typeof kind][] = offers.find(({ length }) => length) ?? [];
    // Number lets both 1 and '1' count as open.
    return items
      .filter(({ isOpen }) => Number(isOpen) === 1)
      .map(item => ({
        ...item,
        workModel: String(item.workModel),
        ...(category === 1 && { workModelName: washerProgramNames[item.workModel] }),
      })) as PromotionProgram[];
  }

  deviceCount(category: PromotedCategory, storeIds: number[], typeId: Id) {
    const here = ({ storeId }: { storeId: number }) => storeIds.includes(storeId);
    // Launchers are counted by store alone; `typeId` plays no part for them.
    if (category === 7) return this.world.the(Launchers).all.filter(here).length;
    const devices = category === 1 ? this.world.the(Washers).all : this.world.the(Controllers).all;
    return devices.filter(device => here(device) && sameId(device.deviceTypeId, typeId)).length;
  }

  /** The orders that were cheaper for it. */
  sold(promotion: KeptPromotion): Sold[] {
    const { category, storeIds, deviceTypeId, voided, createdAt } = promotion;
    const [begin, end] = boundsOf(promotion);
    // A promotion made at noon of its first day counts orders from noon, not from midnight.
    const start = Math.max(begin, createdAt);
    const holds = (at: Milliseconds) => {
      // Both ends are included. Voiding moves the end forward, and Infinity leaves it alone when
      // there was none.
      if (at < start || at > Math.min(end, voided?.at ?? Infinity)) return false;
      if (!promotion.isPeriodOpen) return true;
      // Times compare as text because HH:mm has leading zeros. Seconds are dropped, so with a
      // limit of '16:30' an order at 16:30:59 still counts. Days are digits in one string, Sunday
      // being 0: '135' means Monday, Wednesday and Friday.
      const time = dayjs(at).format('HH:mm');
      return (
        promotion.promotionDays.includes(String(dayjs(at).day())) &&
        time >= promotion.promotionPeriodFrom &&
        time <= promotion.promotionPeriodTo
      );
    };
    // Orders keep `createAt` in seconds, hence the factor before comparing with millisecond
    // bounds.
    const here = (order: { storeId: number; createAt: number }) =>
      storeIds.includes(order.storeId) && holds(order.createAt * 1000);
    // Only launcher orders can carry detergent and disinfectant prices; a dose without one counts
    // as 0.
    if (category === 7) {
      return this.world
        .the(Launchers)
        .orders.filter(here)
        .map(({ createAt, payment, doses }) => ({
          at: createAt * 1000,
          amount: payment,
          detergent: doses.detergentPrice ?? 0,
          disinfectant: doses.disinfectantPrice ?? 0,
        }));
    }
    const orders = category === 1 ? this.world.the(Washers).orders : this.world.the(Controllers).orders;
    return orders
      .filter(order => here(order) && sameId(order.deviceTypeId, deviceTypeId))
      .map(({ createAt, payment }) => ({
        at: createAt * 1000,
        amount: payment,
        detergent: 0,
        disinfectant: 0,
      }));
  }

  private publish(promotion: KeptPromotion) {
    // Guards the delayed call: between `add` and the start the promotion may have been voided.
    if (this.statusOf(promotion) !== Status.running) return;
    const { id, category, name, storeIds, deviceTypeId, programs } = promotion;
    const { promotionStartTime, promotionEndTime } = promotion;
    const places = this.world.the(Places);
    const stores = places.stores.filter(({ storeId }) => storeIds.includes(storeId));
    // Prices takes one service subject at a time, so the stores are grouped: two under one subject
    // make a single call with both ids. All calls share the promotion's id, by which one
    // endPromotion later withdraws them.
    for (const serviceSubjectId of new Set(stores.map(store => store.serviceSubjectId))) {
      this.world.the(Prices).promote({
        kind: PROMOTED[category],
        serviceSubjectId,
        typeId: category === 7 ? undefined : deviceTypeId,
        storeIds: stores
          .filter(store => store.serviceSubjectId === serviceSubjectId)
          .map(({ storeId }) => storeId),
        priceInfo: programs as never,
        ...(category === 7 && { displayConfig: 1 as const }),
        activityInfo: {
          id,
          category,
          name,
          promotionStartTime: `${promotionStartTime} 00:00:00`,
          promotionEndTime: `${promotionEndTime} 23:59:59`,
        },
      });
    }
  }

  /** From the beginning of this month to the end of the next, one for each kind; and some that are over, or to come. */
  private seed() {
    const now = dayjs(this.world.now());
    const accounts = this.world.the(Accounts);
    const owner = accounts.withMobile('13800000001');
    const helper = accounts.withMobile('13800000002');
    const day = (time: dayjs.Dayjs) => time.format('YYYY-MM-DD');
    // Programs are read from the stores the promotion will really have, so `more.storeIds` is
    // consulted before `more` is spread over the rest. The promotion price is half, rounded to two
    // decimals: 3.5 gives 175, then 1.75. Washers get only their first three programs.
    const plan = (
      category: PromotedCategory,
      deviceTypeId: Id,
      [from, to]: [dayjs.Dayjs, dayjs.Dayjs],
      more: Partial<PromotionPlan> = {},
    ): PromotionPlan => ({
      name: '闲时促销',
      category,
      deviceTypeId,
      storeIds: [1001, 1002],
      promotionStartTime: day(from),
      promotionEndTime: day(to),
      isPeriodOpen: 0,
      promotionPeriodFrom: '',
      promotionPeriodTo: '',
      promotionDays: '',
      remark: '',
      programs: this.programsOf(category, more.storeIds ?? [1001, 1002], deviceTypeId)
        .slice(0, category === 1 ? 3 : undefined)
        .map(program => ({
          ...program,
          promotionPrice: Math.round(Number(program.price) * 50) / 100,
          isPromotionOpen: 1,
        })),
      ...more,
    });
    const thisTime: [dayjs.Dayjs, dayjs.Dayjs] = [now.startOf('month'), now.add(1, 'month').endOf('month')];
    // Made three days before the month begins, so that sales count from the first moment of the
    // month.
    const before = thisTime[0].subtract(3, 'day').valueOf();
    this.add(plan(1, 9, thisTime), owner, before);
    this.add(plan(2, 1, thisTime), owner, before);
    this.add(plan(7, 1, thisTime), owner, before);

    const night = {
      isPeriodOpen: 1,
      promotionPeriodFrom: '08:00',
      promotionPeriodTo: '16:30',
      promotionDays: '135',
      remark: '上课时间更便宜',
    } as const;
    this.add(
      plan(1, 1, [now.subtract(20, 'day'), now.add(8, 'day')], { ...night, storeIds: [1003] }),
      helper,
      before,
    );
    // Begins in four days and has no creation time given, so it counts as made now and is
    // published by timer.
    this.add(plan(1, 4, [now.add(4, 'day'), now.add(34, 'day')], { storeIds: [1005] }), owner);
    this.add(plan(1, 9, [now.subtract(50, 'day'), now.subtract(30, 'day')]), owner, before);
    const short = this.add(
      plan(2, 1, [now.subtract(12, 'day'), now.add(9, 'day')], { storeIds: [1004] }),
      owner,
    );
    this.end(short, helper);
    // `end` has to come first, as it creates `voided` with the present moment; only then can that
    // be moved back six days.
    short.voided!.at = now.subtract(6, 'day').valueOf();
  }
}

/** Its first and its last moment. */
function boundsOf({ promotionStartTime, promotionEndTime }: Promotion): [Milliseconds, Milliseconds] {
  // Whole local days: the last one runs to 23:59:59.999, in line with the 23:59:59 shown in
  // answers.
  return [dayjs(promotionStartTime).startOf('day').valueOf(), dayjs(promotionEndTime).endOf('day').valueOf()];
}
