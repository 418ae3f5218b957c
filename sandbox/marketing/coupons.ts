/*
 * Keeps the coupons that operators gave away, in memory, and fills itself with examples when it is
 * constructed. Cards go in through `addCard` and phone coupons through `addByPhone`; both number
 * the record, note its creator and return the very object that is kept, so callers can later set
 * `voided` or `sent` on it. `full` reads the cards to limit what a mobile can hold. `takers` works
 * out from the clock how many people came, since no single taker is recorded.
 */
import dayjs from 'dayjs';
import type { Id, Milliseconds, Yuan } from '../../src/app/api/values';
import { Accounts } from '../accounts/accounts';
import type { Account } from '../accounts/account';
import { Washers } from '../washers/washers';
import { idsFrom, type World } from '../world';

const DAY = 24 * 60 * 60_000;

/** So many coupons of one service subject a customer can hold. */
const MOST_HELD = 20;

/**
 * What the store itself adds to a record. `addByPhone` leaves these keys out of its parameter, so
 * callers can't pass an id there.
 */
interface Made {
  id: number;
  creator: Account;
  createdAt: Milliseconds;
}

/** Coupons of one value: for listed customers (1), or for whoever comes first (3). */
export interface CouponPlan {
  activityType: 1 | 3;
  title: string;
  serviceSubjectId: number;
  /** What they pay for: "all", "washer"… */
  category: string;
  value: Yuan;
  /**
   * For each person, not in total: 100 takers with a quantity of 2 make 200 coupons.
   */
  quantity: number;
  activityStartTime: Milliseconds;
  activityEndTime: Milliseconds;
  /**
   * Has to be there for type 1: `full` and the activity list read it without a check.
   */
  phones?: string[];
  description?: string;

  // For whoever comes first
  totalAmount?: number;
  targetUserType?: number;
  useEntity?: number;
  couponEndTime?: Milliseconds;
}

export interface KeptCard extends CouponPlan, Made {
  voided?: { by: Account; at: Milliseconds };
}

/** Coupons that are created first and sent to a few mobiles afterwards. */
export interface KeptPhoneCoupon extends Made {
  activityName: string;
  serviceSubjects: Id[];
  serviceType: number[];
  /**
   * Days as YYYY-MM-DD text, unlike the milliseconds of a card; they are compared as strings.
   */
  activityStartTime: string;
  activityEndTime: string;
  /**
   * Missing until the coupon was sent.
   */
  sent?: { userMobiles: string[]; totalAmount: number; value: string; description: string };
}

/** Every coupon that operators gave away. */
export class Coupons {
  private readonly nextCardId = idsFrom(7001);
  private readonly nextPhoneId = idsFrom(7501);
  readonly cards: KeptCard[] = [];
  readonly byPhone: KeptPhoneCoupon[] = [];

  constructor(private readonly world: World) {
    this.seed();
  }

  addCard(plan: CouponPlan, creator: Account, createdAt = this.world.now()): KeptCard {
    const card = { ...plan, id: this.nextCardId(), creator, createdAt };
    this.cards.push(card);
    return card;
  }

  addByPhone(coupon: Omit<KeptPhoneCoupon, keyof Made>, creator: Account, createdAt = this.world.now()) {
    const kept: KeptPhoneCoupon = { ...coupon, id: this.nextPhoneId(), creator, createdAt };
    this.byPhone.push(kept);
    return kept;
  }

  /** Those of the mobiles that would hold too many coupons with so many more. */
  full(phones: string[], serviceSubjectId: number, more: number) {
    // Counts presents only, and only those that haven't ended. A mobile that stands twice on a
    // card holds its quantity twice.
    const held = (phone: string) =>
      this.cards
        .filter(card => card.activityType === 1 && card.serviceSubjectId === serviceSubjectId)
        .filter(card => card.activityEndTime >= this.world.now())
        .reduce((sum, card) => sum + card.quantity * card.phones!.filter(one => one === phone).length, 0);
    const added = (phone: string) => more * phones.filter(one => one === phone).length;
    // Exactly 20 is still allowed: with 18 held, 2 more pass and 3 more don't. Listed twice with a
    // quantity of 2, the mobile would get 4 and come to 22. The set names each mobile once in the
    // result.
    return [...new Set(phones)].filter(phone => held(phone) + added(phone) > MOST_HELD);
  }

  /** How many people have snapped up coupons so far: a few every day while they last. */
  takers({ activityStartTime, activityEndTime, totalAmount = 0, voided }: KeptCard) {
    // Counting stops at whichever comes first: now, the end or the voiding.
    const end = Math.min(this.world.now(), activityEndTime, voided?.at ?? Infinity);
    // Six people a day: after a day and a half there are 9. Before the start the difference is
    // negative and becomes 0, and `totalAmount` is the upper limit.
    return Math.min(totalAmount, Math.max(0, Math.floor(((end - activityStartTime) / DAY) * 6)));
  }

  private seed() {
    const now = this.world.now();
    const accounts = this.world.the(Accounts);
    const owner = accounts.withMobile('13800000001');
    const helper = accounts.withMobile('13800000002');
    const midnight = (days: number) => dayjs(now).startOf('day').add(days, 'day').valueOf();
    // The last second of a day: the following midnight less 1000 ms.
    const lastOf = (days: number) => midnight(days + 1) - 1000;

    const gift = (days: number, serviceSubjectId: number, more: Partial<CouponPlan>, by = owner) =>
      this.addCard(
        {
          activityType: 1,
          title: '设备故障补偿',
          serviceSubjectId,
          category: 'washer',
          value: 3,
          quantity: 1,
          activityStartTime: now + days * DAY,
          activityEndTime: lastOf(days + 365),
          phones: ['13812340001', '13812340002'],
          ...more,
        },
        by,
        now + days * DAY,
      );
    gift(-3, 101, { description: '停水一天' });
    gift(-12, 102, { title: '老住户回馈', category: 'all', value: 5, phones: ['13900002001'] }, helper);
    // A customer who holds as many as possible.
    gift(-30, 101, { title: '军训加油', quantity: MOST_HELD, phones: ['13900002009'] });

    // The card counts as created half a day before it starts, or half a day ago if the start is
    // still to come.
    const race = (
      from: number,
      to: number,
      serviceSubjectId: number,
      more: Partial<CouponPlan>,
      by = owner,
    ) =>
      this.addCard(
        {
          activityType: 3,
          title: '抢券活动',
          serviceSubjectId,
          category: 'all',
          value: 2,
          quantity: 1,
          totalAmount: 100,
          targetUserType: 0,
          useEntity: 1,
          activityStartTime: midnight(from),
          activityEndTime: lastOf(to),
          couponEndTime: lastOf(to + 60),
          ...more,
        },
        by,
        Math.min(now, midnight(from)) - DAY / 2,
      );
    race(-4, 5, 101, { title: '初夏洗衣季', category: 'washer', value: 1.5 });
    race(2, 9, 102, { title: '新住户见面礼', targetUserType: 1 }, helper);
    race(-40, -33, 101, { title: '劳动节抢券' });
    // Voided 10 days ago, after a start 15 days back, so `takers` stays at 30 to 35 of the 100.
    race(-15, 10, 102, { title: '吹风体验', category: 'power_controller', useEntity: 3 }).voided = {
      by: helper,
      at: now - 10 * DAY,
    };

    const customers = [...new Set(this.world.the(Washers).orders.map(({ mobile }) => mobile))];
    const dayText = (days: number) => dayjs(now + days * DAY).format('YYYY-MM-DD');
    for (let index = 0; index < 13; index++) {
      // Every other day back from the day before yesterday: -2, -4 and so on to -26.
      const days = -2 - 2 * index;
      const about = {
        activityName: ['宿舍长福利', '问卷答谢', '设备故障补偿'][index % 3],
        serviceSubjects: [index % 4 ? 101 : 102],
        serviceType: index % 3 ? [1] : [1, 2],
        activityStartTime: dayText(days),
        activityEndTime: dayText(days + 365),
      };
      const userMobiles = customers.slice(index, index + 1 + (index % 3));
      const sent = { userMobiles, totalAmount: 1 + (index % 2), value: '3.5', description: '' };
      // The second coupon stays unsent, so there is one to try sending with.
      const coupon = index === 1 ? about : { ...about, sent };
      this.addByPhone(coupon, index % 5 ? owner : helper, now + days * DAY);
    }
  }
}
