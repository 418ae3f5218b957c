import { couponCategory } from '@api/marketing.constants';
import type { Fen, Id, Seconds, Yuan } from '@api/values';
import { settings } from '@settings';
import dayjs from 'dayjs';

/** Which page of the customers' a code leads to: 1 recharge gift, 2 new users, 3 periodic subsidy, 4 snap-up coupons. */
export type ShareKind = '1' | '2' | '3' | '4';

/** What a code needs of an activity; each kind has its own fields. */
export interface SharedActivity {
  id?: Id;
  serviceSubjectId?: Id;
  serviceSubjectName?: string;
  startTime?: Seconds;
  endTime?: Seconds;
  /** The gift of a new user; the other kinds keep lists here. */
  content?: { giftAmount: Fen } | readonly unknown[];
  shareUrl?: string;
  activityUrl?: string;
  serviceType?: { category: string }[];
  value?: Yuan;
}

const absolute = (path: string, host: string) => new URL(path, new URL(host, document.baseURI)).href;
const day = (at?: Seconds) => dayjs((at ?? 0) * 1000).format('YYYY年MM月DD日');

/** The address under which customers snap up coupons. */
export function snapUpLink({ id, activityUrl }: SharedActivity) {
  return `${activityUrl ?? ''}?type=snapupCoupon&couponCard=${encodeURIComponent(id ?? '')}`;
}

/** The address under which customers reach an activity; empty for one without an id. */
export function shareUrl(kind: ShareKind, activity: SharedActivity): string {
  const { id, serviceSubjectId, serviceSubjectName, startTime, endTime, content } = activity;
  if (!id) return '';
  if (kind === '1') {
    const page = `ed/index.html?marketingId=${id}&serviceSubjectId=${serviceSubjectId}`;
    return absolute(page, settings.qrHost);
  }
  if (kind === '3') return activity.shareUrl ?? '';
  if (kind === '4') return snapUpLink(activity);
  const gift = content && 'giftAmount' in content ? content.giftAmount : 0;
  const query = Object.entries({
    storeName: serviceSubjectName ?? '',
    time: `${day(startTime)}-${day(endTime)}`,
    couponCardId: id,
    giftAmountStatistic: gift / 100,
  }).map(([key, value]) => `${key}=${encodeURIComponent(value)}`);
  return `${absolute('static/activity-waters/index.html', settings.customerHost)}#/home?${query.join('&')}`;
}

/** How WeChat shows the link. */
export function shareRecord(kind: ShareKind, activity: SharedActivity) {
  const coupon = couponCategory(activity);
  const words =
    kind === '4'
      ? {
          title: `Norvu-${coupon?.name ?? ''}·${activity.value}元,快去抢!`,
          description: coupon?.tip ?? '',
        }
      : {
          title: '恭喜，您有免费领券机会待领取',
          description: `适用于${activity.serviceSubjectName ?? ''}`,
        };
  return {
    type: 1,
    contentType: 3,
    ...words,
    thumb: absolute('activity/grab/activity.jpg', settings.qrHost),
    url: shareUrl(kind, activity),
  };
}
