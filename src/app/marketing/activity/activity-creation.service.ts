import { inject, Injectable } from '@angular/core';
import { ActivityStatus } from '@api/marketing.constants';
import type {
  ActivityListQuery,
  BillMarketActivity,
  CreateBillMarketRequest,
  CreatedBillMarket,
  CreatedCouponCard,
  CreatePhoneCouponRequest,
  CreatePromotionRequest,
  GiftCouponsRequest,
  ListedActivity,
  PhoneCoupon,
  PromotionProgram,
  SnapUpCouponsRequest,
} from '@api/marketing.records';
import { MarketingService, promotionKind } from '@api/marketing.service';
import type { Fen, Id } from '@api/values';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { dateText, endOfDay, startOfDay, type TimeSpan } from '@ui/dates/day-bounds';
import { certainly, found, QUIETLY } from '@ui/flow/certainly';
import dayjs from 'dayjs';
import { defer, firstValueFrom, tap } from 'rxjs';

/** The phone's clock and the platform's may differ by so much. */
const CLOCKS_DIFFER_MS = 5 * 60_000;
/** So many of the newest activities are looked through. */
const LOOKED_AT = 50;

/**
 * Creates activities, each once. An operator who does not hear that it is there would create it again, and pay everybody
 * twice: so its list is asked whether it stands there all the same.
 */
@Injectable({ providedIn: 'root' })
export class ActivityCreationService {
  private readonly client = inject(MarketingService);
  private readonly toast = inject(ToastService);
  /** What was created before is no answer, though it may look the same. */
  private readonly known = new Set<string>();
  /** Where no answer came: how to find out what became of it, by what was asked for. */
  private readonly unsure = new Map<string, () => Promise<unknown>>();

  aroundTickets(activity: CreateBillMarketRequest) {
    const since = Date.now() - CLOCKS_DIFFER_MS;
    const { category, serviceSubjectId } = activity;
    const days = daysOf(activity.startTime, activity.endTime);
    /** Not every list tells all of this; the activity itself does. */
    const isLike = ({ createAt, startTime, endTime }: Partial<BillMarketActivity> | ListedActivity) =>
      (!createAt || createAt * 1000 > since) &&
      (!startTime || daysOf(Number(startTime) * 1000, Number(endTime) * 1000) === days);
    const find = async (): Promise<CreatedBillMarket | undefined> => {
      const status = category === 4 ? ActivityStatus.finished : statusOf(activity);
      for (const { id } of (await this.newest({ category, serviceSubjectId, status })).filter(isLike)) {
        const made = await found(this.client.billMarketDetails({ id }, QUIETLY));
        if (isLike(made) && isMadeOf(activity, made)) return { id };
      }
      return undefined;
    };
    const same = { ...activity, code: '', startTime: days, endTime: days };
    return this.create(same, this.client.createBillMarket(activity), find).pipe(
      tap(({ data }) => this.remember(category, data?.id)),
    );
  }

  coupons(coupons: GiftCouponsRequest | SnapUpCouponsRequest) {
    const since = Date.now() - CLOCKS_DIFFER_MS;
    const { serviceSubjectId, title, value, serviceType } = coupons;
    const isGift = coupons.activityType === 1;
    const query = isGift
      ? { category: 6, status: ActivityStatus.running }
      : {
          category: 8,
          status: statusOf({ startTime: coupons.activityStartTime, endTime: coupons.activityEndTime }),
        };
    const find = async (): Promise<CreatedCouponCard | undefined> => {
      for (const { id: couponCardId, ...row } of await this.newest({ ...query, serviceSubjectId })) {
        if (row.title && row.title !== title) continue;
        const { couponCard: card } = await found(this.client.couponCardDetail({ couponCardId }, QUIETLY));
        const isIt =
          card &&
          card.title === title &&
          card.createTime > since &&
          Number(card.value) === Number(value) &&
          card.serviceType[0]?.category === serviceType[0].category &&
          (!isGift || sorted(card.phones) === sorted(coupons.phones));
        if (isIt) return { couponCardId };
      }
      return undefined;
    };
    return this.create({ ...coupons, captcha: '' }, this.client.createCouponCard(coupons), find).pipe(
      tap(({ data }) => this.remember(query.category, data?.couponCardId)),
    );
  }

  /** Coupons for a few mobiles, which are sent in a second step. */
  phoneCoupon(coupon: CreatePhoneCouponRequest) {
    const since = Date.now() - CLOCKS_DIFFER_MS;
    const isIt = (made: PhoneCoupon) =>
      made.activityName === coupon.activityName &&
      sorted(made.serviceSubjects) === sorted(coupon.serviceSubjects) &&
      sorted(made.serviceType) === sorted(coupon.serviceType) &&
      daysOf(made.activityStartTime, made.activityEndTime) ===
        daysOf(coupon.activityStartTime, coupon.activityEndTime);
    const find = async () => {
      const days = { startTime: dateText(since), endTime: dateText(Date.now() + CLOCKS_DIFFER_MS) };
      const all = { activityType: 1 as const, serviceSubjectIds: [], managerIds: [], serviceType: [] };
      const query = { ...all, ...days, page: 1, size: LOOKED_AT };
      const { couponItems } = await found(this.client.getCouponList(query, QUIETLY));
      for (const { id, completed, createTime } of couponItems ?? []) {
        if (completed || this.known.has(`phone ${id}`) || dayjs(createTime).valueOf() < since) continue;
        const made = await found(this.client.couponDetail({ id }, QUIETLY));
        if (!isIt(made)) continue;
        // The form just goes on, under the message of a failure.
        this.toast.showToast('优惠券已创建，请继续填写');
        return { ...made, id };
      }
      return undefined;
    };
    return this.create(coupon, this.client.createCoupon(coupon), find).pipe(
      tap(({ data }) => this.remember('phone', data?.id)),
    );
  }

  /** `typeName` says which devices it is for, as the list does. */
  promotion(promotion: CreatePromotionRequest, typeName: string) {
    const since = Date.now() - CLOCKS_DIFFER_MS;
    const { category, name, storeIds, promotionStartTime, promotionEndTime, promotionPriceList } = promotion;
    const kind = promotionKind(category);
    const bounds = { startTime: startOfDay(promotionStartTime), endTime: endOfDay(promotionEndTime) };
    const isLike = (row: ListedActivity) =>
      String(row.category) === category &&
      row.name === name &&
      !!row.deviceTypeName?.startsWith(typeName) &&
      daysOf(row.startTime, row.endTime) === daysOf(promotionStartTime, promotionEndTime);
    const find = async () => {
      const query = { category: 5, serviceSubjectId: 0, status: statusOf(bounds) };
      for (const { id } of (await this.newest(query)).filter(isLike)) {
        const made = await found(this.client.promotionActivityDetail({ activityId: id }, kind, QUIETLY));
        const isIt =
          dayjs(made.createAt).valueOf() > since &&
          sorted(made.scope) === sorted(storeIds) &&
          pricesOf(made.promotionPriceInfo) === pricesOf(promotionPriceList);
        if (isIt) return { id };
      }
      return undefined;
    };
    const send = this.client.setPromotionActivity(promotion, kind);
    return this.create<unknown>({ ...promotion, captcha: '' }, send, find);
  }

  /**
   * Sends it, unless an earlier try of the same has done it after all. While that can't be found out, nothing is sent; and
   * what was not there yet when its answer failed to come may be there by the next try.
   */
  private create<Data>(same: object, send: Reply<Data>, find: () => Promise<Data | undefined>): Reply<Data> {
    const key = JSON.stringify(same);
    return defer(async () => {
      const earlier = this.unsure.get(key) as typeof find | undefined;
      const done = await earlier?.().catch(error => {
        void this.toast.showFailure('网络异常，请确认结果后再试');
        throw error;
      });
      this.unsure.delete(key);
      if (done) return { code: 0, data: done };
      const created = certainly(send, async isLost => {
        if (isLost) this.unsure.set(key, find);
        const made = await find();
        if (made) this.unsure.delete(key);
        return made;
      });
      return firstValueFrom(created);
    });
  }

  /** Each kind counts its ids by itself. */
  private remember(kind: number | 'phone', id?: Id) {
    if (id) this.known.add(`${kind} ${id}`);
  }

  private async newest(query: Pick<ActivityListQuery, 'category' | 'serviceSubjectId' | 'status'>) {
    const all = { startTime: 0, endTime: 0, creator: 0, skip: 0, limit: LOOKED_AT };
    const { list } = await found(this.client.getMarketingActivityList({ ...all, ...query }, QUIETLY));
    return (list ?? []).filter(({ id }) => !this.known.has(`${query.category} ${id}`));
  }
}

/** Whether this is what was asked for: a colleague may have given something else at the same time. */
function isMadeOf(activity: CreateBillMarketRequest, made: BillMarketActivity) {
  const isPeriodic = activity.category === 7;
  const asked = isPeriodic ? [activity.amount] : activity.content.map(giftOf);
  const given = isPeriodic ? [made.subsidyAmount] : [made.content ?? []].flat().map(giftOf);
  return sorted(asked) === sorted(given) && made.creatorMobile.slice(-4) === activity.mobile.slice(-4);
}

/** How much for whom; the platform may hide some digits. */
const giftOf = ({ mobile, giftAmount }: { mobile?: unknown; giftAmount: Fen }) =>
  `${String(mobile ?? '').slice(-4)} ${giftAmount}`;

/** How far an activity has come by now. */
function statusOf({ startTime, endTime }: TimeSpan) {
  if (startTime > Date.now()) return ActivityStatus.pending;
  return endTime < Date.now() ? ActivityStatus.finished : ActivityStatus.running;
}

const daysOf = (start: dayjs.ConfigType, end: dayjs.ConfigType) => `${dateText(start)} ${dateText(end)}`;
const sorted = (values: unknown[] = []) => values.map(String).sort().join();
const pricesOf = (programs: PromotionProgram[]) =>
  programs.map(({ workModel, promotionPrice }) => `${workModel} ${promotionPrice}`).join();
