/*
 * Answers the home page with figures worked out on each request: income, device counts and the
 * number of matters that wait. The waiting counts are functions in the fields of one shared
 * `Waiting`, and another area may replace such a field, as the launchers do with `liquid`. The
 * handlers read the field when a request comes in, so a replacement takes effect whenever it is
 * put there.
 */
import dayjs from 'dayjs';
import type { HomeIncome, HomeNotifications, LiquidNotice } from '../../src/app/api/home.records';
import type { Account } from '../accounts/account';
import type { Api } from '../api';
import { type Device, Devices } from '../devices/devices';
import { SimCards } from '../finance/sim-cards';
import { Ledger } from '../ledger';
import type { World } from '../world';

/** What waits for an operator. The area that knows better puts its own count here. */
export class Waiting {
  /** All, or those about one category of devices. */
  complaints: (operator: Account, category?: number) => number = operator => this.share(operator, 1 / 15);
  inspections = (operator: Account) => this.share(operator, 1 / 40);
  /** Launchers short of liquid, and bottles that lapse. */
  liquid = (_: Account): LiquidNotice => ({ count: 0, total: 0 });
  filters = (operator: Account) => this.share(operator, 1 / 3, 'water');
  /** Cards that run out within a month, or have run out. */
  simCards = (operator: Account) => {
    const cards = this.world.the(SimCards);
    return cards.seenBy(operator).filter(card => cards.daysLeft(card) < 30).length;
  };

  constructor(private readonly world: World) {}

  /** So large a part of the devices that the operator sees: without devices nothing waits. */
  private share(operator: Account, part: number, kind?: Device['category']) {
    const seen = this.world.the(Devices).seenBy(operator);
    // Rounded up, so a single device already gives 1. With 16 devices, complaints are 16 / 15,
    // rounded up to 2.
    return Math.ceil(seen.filter(({ category }) => !kind || category === kind).length * part);
  }
}

export function home(api: Api, world: World) {
  const waiting = world.the(Waiting);
  const devices = world.the(Devices);

  api.get('capital/franchiseeInfo/checkYesterdayIncome', {}, (_, { operator }): HomeIncome => {
    const today = dayjs(world.now()).startOf('day');
    // Without `to` the period has no end. Yesterday ends at the very moment at which today begins,
    // and on the first of a month today and this month begin together.
    const income = (from: dayjs.Dayjs, to?: dayjs.Dayjs) =>
      world.the(Ledger).income(operator, from.valueOf(), to?.valueOf());
    const deviceCount = {
      washer: 0,
      water: 0,
      shower: 0,
      power_controller: 0,
      washing_partner: 0,
      charger_pile: 0,
    };
    const hasDevice: Record<string, number> = { washing_box: 0 };
    for (const { category } of devices.seenBy(operator)) {
      // Washing boxes have no counter in `deviceCount`, so they show in `hasDevice` alone. Other
      // categories are absent from `hasDevice` until a device of theirs is seen.
      if (category !== 'washing_box') deviceCount[category]++;
      hasDevice[category] = 1;
    }
    return {
      tags: [
        { tag: 'incomeToday', value: income(today) },
        { tag: 'incomeYesterday', value: income(today.subtract(1, 'day'), today) },
        { tag: 'incomeThisMonth', value: income(today.startOf('month')) },
      ],
      deviceCount,
      hasDevice,
    };
  });

  api.get('homeNotification', {}, (_, { operator }): HomeNotifications => {
    // The functions are called detached from `waiting`. That works because they are arrow
    // functions, which keep their `this`; an ordinary method would lose it here.
    const [filters, simCards] = [waiting.filters, waiting.simCards].map(count => count(operator));
    return {
      wpLiquid: waiting.liquid(operator),
      waterFilter: { count: filters },
      simcard: { count: simCards, content: `您名下有${simCards}张通信卡即将到期，请及时缴费。` },
    };
  });

  api.get('complaint/questionCount', {}, (_, { operator }) => ({
    countSubmitted: waiting.complaints(operator),
  }));
  api.get('inspect/count', {}, (_, { operator }) => waiting.inspections(operator));
  api.get('user/halviFul/jump/url', {}, (_, { operator }) =>
    operator.staff ? { showHalviFul: false } : { showHalviFul: true, url: 'service/halvi' },
  );
}
