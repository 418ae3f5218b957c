import type { IncomeCategory } from '../src/app/api/capital.constants';
import type { Fen, Milliseconds, Seconds } from '../src/app/api/values';
import type { Account } from './accounts/account';
import { Places } from './stores/places';
import type { World } from './world';

/** So far back orders go: any three months lie within. */
export const DAYS_OF_HISTORY = 92;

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

/**
 * The money of all areas together. An area joins with its sales: `ledger.join(6, () => waters.orders)`.
 * They are read anew for each question, so a refund lowers the income at once.
 */
export class Ledger {
  private readonly sources: { category: IncomeCode; sales: () => readonly Sale[] }[] = [];

  constructor(private readonly world: World) {}

  join(category: IncomeCode, sales: () => readonly Sale[]) {
    this.sources.push({ category, sales });
  }

  /** What the stores that an operator sees took from one moment until another, or until now, refunds taken off. */
  takings(operator: Account, from: Milliseconds, to = Infinity, only?: IncomeCode): Taking[] {
    const places = this.world.the(Places);
    const stores = places.storeIdsFor(operator);
    const subjects = new Set(places.subjectsFor(operator).map(({ serviceSubjectId }) => serviceSubjectId));
    const sees = ({ storeId, serviceSubjectId }: Sale) =>
      storeId === undefined ? subjects.has(serviceSubjectId!) : stores.has(storeId);
    const now = this.world.now();
    return this.sources
      .filter(({ category }) => !only || category === only)
      .flatMap(({ category, sales }) =>
        sales()
          .map(sale => ({ sale, at: sale.createAt * 1000 }))
          // What is sold in this very moment counts.
          .filter(({ at }) => at >= from && at < to && at <= now)
          .filter(({ sale }) => !sale.byTicket && sees(sale))
          .map(({ sale, at }) => ({ category, amount: earned(sale), at })),
      );
  }

  /** The sum of those takings, of all categories or of one. */
  income(operator: Account, from: Milliseconds, to?: Milliseconds, only?: IncomeCode): Fen {
    return this.takings(operator, from, to, only).reduce((sum, { amount }) => sum + amount, 0);
  }
}
