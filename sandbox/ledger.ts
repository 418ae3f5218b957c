import dayjs from 'dayjs';
import type { Account } from './accounts/accounts';
import { type Device, Devices } from './devices/devices';
import { Places } from './stores/places';
import { Customers } from './tickets/customers';
import { earned, Washers } from './washers/washers';
import { Dice, type World } from './world';

/** What a plain device takes on one day, in fen. */
const DAY_TAKINGS: Partial<Record<Device['category'], [number, number]>> = {
  water: [300, 1500],
  shower: [400, 1800],
  power_controller: [100, 700],
  washing_partner: [50, 400],
};

/** The money of all areas together. */
export class Ledger {
  /** What the devices took whose areas keep no orders yet. */
  private readonly plain: { storeId: number; amount: number; at: number }[] = [];

  constructor(private readonly world: World) {
    const dice = new Dice('ledger');
    const today = dayjs(world.now()).startOf('day');
    // Until tomorrow, so that today's income grows while the day goes on.
    for (let day = -62; day <= 1; day++) {
      for (const { storeId, category } of world.the(Devices).plain) {
        const at = today
          .add(day, 'day')
          .add(dice.number(7 * 60, 23 * 60), 'minute')
          .valueOf();
        const amount = Math.round(dice.number(...(DAY_TAKINGS[category] ?? [0, 0])) / 10) * 10;
        this.plain.push({ storeId, amount, at });
      }
    }
  }

  /** What the stores that an operator sees took from one moment to another, refunds taken off; in fen. */
  income(operator: Account, from: number, to = this.world.now()) {
    const places = this.world.the(Places);
    const until = Math.min(to, this.world.now());
    const within = (at: number) => at >= from && at < until;
    const washed = this.world
      .the(Washers)
      .ordersSeenBy(operator)
      .filter(order => within(order.createAt * 1000))
      .map(earned);
    const others = this.plain
      .filter(({ at, storeId }) => within(at) && places.sees(operator, storeId))
      .map(({ amount }) => amount);
    const tickets = this.world.the(Customers).income(operator, from, until);
    return [...washed, ...others].reduce((sum, amount) => sum + amount, tickets);
  }
}
