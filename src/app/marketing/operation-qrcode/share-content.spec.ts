/*
 * Checks the link and the share text that are built for an activity, with one sample spread into
 * the variants each kind needs. The hosts come from the settings, so the expectations on built
 * pages leave the host open.
 */
import { shareRecord, shareUrl, snapUpLink } from './share-content';

describe('the code of an activity', () => {
  const about = { id: 7, serviceSubjectId: 101, serviceSubjectName: '青禾 公寓' };

  it('leads to the page of its kind', () => {
    expect(shareUrl('1', about)).toMatch(/^http.*\/ed\/index\.html\?marketingId=7&serviceSubjectId=101$/);
    const subsidy = { ...about, startTime: 1767571200, endTime: 1770249599, content: { giftAmount: 550 } };
    const page = shareUrl('2', subsidy);
    expect(page).toContain('/static/activity-waters/index.html#/home?storeName=%E9%9D%92%E7%A6%BE%20');
    expect(page).toMatch(/&couponCardId=7&giftAmountStatistic=5\.5$/);
    // The days are matched as digits because they are formatted in the local time zone: 1767571200
    // is midnight UTC on 5 January 2026, which is still the 4th further west.
    expect(decodeURIComponent(page)).toMatch(/&time=2026年\d\d月\d\d日-2026年\d\d月\d\d日&/);
    expect(shareUrl('3', { ...about, shareUrl: 'https://m.example/s' })).toBe('https://m.example/s');
    const coupon = { ...about, activityUrl: 'https://m.example/grab' };
    expect(shareUrl('4', coupon)).toBe('https://m.example/grab?type=snapupCoupon&couponCard=7');
    expect(snapUpLink(coupon)).toBe(shareUrl('4', coupon));
    expect(shareUrl('1', { serviceSubjectId: 101 })).toBe('');
  });

  it('is shared with words of its kind', () => {
    const { title, description } = shareRecord('4', {
      ...about,
      value: 5,
      serviceType: [{ category: 'dryer' }],
    });
    expect(title).toBe('Norvu-烘干券·5元,快去抢!');
    expect(description).toContain('可抵扣烘干费用');
    expect(shareRecord('3', about).description).toBe('适用于青禾 公寓');
  });
});
