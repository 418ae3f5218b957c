import { inject, Injectable } from '@angular/core';
import { ActivityStatus } from '@api/marketing.constants';
import type {
  ActivityListQuery,
  BillMarketActivity,
  CouponCard,
  CreateBillMarketRequest,
  CreatedBillMarket,
  CreatedCouponCard,
  CreatePhoneCouponRequest,
  CreatePromotionRequest,
  GiftCouponsRequest,
  PhoneCoupon,
  Promotion,
  PromotionProgram,
  SnapUpCouponsRequest,
} from '@api/marketing.records';
import { MarketingService, promotionKind } from '@api/marketing.service';
import type { Fen, Id } from '@api/values';
import type { RequestOptions } from '@core/request.service';
import { UserInfoService } from '@core/user-info.service';
import { dateText, endOfDay, startOfDay, type TimeSpan } from '@ui/dates/day-bounds';
import dayjs from 'dayjs';

/** So many of the newest activities are looked through. */
const LOOKED_AT = 50;

/**
 * Creates activities, each once: an operator who did not hear that it is there would create it again, and pay everybody
 * twice. What a try has made is what its list did not hold before, as asked, and by him.
 */
@Injectable({ providedIn: 'root' })
export class ActivityCreationService {
  private readonly client = inject(MarketingService);
  private readonly operator = inject(UserInfoService);
  private readonly certainly = inject(Certainty).certainly;

  aroundTickets(activity: CreateBillMarketRequest) {
    const { category, serviceSubjectId, startTime, endTime, code: _, ...asked } = activity;
    // Presents begin when they are sent: that says nothing of what is asked for.
    const isPresent = category === 4;
    const days = isPresent ? '' : daysOf(startTime, endTime);
    const status = isPresent ? ActivityStatus.finished : statusOf(activity);
    return this.client.createBillMarket(activity);
  }

  coupons(coupons: GiftCouponsRequest | SnapUpCouponsRequest) {
    const { captcha: _, ...asked } = coupons;
    const { serviceSubjectId, title, value, quantity, activityEndTime, serviceType } = coupons;
    const isGift = coupons.activityType === 1;
    const query = isGift
      ? { category: 6, status: ActivityStatus.running }
      : {
          category: 8,
          status: statusOf({ startTime: coupons.activityStartTime, endTime: coupons.activityEndTime }),
        };
    return this.client.createCouponCard(coupons);
  }

  /** Coupons for a few mobiles, which are sent in a second step. */
  phoneCoupon(coupon: CreatePhoneCouponRequest) {
    const all = { activityType: 1 as const, serviceSubjectIds: [], managerIds: [], serviceType: [] };
    // The phone's day and the platform's may differ.
    const [startTime, endTime] = [-1, 1].map(days => dateText(dayjs().add(days, 'day')));
    const isIt = (made: PhoneCoupon) =>
      this.isOwn(made.managerName) &&
      made.activityName === coupon.activityName &&
      daysOf(made.activityStartTime, made.activityEndTime) ===
        daysOf(coupon.activityStartTime, coupon.activityEndTime) &&
      sorted(made.serviceSubjects) === sorted(coupon.serviceSubjects) &&
      sorted(made.serviceType) === sorted(coupon.serviceType);
    return this.client.createCoupon(coupon);
  }

  promotion(promotion: CreatePromotionRequest) {
    const { category, name, storeIds, promotionStartTime, promotionEndTime, promotionPriceList } = promotion;
    const { captcha: _, ...asked } = promotion;
    const kind = promotionKind(category);
    const bounds = { startTime: startOfDay(promotionStartTime), endTime: endOfDay(promotionEndTime) };
    return this.client.setPromotionActivity(promotion, kind);
  }

  private newest(query: Pick<ActivityListQuery, 'category' | 'serviceSubjectId' | 'status'>) {
    const all = { startTime: 0, endTime: 0, creator: 0, skip: 0, limit: LOOKED_AT };
    return () => this.client.getMarketingActivityList({ ...all, ...query });
  }

  /** Whether a record names him as its creator, by his mobile or his name; one that names nobody may be his. */
  private isOwn(creator = '') {
    const { username = '', mobile = '' } = this.operator.getUserInfo() ?? {};
    return !creator.trim() || creator.includes(/\d{4}/.test(creator) ? mobile.slice(-4) : username);
  }
}

/** What `find` makes of the first row that was not there before and is the one looked for. */
async function firstNew<Row extends { id: Id; category?: number }, Data>(
  now: Row[] | undefined,
  before: Row[] | undefined,
  find: (row: Row) => Promise<Data>,
) {
  // The promotions of each kind of device are counted by themselves.
  const keyOf = ({ category, id }: Row) => `${category} ${id}`;
  const known = new Set(before?.map(keyOf));
  for (const row of now ?? []) {
    const made = !known.has(keyOf(row)) && (await find(row));
    if (made) return made;
  }
  return undefined;
}

/** How much for whom, or on which amount; the platform may hide some digits. */
const giftOf = ({ mobile, price, giftAmount }: { mobile?: unknown; price?: Fen; giftAmount: Fen }) =>
  `${String(mobile ?? '').slice(-4)} ${price || ''} ${giftAmount}`;

/** What a record does not tell says nothing against it. */
const agree = (made: unknown, asked: unknown) => String(made ?? asked) === String(asked);

function gives(asked: CreateBillMarketRequest, made: BillMarketActivity) {
  if (asked.category === 7) {
    return (
      asked.amount === made.subsidyAmount &&
      agree(made.subsidyWay, asked.subsidyWay) &&
      agree(made.carryOverWay, asked.carryOverWay) &&
      agree(made.subsidyPerson, asked.mobileList.length ? 2 : 1)
    );
  }
  return (
    sorted(asked.content.map(giftOf)) === sorted([made.content ?? []].flat().map(giftOf)) &&
    (asked.category !== 4 || agree(made.receiptType, asked.receiptType))
  );
}

/** Whether so many can snap up these coupons, from the same day on, and use them as long and as widely. */
const hasTerms = (asked: SnapUpCouponsRequest, made: CouponCard) =>
  agree(made.totalAmount, asked.totalAmount) &&
  agree(made.targetUserType, asked.targetUserType) &&
  agree(made.useEntity, asked.useEntry) &&
  daysOf(made.activityStartTime, made.couponEndTime) === daysOf(asked.activityStartTime, asked.couponEndTime);

/** As many as were to get a present and have not: which ones, the record does not tell. */
function missed({ content, numStatistic }: BillMarketActivity): unknown[] {
  const mobiles = new Set([content ?? []].flat().flatMap(gift => ('mobile' in gift ? gift.mobile : [])));
  return [...mobiles].slice(numStatistic ?? mobiles.size);
}

/** How far an activity has come by now. */
function statusOf({ startTime, endTime }: TimeSpan) {
  if (startTime > Date.now()) return ActivityStatus.pending;
  return endTime < Date.now() ? ActivityStatus.finished : ActivityStatus.running;
}

const daysOf = (start: dayjs.ConfigType, end: dayjs.ConfigType) => `${dateText(start)} ${dateText(end)}`;
/** The days and hours of a promotion; what was chosen for hours that are switched off says nothing. */
const whenOf = (promotion: Promotion) =>
  [
    daysOf(promotion.promotionStartTime, promotion.promotionEndTime),
    ...(promotion.isPeriodOpen
      ? [promotion.promotionPeriodFrom, promotion.promotionPeriodTo, promotion.promotionDays]
      : []),
  ].join();
const sorted = (values: unknown[] = []) => values.map(String).sort().join();
/** The platform may write "1.50" as 1.5. */
const pricesOf = (programs: PromotionProgram[]) =>
  sorted(
    programs.map(({ workModel, isPromotionOpen, promotionPrice }) =>
      [workModel, isPromotionOpen ? Number(promotionPrice) : ''].join(' '),
    ),
  );
