/*
 * Describes the kinds of marketing activity in one table, so that lists and cards need no branches
 * by kind. An entry holds fixed facts, such as category, title, permission and form, and functions
 * that turn a listed record into a route, a time text or figures. Small builders shared by several
 * entries supply routes by query, the validity text and links to statistics. A lookup by an
 * unknown key gives undefined, which callers have to handle.
 */
import type { ListedActivity } from '@api/marketing.records';
import type { Fen } from '@api/values';
import { formatDate, inYuan } from '@core/common-utils';
import { UNKNOWN } from '@devices/figures';
import dayjs from 'dayjs';

/**
 * Adding a key makes the compiler demand an entry in activityKinds, whose Record type requires all
 * of them. The keys also travel in addresses as the type parameter, so renaming one changes links.
 */
export type ActivityKey =
  | 'rechargeGift'
  | 'newUser'
  | 'freeTicket'
  | 'freeTimePromotion'
  | 'freeCoupon'
  | 'periodAllowance'
  | 'snapupCoupon';

/** Where a tap leads. */
export interface Way {
  /**
   * Segments for the router, relative to the marketing home; numbers such as ids may stand among
   * them.
   */
  path: (string | number)[];
  queryParams?: Record<string, unknown>;
}

/**
 * One labelled number on a card. The value may be missing, since counts are passed on just as the
 * record has them.
 */
export interface CardFigure {
  text: string;
  value?: string | number;
}

/** All that tells one kind of activity from another before its own screens. */
export interface ActivityKind {
  /**
   * Repeats the key of the table, so that an entry handed around alone still tells its kind.
   */
  key: ActivityKey;
  /** Its number in paths and requests. */
  category: number;
  title: string;
  icon: string;
  permission: string;
  /** The one status that its list asks for; with tabs by status when absent. */
  onlyStatus?: number;
  /** Its article of the help centre. */
  article: string;
  form: string;
  /**
   * Takes the listed record, because some kinds need more than the id for their route.
   */
  detail: (activity: ListedActivity) => Way;
  /** How it went; some kinds have no such screen. */
  statistics?: (activity: ListedActivity) => Way;

  // What its card shows
  timeLabel: string;
  /**
   * Finished text for the card. The kinds keep their times in different fields and units, so each
   * entry does its own conversion.
   */
  time: (activity: ListedActivity) => string;
  figures: (activity: ListedActivity) => CardFigure[];
}

/**
 * For amounts in fen: passes UNKNOWN along to inYuan, which keeps the treatment of amounts the
 * same on all cards.
 */
const shown = (amount?: Fen) => inYuan(amount, UNKNOWN);
/**
 * A missing time, or 0, gives an empty text instead of a date in 1970.
 */
const day = (at?: dayjs.ConfigType) => (at ? formatDate(at, '.', 'd') : '');
/**
 * For times in seconds: 1700000000 becomes 1700000000000 milliseconds before formatting. The
 * string "0" passes the first test as truthy, but comes out as 0 and is stopped in day.
 */
const ofSeconds = (at?: number | string) => (at ? day(Number(at) * 1000) : '');

/**
 * Spread into the kinds that run from startTime to endTime in seconds; do not use it for records
 * with other time fields.
 */
const validity = {
  timeLabel: '活动有效期：',
  // The dash stays even if an end is missing, so a record without endTime reads as its start day
  // followed by "-".
  time: ({ startTime, endTime }: ListedActivity) => `${ofSeconds(startTime)}-${ofSeconds(endTime)}`,
};

/** A page that is told the id and the kind. */
const byQuery = (path: string, type: ActivityKey) => ({
  // The type goes along with the id, so that the page which opens can tell which kind the id
  // belongs to.
  detail: ({ id }: ListedActivity): Way => ({ path: [path], queryParams: { id, type } }),
});

/** The statistics take their totals from the listed record. */
const ticketStatistics = (type: ActivityKey) => (activity: ListedActivity) => ({
  path: ['marketing-statistics'],
  queryParams: { type, ...activity },
});

/** Every kind of activity by its key. Paths are relative to the marketing home. */
export const activityKinds: Readonly<Record<ActivityKey, ActivityKind>> = {
  freeCoupon: {
    key: 'freeCoupon',
    category: 6,
    title: '赠送优惠券',
    icon: 'icon-zengsongyouhuiquan',
    permission: 'marketingIssueCoupon',
    onlyStatus: 2,
    article: 'Marketing/e00d/fbd1',
    form: 'free-coupons',
    detail: ({ id }) => ({ path: ['free-coupons-deatil', id] }),
    timeLabel: '发放时间：',
    // Goes to day without the factor of 1000, unlike startTime in the validity text, which is
    // counted in seconds.
    time: ({ activityStartTime }) => day(activityStartTime),
    figures: ({ peopleCount, couponCount }) => [
      { text: '发放人数(人)', value: peopleCount },
      { text: '发放张数(张)', value: couponCount },
    ],
  },
  snapupCoupon: {
    key: 'snapupCoupon',
    category: 8,
    title: '抢券活动',
    icon: 'icon-jifeijiage',
    permission: 'marketingSnapupCoupon',
    article: 'Marketing/c024/f47a',
    form: 'snapup-coupon',
    ...byQuery('snapup-coupon-detail', 'snapupCoupon'),
    timeLabel: '活动时间：',
    time: ({ activityStartTime, activityEndTime }) => `${day(activityStartTime)}-${day(activityEndTime)}`,
    figures: ({ peopleCount, couponCount, usedCouponCount }) => [
      { text: '抢券人数(人)', value: peopleCount },
      { text: '抢券数量(张)', value: couponCount },
      { text: '核销数量(张)', value: usedCouponCount },
    ],
  },
  freeTicket: {
    key: 'freeTicket',
    category: 4,
    title: '赠送小票',
    icon: 'icon-zengsongxiaopiao',
    permission: 'billGift',
    onlyStatus: 4,
    article: 'Marketing/2165/bdfe',
    form: 'gift-ticket',
    ...byQuery('gift-ticket', 'freeTicket'),
    timeLabel: '发放时间：',
    // createAt is in seconds. formatDate gets no third argument here, so its own default format
    // applies rather than that of day.
    time: ({ createAt }) => (createAt ? formatDate(createAt * 1000, '.') : ''),
    figures: ({ numStatistic, giftAmountStatistic }) => [
      { text: '发放顾客 (位)', value: numStatistic },
      { text: '赠送票额(元)', value: shown(giftAmountStatistic) },
    ],
  },
  rechargeGift: {
    key: 'rechargeGift',
    category: 1,
    title: '多充多送',
    icon: 'icon-duochongduosong1',
    permission: 'billGiftAbove',
    article: 'Marketing/543f/551a',
    form: 'coupon-delivery',
    ...byQuery('coupon-delivery-details', 'rechargeGift'),
    statistics: ticketStatistics('rechargeGift'),
    ...validity,
    figures: ({ rechargeAmountStatistic, giftAmountStatistic }) => [
      { text: '购票金额(元)', value: shown(rechargeAmountStatistic) },
      { text: '赠票金额(元)', value: shown(giftAmountStatistic) },
    ],
  },
  newUser: {
    key: 'newUser',
    category: 2,
    title: '新用户补贴',
    icon: 'icon-xinyonghubutie1',
    permission: 'billSubsidy',
    article: 'Marketing/4dc3/6eee',
    form: 'user-subsidy',
    ...byQuery('user-subsidy-details', 'newUser'),
    statistics: ticketStatistics('newUser'),
    ...validity,
    figures: ({ numStatistic, amountPerUser, giftAmountStatistic }) => [
      { text: '新用户(位)', value: numStatistic },
      { text: '单人补贴(元)', value: shown(amountPerUser) },
      { text: '补贴总额(元)', value: shown(giftAmountStatistic) },
    ],
  },
  periodAllowance: {
    key: 'periodAllowance',
    category: 7,
    title: '周期补贴',
    icon: 'icon-zhouqibutie',
    permission: 'billPeriodicSubsidy',
    article: 'Marketing/9f80/b1f9',
    form: 'periodic-subsidy',
    ...byQuery('period-details', 'periodAllowance'),
    statistics: ticketStatistics('periodAllowance'),
    ...validity,
    // The unit in the label depends on the record: subsidyWay 1 counts days, "(日)"; any other
    // value, a missing one included, counts months, "(月)".
    figures: ({ numStatistic, subsidyWay, periodStatistic, giftAmountStatistic }) => [
      { text: '已补顾客(位)', value: numStatistic },
      { text: `已补周期${subsidyWay === 1 ? '(日)' : '(月)'}`, value: periodStatistic },
      { text: '已补贴金额(元)', value: shown(giftAmountStatistic) },
    ],
  },
  freeTimePromotion: {
    key: 'freeTimePromotion',
    category: 5,
    title: '闲时促销',
    icon: 'icon-xianshicuxiao1',
    permission: 'marketingPromotion',
    article: 'Marketing/5f91/980c',
    form: 'free-time-promotion',
    // The category comes from the record, not from the 5 above: promotions have categories of
    // their own, and the id alone would not tell which is meant.
    detail: ({ id, category }) => ({ path: ['free-time-promotion-detail', id, category] }),
    statistics: ({ id, category }) => ({ path: ['free-time-promotion-statistics', id, category] }),
    timeLabel: '活动有效期：',
    // Cuts the text of a time to its first ten characters, so "2024-05-01 00:00:00" becomes
    // "2024-05-01". Nothing is parsed, hence times in seconds would come out wrong. A missing time
    // leaves its side of "至" empty.
    time: ({ startTime, endTime }) =>
      [startTime, endTime].map(at => String(at ?? '').slice(0, 10)).join('至'),
    figures: ({ amount, orderNum }) => [
      { text: '订单金额(元)', value: shown(amount) },
      { text: '订单数量(单)', value: orderNum },
    ],
  },
};

/** The kind that an address names. */
export const activityKind = (key: string): ActivityKind | undefined => activityKinds[key as ActivityKey];
