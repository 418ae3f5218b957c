import type { Fen, Milliseconds } from '../../src/app/api/values';
import { TicketRefundState } from '../../src/app/api/ticket.constants';
import type { TicketType } from '../../src/app/api/ticket.constants';
import type { Account } from '../accounts/account';
import type { Sale } from '../ledger';
import { Places } from '../stores/places';
import { Washers } from '../washers/washers';
import { idsFrom, type World } from '../world';
import { RechargeTiers } from './recharge-tiers';

export interface Customer {
  userId: number;
  mobile: string;
  /** The account is closed; what it held is still there. */
  loggedOff?: true;
}

export const STORE_TICKET = 11;
export const CHANNEL_TICKET = 12;

/** One of the two tickets of a customer at a service subject. What it holds is the sum of its entries, and stands nowhere else. */
export interface Ticket {
  customer: Customer;
  serviceSubjectId: number;
  type: TicketType;
  frozen: boolean;
  entries: Entry[];
}

interface Entry {
  ticket: Ticket;
  at: Milliseconds;
  /** What it added to the ticket; below 0 what it took. */
  cash: Fen;
  gift: Fen;
}

/** The customer paid for tickets, was given some, or lost what had been given. */
export interface Purchase extends Entry {
  channel: number;
  payType: number;
}

/** An order that the customer's tickets paid for. */
export interface Payment extends Entry {
  product: number;
  orderNo: string;
}

/** The customer wants the cash part of a ticket back. */
export interface Refund {
  id: number;
  ticket: Ticket;
  appliedAt: Milliseconds;
  amount: Fen;
  payFlag: number;
  decidedAt?: Milliseconds;
  comment?: string;
}

/** Where tickets come from. */
const Channel = { app: 1, web: 2, byHand: 3, alipay: 4 } as const;

/** How a ticket was paid for; all but the first were entered by hand. */
export const PayType = {
  online: 1,
  gift: 2,
  newUser: 3,
  periodic: 6,
  cleared: 7,
  channelGift: 11,
  channelCleared: 12,
} as const;

/** A ticket by its customer and place. */
interface Place {
  mobile: string;
  serviceSubjectId: number;
  /** The store ticket when absent. */
  type?: TicketType;
  /** Now when absent. */
  at?: Milliseconds;
}

/** What the payment service keeps of each purchase. */
const FEE = 0.006;
const MINUTE = 60_000;

/**
 * Everyone who ever ordered, with the prepaid tickets held at each service subject. For other areas:
 *
 * - `customers.named('13800001111')` is the customer with this mobile; whoever is new is registered.
 *   `customers.isRegistered(mobile)` only asks. An area with orders pushes their mobiles to `customers.orderers`.
 * - `customers.give({ mobile, serviceSubjectId, gift: 500, payType: PayType.newUser })` is what an activity does.
 * - `customers.buy({ mobile, serviceSubjectId, payment: 2000, gift: 300 })` sells a ticket, with a gift on top.
 * - `customers.pay({ mobile, serviceSubjectId, amount: 180, product: 3, orderNo })` pays an order with tickets, cash
 *   first. Who holds too little buys before, so orders of the past may be seeded like this too (`at`).
 * - `customers.holds({ mobile, serviceSubjectId })` is `{ cash, gift }`.
 *
 * A ticket is income when it is bought; an order paid with it is none. `purchases` has what was bought and given.
 */
export class Customers {
  private readonly nextUserId = idsFrom(310001);
  private readonly nextRefundId = idsFrom(9001);
  private readonly byMobile = new Map<string, Customer>();
  private readonly byPlace = new Map<string, Ticket>();

  /** The mobiles of everyone who has ordered, by area. */
  readonly orderers: (() => string[])[] = [() => this.world.the(Washers).orders.map(({ mobile }) => mobile)];
  readonly purchases: Purchase[] = [];
  readonly payments: Payment[] = [];
  readonly refunds: Refund[] = [];

  constructor(private readonly world: World) {}

  get tickets() {
    return [...this.byPlace.values()];
  }

  named(mobile: string): Customer {
    const known = this.byMobile.get(mobile);
    if (known) return known;
    const customer = { userId: this.nextUserId(), mobile };
    this.byMobile.set(mobile, customer);
    return customer;
  }

  isRegistered(mobile: string) {
    return this.byMobile.has(mobile) || this.orderers.some(mobiles => mobiles().includes(mobile));
  }

  holds(place: Place) {
    return balanceOf(this.ticket(place));
  }

  buy({ payment, gift = 0, channel, ...place }: Place & { payment: Fen; gift?: Fen; channel?: number }) {
    const usual = place.type === CHANNEL_TICKET ? Channel.alipay : Channel.app;
    return this.bring(place, {
      cash: payment,
      gift,
      channel: channel ?? usual,
      payType: PayType.online,
    });
  }

  give({ gift, payType, ...place }: Place & { gift: Fen; payType: number }) {
    return this.bring(place, { cash: 0, gift, channel: Channel.byHand, payType });
  }

  /** Takes back what was given and not yet spent. */
  clear(ticket: Ticket) {
    const { customer, serviceSubjectId, type } = ticket;
    const payType = type === CHANNEL_TICKET ? PayType.channelCleared : PayType.cleared;
    const gift = -balanceOf(ticket).gift;
    return this.give({ mobile: customer.mobile, serviceSubjectId, type, gift, payType });
  }

  pay({
    amount,
    product,
    orderNo,
    ...place
  }: Place & { amount: Fen; product: number; orderNo: string }): Payment {
    const { at = this.world.now(), serviceSubjectId } = place;
    const ticket = this.ticket(place);
    for (let held = this.free(ticket); held.cash + held.gift < amount; held = this.free(ticket)) {
      const tiers = this.world.the(RechargeTiers).of(serviceSubjectId).amount;
      const payment = tiers.find(tier => tier >= 5 * amount) ?? Math.max(...tiers);
      this.buy({ ...place, payment, at: at - 2 * MINUTE });
    }
    const cash = Math.min(this.free(ticket).cash, amount);
    const entry = { ticket, at, cash: -cash, gift: cash - amount, product, orderNo };
    ticket.entries.push(entry);
    this.payments.push(entry);
    return entry;
  }

  /** An order is given back: what it took is on its ticket again. */
  payBack({ ticket, cash, gift }: Payment) {
    ticket.entries.push({ ticket, at: this.world.now(), cash: -cash, gift: -gift });
  }

  /** What was given for a time only is gone. */
  lapse(place: Place, gift = this.holds(place).gift) {
    const ticket = this.ticket(place);
    const entry = {
      ticket,
      at: place.at ?? this.world.now(),
      cash: 0,
      gift: -gift,
      product: 101,
      orderNo: '',
    };
    ticket.entries.push(entry);
    this.payments.push(entry);
  }

  // Refunds

  /** The customer applies for a refund of all cash on the ticket, or of so much. */
  apply(place: Place, amount?: Fen): Refund {
    const ticket = this.ticket(place);
    const refund = {
      id: this.nextRefundId(),
      ticket,
      appliedAt: place.at ?? this.world.now(),
      amount: amount ?? this.free(ticket).cash,
      payFlag: TicketRefundState.waiting as number,
    };
    this.refunds.push(refund);
    return refund;
  }

  /** The operator agrees: the cash leaves the ticket and the operator's income at once, and reaches the customer a little later. */
  agree(refund: Refund, at = this.world.now()) {
    refund.payFlag = TicketRefundState.refunding;
    refund.decidedAt = at;
    refund.ticket.entries.push({ ticket: refund.ticket, at, cash: -refund.amount, gift: 0 });
  }

  // Money

  /** What tickets brought the operators: their prices, and what was paid back, below 0. */
  sales(): Sale[] {
    const sale = ({ serviceSubjectId }: Ticket, at: Milliseconds, payment: Fen) => ({
      serviceSubjectId,
      createAt: at / 1000,
      payment,
    });
    return [
      ...this.purchases.map(purchase => sale(purchase.ticket, purchase.at, earnedWith(purchase))),
      ...this.refunds
        .filter(({ payFlag }) => isPaidBack(payFlag))
        .map(({ ticket, decidedAt, appliedAt, amount }) => sale(ticket, decidedAt ?? appliedAt, -amount)),
    ];
  }

  /** Whether an operator sees a ticket: whoever sees a store of its service subject does. */
  seenBy(operator: Account) {
    const subjects = this.world.the(Places).subjectsFor(operator);
    const ids = new Set(subjects.map(({ serviceSubjectId }) => serviceSubjectId));
    return ({ serviceSubjectId }: Pick<Ticket, 'serviceSubjectId'>) => ids.has(serviceSubjectId);
  }

  ticket({ mobile, serviceSubjectId, type = STORE_TICKET }: Place): Ticket {
    const key = `${mobile},${serviceSubjectId},${type}`;
    const known = this.byPlace.get(key);
    if (known) return known;
    const ticket = { customer: this.named(mobile), serviceSubjectId, type, frozen: false, entries: [] };
    this.byPlace.set(key, ticket);
    return ticket;
  }

  /** What can be spent: what is to be refunded is kept. */
  private free(ticket: Ticket) {
    const { cash, gift } = balanceOf(ticket);
    const open = this.refunds.filter(refund => refund.ticket === ticket && isOpen(refund));
    return { cash: open.reduce((rest, { amount }) => rest - amount, cash), gift };
  }

  private bring(place: Place, what: Omit<Purchase, 'ticket' | 'at'>) {
    const ticket = this.ticket(place);
    const purchase = { ticket, at: place.at ?? this.world.now(), ...what };
    ticket.entries.push(purchase);
    this.purchases.push(purchase);
    return purchase;
  }
}

export function balanceOf({ entries }: Ticket) {
  let [cash, gift] = [0, 0];
  for (const entry of entries) {
    cash += entry.cash;
    gift += entry.gift;
  }
  return { cash, gift };
}

/** What the operator gets of what a customer paid. */
export const earnedWith = ({ cash }: Purchase) => Math.round(cash * (1 - FEE));

/** Nobody has decided yet. */
export const isOpen = ({ payFlag }: Refund) =>
  payFlag === TicketRefundState.waiting || payFlag === TicketRefundState.inReview;

export const isPaidBack = (payFlag: number) =>
  payFlag === TicketRefundState.refunding || payFlag === TicketRefundState.refunded;
