import dayjs from 'dayjs';
import type { ListedActivity, RechargeTier } from '../../src/app/api/marketing.records';
import type { Fen, Id, Milliseconds } from '../../src/app/api/values';
import type { Account } from '../accounts/account';
import { CHANNEL_TICKET, Customers, PayType, type Purchase, STORE_TICKET } from '../tickets/customers';
import { idsFrom, type World } from '../world';
import { seedActivities } from './seeds';

export const Status = { pending: 1, running: 2, voided: 3, finished: 4 } as const;

/** The right that each category takes. */
export const RIGHTS: Record<number, string> = {
  1: 'billGiftAbove',
  2: 'billSubsidy',
  4: 'billGift',
  5: 'marketingPromotion',
  6: 'marketingIssueCoupon',
  7: 'billPeriodicSubsidy',
  8: 'marketingSnapupCoupon',
};

/** A row of an activity list, and what its filters ask about. */
export interface Listing {
  row: ListedActivity;
  serviceSubjectIds: Id[];
  creatorId: number;
  /** When it was handed out, or begins: the newest stands first. */
  at: Milliseconds;
}

/** What an operator plans around shop tickets. */
export interface Plan {
  /** 1 gifts on recharges, 2 on first use, 4 to these mobiles at once, 7 every day or month. */
  category: 1 | 2 | 4 | 7;
  serviceSubjectId: number;
  startTime: Milliseconds;
  endTime: Milliseconds;
  remarks: string;
  /** A gift for each tier or mobile; one alone for new users. */
  content: ({ giftAmount: Fen; mobile?: string } & Partial<RechargeTier>)[];
  /** 1 for tickets of the other channel. */
  receiptType?: number;

  // Every day or month
  mobileList?: string[];
  subsidyWay?: number;
  carryOverWay?: number;
  amount?: Fen;
}

export interface TicketActivity extends Plan {
  id: number;
  creator: Account;
  createdAt: Milliseconds;
  voided?: { by: Account; at: Milliseconds };
  /** What it gave so far; for gifts on recharges see `receipts`. */
  given: Purchase[];
}

/**
 * Activities around shop tickets; what they give is on the tickets of `Customers`. For the other kinds of activity:
 *
 * - `activities.lists.set(8, operator => [...])` puts rows into the list of a category.
 * - `activities.statusAt(startTime, endTime, voided)` is how far something has come by now.
 */
export class Activities {
  private readonly nextId = idsFrom(6001);
  readonly all: TicketActivity[] = [];
  readonly lists = new Map<number, (operator: Account) => Listing[]>();

  constructor(private readonly world: World) {
    seedActivities(this, world);
  }

  statusAt(startTime: Milliseconds, endTime: Milliseconds, voided?: unknown) {
    if (voided) return Status.voided;
    const now = this.world.now();
    if (now < startTime) return Status.pending;
    return now <= endTime ? Status.running : Status.finished;
  }

  statusOf({ category, startTime, endTime, voided }: TicketActivity) {
    return category === 4 ? Status.finished : this.statusAt(startTime, endTime, voided);
  }

  /** Creates an activity and gives what is due at once. */
  create(plan: Plan, creator: Account, createdAt = this.world.now()): TicketActivity {
    const activity = { ...plan, id: this.nextId(), creator, createdAt, given: [] };
    this.all.push(activity);
    if (plan.category === 7) this.subsidise(activity, Math.max(plan.startTime, createdAt));
    return activity;
  }

  /** Hands out tickets to listed mobiles; gives those that could not have any. */
  handOut(activity: TicketActivity) {
    const { serviceSubjectId, receiptType, createdAt: at } = activity;
    const type = receiptType ? CHANNEL_TICKET : STORE_TICKET;
    const payType = receiptType ? PayType.channelGift : PayType.gift;
    const customers = this.world.the(Customers);
    return activity.content.filter(({ mobile = '', giftAmount: gift }) => {
      if (customers.named(mobile).loggedOff) return true;
      activity.given.push(customers.give({ mobile, serviceSubjectId, type, gift, payType, at }));
      return false;
    });
  }

  /** Somebody uses a service subject for the first time: the running activity for new users gives its gift. */
  welcome(mobile: string, serviceSubjectId: number, at = this.world.now()) {
    const activity = this.all.find(
      row =>
        row.category === 2 &&
        row.serviceSubjectId === serviceSubjectId &&
        !row.voided &&
        row.startTime <= at &&
        at <= row.endTime,
    );
    if (!activity) return;
    const gift = activity.content[0].giftAmount;
    const payType = PayType.newUser;
    activity.given.push(this.world.the(Customers).give({ mobile, serviceSubjectId, gift, payType, at }));
  }

  /** What customers got through it. Every purchase while gifts on recharges run counts, also one without a gift. */
  receipts({ category, serviceSubjectId, startTime, endTime, voided, given }: TicketActivity): Purchase[] {
    if (category !== 1) return given;
    const end = Math.min(endTime, voided?.at ?? Infinity);
    return this.world
      .the(Customers)
      .purchases.filter(
        ({ ticket, at, cash }) =>
          cash > 0 && ticket.serviceSubjectId === serviceSubjectId && at >= startTime && at <= end,
      );
  }

  /** The beginning of the day or month in which a periodic subsidy gave something. */
  periodOf({ subsidyWay }: TicketActivity, at: Milliseconds) {
    return dayjs(at)
      .startOf(subsidyWay === 2 ? 'month' : 'day')
      .valueOf();
  }

  /** Gives the subsidy of one period, and sees to the next. */
  private subsidise(activity: TicketActivity, at: Milliseconds) {
    const { serviceSubjectId, mobileList = [], amount = 0, carryOverWay, subsidyWay, endTime } = activity;
    const now = this.world.now();
    if (at > now) return this.world.later(at - now, () => this.subsidise(activity, at));
    const customers = this.world.the(Customers);
    const holders = () =>
      customers.tickets
        .filter(ticket => ticket.serviceSubjectId === serviceSubjectId && ticket.type === STORE_TICKET)
        .map(({ customer }) => customer.mobile);
    const next = (from: Milliseconds) =>
      dayjs(from)
        .startOf(subsidyWay === 2 ? 'month' : 'day')
        .add(1, subsidyWay === 2 ? 'month' : 'day')
        .valueOf();

    for (let due = at; ; due = next(due)) {
      if (activity.voided || due > endTime) return;
      if (due > now) return this.world.later(due - now, () => this.subsidise(activity, due));
      for (const mobile of mobileList.length ? mobileList : holders()) {
        const place = { mobile, serviceSubjectId, at: due };
        const left = customers.holds(place).gift;
        if (carryOverWay === 2 && due > at && left > 0) customers.lapse(place, Math.min(left, amount));
        activity.given.push(customers.give({ ...place, gift: amount, payType: PayType.periodic }));
      }
    }
  }
}
