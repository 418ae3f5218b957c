import { inject, Injectable } from '@angular/core';
import { type RequestOptions, RequestService } from '@core/request.service';
import type { Figure } from './device-kind.records';
import type {
  ActivityList,
  ActivityListQuery,
  BillMarketActivity,
  BillMarketReceiver,
  CouponCard,
  CouponList,
  CouponListQuery,
  CreateBillMarketRequest,
  CreatedBillMarket,
  CreatedCouponCard,
  CreatePhoneCouponRequest,
  CreatePromotionRequest,
  GiftCouponsRequest,
  MarketingFrequency,
  MarketingStatisticsQuery,
  MarketingTrend,
  PeriodSubsidies,
  PhoneCoupon,
  PromotionDetail,
  PromotionKind,
  PromotionProgram,
  PromotionTrend,
  PromotionTrendQuery,
  RechargeTier,
  SendPhoneCouponRequest,
  SnapUpCouponsRequest,
} from './marketing.records';
import type { Id } from './values';

/** The device kind of a promotion by its category. */
export function promotionKind(category: Id): PromotionKind {
  const kinds: Record<string, PromotionKind> = { 1: 'washer', 2: 'power_controller' };
  return kinds[category] ?? 'washingPartner';
}

/** Gifts, subsidies, coupons and promotions for customers. Another SMS code doesn't make a creation another one. */
@Injectable({ providedIn: 'root' })
export class MarketingService {
  private readonly request = inject(RequestService);

  /** Everyone who may have created an activity, disabled accounts included. */
  getManagersV2() {
    return this.request.get<{ managers: { id: number; name: string }[] }>(
      'user/listIncludeSuspensionManager',
    );
  }

  getMarketingActivityList(query: ActivityListQuery) {
    return this.request.post<ActivityList>(`marketing/${query.category}/list`, query);
  }

  /** Sends an SMS code, with which the operator confirms what is created. */
  getSmsCode(request: { mobile: string }, options?: RequestOptions) {
    return this.request.post('user/captcha', request, options);
  }

  // Activities around shop tickets

  getRechargeItem(query: { serviceSubjectId: Id }) {
    return this.request.post<RechargeTier[]>('marketing/bill/rechargeItem', query);
  }

  /** Only the days tell one creation from another: gift tickets begin at the moment of the tap. */
  createBillMarket(activity: CreateBillMarketRequest) {
    const { code: _, startTime, endTime, ...same } = activity;
    const days = [startTime, endTime].map(time => new Date(time).toDateString());
    return this.request.post<CreatedBillMarket>('marketing/bill/create', activity, {
      once: { ...same, days },
    });
  }

  billMarketDetails(activity: { id: number }) {
    return this.request.post<BillMarketActivity>('marketing/bill/detail', activity);
  }

  cancelMarket(activity: { id: number }) {
    return this.request.post('marketing/bill/cancel', activity);
  }

  /** The customers whom an activity has reached. */
  getBusinessList(query: { id: number; skip: number; limit: number }) {
    return this.request.post<BillMarketReceiver[]>('marketing/bill/businessList', query);
  }

  // Coupons

  getCouponList(query: CouponListQuery) {
    return this.request.post<CouponList>('commonality/coupon/list', query);
  }

  couponDetail(query: { id: Id }) {
    return this.request.get<PhoneCoupon>('commonality/coupon/detail', query);
  }

  createCoupon(coupon: CreatePhoneCouponRequest) {
    return this.request.post<PhoneCoupon & { id: Id }>('commonality/coupon/create', coupon, { once: true });
  }

  /** Hands a coupon that was created before to its customers. */
  sendCoupon(coupon: SendPhoneCouponRequest) {
    const { captcha: _, ...same } = coupon;
    return this.request.post('commonality/coupon/send', coupon, { once: same });
  }

  /** Whether somebody has an account with this mobile. */
  isCustomer(query: { mobile: string }) {
    return this.request.post<{ isCustomer: boolean }>('user/isCustomer', query);
  }

  createCouponCard(coupons: GiftCouponsRequest | SnapUpCouponsRequest) {
    const { captcha: _, ...same } = coupons;
    return this.request.post<CreatedCouponCard>('couponCard/createCouponCard', coupons, { once: same });
  }

  couponCardDetail(query: { couponCardId: Id }) {
    return this.request.get<{ couponCard: CouponCard }>('couponCard/detail', query);
  }

  cancelCouponCard(coupons: { couponCardId: Id; serviceSubjectId: Id }) {
    return this.request.post('marketing/couponCard/cancel', coupons);
  }

  // Idle-time promotions

  /** The programs that can be promoted, and how many devices have them. */
  getActivityPriceAndDeviceInfo(query: { storeIds: Id[]; deviceTypeId: Id }, kind: PromotionKind) {
    return this.request.post<{ deviceCount: number; programs: PromotionProgram[] }>(
      `${kind}/getActivityPriceAndDeviceInfo`,
      query,
    );
  }

  setPromotionActivity(promotion: CreatePromotionRequest, kind: PromotionKind) {
    const { captcha: _, ...same } = promotion;
    return this.request.post(`${kind}/setPromotionActivity`, promotion, { once: same });
  }

  promotionActivityDetail(query: { activityId: number }, kind: PromotionKind) {
    return this.request.get<PromotionDetail>(`${kind}/promotionActivityDetail`, query);
  }

  /** Ends a promotion early. */
  updatePromotionIsRemoved(promotion: { id: number }, kind: PromotionKind) {
    return this.request.post(`${kind}/updatePromotionIsRemoved`, promotion);
  }

  promotionActivityStatisticsOverview(query: { id: Id }, kind: PromotionKind) {
    return this.request.post<{ tags: Figure[] }>(`${kind}/promotionActivityStatistics/overview`, query);
  }

  promotionActivityStatisticsTrend(query: PromotionTrendQuery, kind: PromotionKind) {
    return this.request.post<PromotionTrend>(`${kind}/promotionActivityStatistics/trend`, query);
  }

  // Statistics of ticket activities; the category is that of the activity list

  marketingStatisticsTrend(query: MarketingStatisticsQuery, category: number) {
    return this.request.post<MarketingTrend>(`${category}/statistics/marketing/trend`, query);
  }

  marketingStatisticsFrequency(query: MarketingStatisticsQuery, category: number) {
    return this.request.post<MarketingFrequency>(`${category}/statistics/marketing/frequency`, query);
  }

  getPeriodSubsidy(query: { id: number; skip: number; limit: number }, category: number) {
    return this.request.post<PeriodSubsidies>(`${category}/statistics/marketing/periodSubsidy`, query);
  }
}
