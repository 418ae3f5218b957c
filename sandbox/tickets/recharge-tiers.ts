import type { Fen } from '../../src/app/api/values';

export interface Tiers {
  /** What customers can pay for a ticket, in the order in which they see it. */
  amount: Fen[];
  /** Whom they call about it. */
  mobile: string;
}

const USUAL: Tiers = { amount: [200, 1000, 2000, 5000, 10_000, 15_000], mobile: '13800000001' };

/** What customers can pay for shop tickets: `world.the(RechargeTiers).of(serviceSubjectId).amount`. */
export class RechargeTiers {
  /** Those that an operator has set, by service subject. */
  readonly own = new Map<number, Tiers>([
    [101, { amount: [500, 1000, 2000, 3000, 5000], mobile: '13800000001' }],
    [102, { amount: [200, 1000, 5000], mobile: '4001234567' }],
  ]);

  of(serviceSubjectId: number) {
    return this.own.get(serviceSubjectId) ?? USUAL;
  }
}
