import dayjs from 'dayjs';
import type { IncomeCategory } from '../src/app/api/capital.constants';
import type { Fen, Milliseconds, Seconds } from '../src/app/api/values';
import type { Account } from './accounts/accounts';
import { type Device, Devices } from './devices/devices';
import { Places } from './stores/places';
import { Dice, type World } from './world';

/** Under which code income can be withdrawn: washing and power controllers 1, shop tickets 2, launchers 5, water 6. */
export type IncomeCode = (typeof IncomeCategory)[number]['code'];

/** An order, or a shop ticket that was bought. */
export interface Sale {
  /** Where the device stands. A shop ticket is bought at a service subject instead. */
  storeId?: number;
  serviceSubjectId?: number;
  createAt: Seconds;
  payment: Fen;
  /** The money went back. */
  isCashBack?: boolean;
  /** Paid with shop tickets: those were income when they were bought. */
  byTicket?: boolean;
}

/** What a sale brought: nothing once it was refunded. */
export function earned({ payment, isCashBack }: Pick<Sale, 'payment' | 'isCashBack'>) {
  return isCashBack ? 0 : payment;
}

interface Taking {
  category: IncomeCode;
  amount: Fen;
  at: Milliseconds;
}

/** What a plain device takes on one day, in fen. Showers are paid with shop tickets. */
const DAY_TAKINGS: Partial<Record<Device['category'], { category: IncomeCode; from: Fen; to: Fen }>> = {
};

/**
 * The money of all areas together. An area joins with its sales: `ledger.join(6, () => waters.orders)`.
 * They are read anew for each question, so a refund lowers the income at once.
 */
export class Ledger {
  private readonly sources: { category: IncomeCode; sales: () => readonly Sale[] }[] = [];

  constructor(private readonly world: World) {
    this.seedPlain();
  }

  join(category: IncomeCode, sales: () => readonly Sale[]) {
    this.sources.push({ category, sales });
  }

  /** What the stores that an operator sees took from one moment to another, refunds taken off. */
  takings(operator: Account, from: Milliseconds, to = this.world.now(), only?: IncomeCode): Taking[] {
    const places = this.world.the(Places);
    const stores = places.storeIdsFor(operator);
    const subjects = new Set(places.groupsFor(operator).map(({ subject }) => subject.serviceSubjectId));
    const sees = ({ storeId, serviceSubjectId }: Sale) =>
      storeId === undefined ? subjects.has(serviceSubjectId!) : stores.has(storeId);
    const until = Math.min(to, this.world.now());
    return this.sources
      .filter(({ category }) => !only || category === only)
      .flatMap(({ category, sales }) =>
        sales()
          .filter(sale => sale.createAt * 1000 >= from && sale.createAt * 1000 < until)
          .filter(sale => !sale.byTicket && sees(sale))
          .map(sale => ({ category, amount: earned(sale), at: sale.createAt * 1000 })),
      );
  }

  /** The sum of those takings, of all categories or of one. */
  income(operator: Account, from: Milliseconds, to?: Milliseconds, only?: IncomeCode): Fen {
    return this.takings(operator, from, to, only).reduce((sum, { amount }) => sum + amount, 0);
  }

  /** What the devices took whose areas keep no orders yet. */
  private seedPlain() {
    const dice = new Dice('ledger');
    const today = dayjs(this.world.now()).startOf('day');
    const plain = new Map<IncomeCode, Sale[]>();
    // Until tomorrow, so that today's income grows while the day goes on.
    for (let day = -62; day <= 1; day++) {
      for (const device of this.world.the(Devices).plain) {
        const takings = DAY_TAKINGS[device.category];
        if (!takings) continue;
        const { category, from, to } = takings;
        const createAt = today
          .add(day, 'day')
          .add(dice.number(7 * 60, 23 * 60), 'minute')
          .unix();
        const payment = Math.round(dice.number(from, to) / 10) * 10;
        if (!plain.has(category)) plain.set(category, []);
        plain.get(category)!.push({ storeId: device.storeId, createAt, payment });
      }
    }
    for (const [category, sales] of plain) this.join(category, () => sales);
  }
}
