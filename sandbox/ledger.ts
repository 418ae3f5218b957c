import dayjs from 'dayjs';
import type { Account } from './accounts';
import { Devices, type Device } from './devices';
import { Places } from './places';
import { Dice, type World } from './world';

/** What a customer paid in a store, or got back (below 0). */
export interface Payment {
  storeId: number;
  category: Device['category'];
  /** In fen. */
  amount: number;
  at: number;
}

/** Takings of one device on one day, in fen. */
const DAY_TAKINGS: Record<Device['category'], [number, number]> = {
  washer: [900, 3600],
  water: [300, 1500],
  shower: [400, 1800],
  power_controller: [100, 700],
  washing_partner: [50, 400],
  washing_box: [0, 300],
};

/** The money of every area. Orders enter what was paid and refunded; incomes and statistics add it up. */
export class Ledger {
  readonly payments: Payment[] = [];

  constructor(private readonly world: World) {
    const dice = new Dice('ledger');
    const today = dayjs(this.world.now()).startOf('day');
    // Until tomorrow, so that today's income grows while the day goes on.
    for (let day = -62; day <= 1; day++) {
      for (const { storeId, category } of this.world.the(Devices).all) {
        const at = today
          .add(day, 'day')
          .add(dice.number(7 * 60, 23 * 60), 'minute')
          .valueOf();
        const amount = dice.number(...DAY_TAKINGS[category]);
        this.payments.push({ storeId, category, amount: amount - (amount % 10), at });
      }
    }
  }

  /** What an operator's stores took between two moments, the second one not included; in fen. */
  income(operator: Account, from: number, to = this.world.now()) {
    const places = this.world.the(Places);
    const until = Math.min(to, this.world.now());
    return this.payments
      .filter(({ at, storeId }) => at >= from && at < until && places.sees(operator, storeId))
      .reduce((sum, { amount }) => sum + amount, 0);
  }
}
