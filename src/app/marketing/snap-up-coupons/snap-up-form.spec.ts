/*
 * Checks the message wrongSnapUp gives for each single change to a form that passes.
 */
import { CouponCategoryList } from '@api/marketing.constants';
import { wrongSnapUp } from './snap-up-form';

describe('Coupons for whoever comes first', () => {
  const form = {
    title: '抢券活动',
    serviceSubjectId: 101,
    type: CouponCategoryList[0],
    startTime: 1,
    endTime: 2,
    value: '5',
    quantity: '1',
    people: '100',
  };

  // The second row lacks both title and type and expects the title's message, which pins the
  // order. Eight characters pass and nine fail; '0' and '' give the same message for a count, as
  // both read as zero.
  it.each([
    [{}, ''],
    [{ title: '', type: undefined }, '活动名称不能为空'],
    [{ title: '一二三四五六七八' }, ''],
    [{ title: '一二三四五六七八九' }, '活动名称不能超过8个字'],
    [{ serviceSubjectId: undefined }, '请先选择服务范围'],
    [{ type: undefined }, '请选择优惠券类型'],
    [{ startTime: 3 }, '开始时间不能大于结束时间'],
    [{ value: '' }, '优惠券金额不能为空'],
    [{ value: '0.01' }, ''],
    [{ value: '0.00' }, '优惠券金额必须在0.01-99元之间'],
    [{ value: '99.01' }, '优惠券金额必须在0.01-99元之间'],
    [{ quantity: '0' }, '每人可领数量不能为空'],
    [{ quantity: '' }, '每人可领数量不能为空'],
    [{ people: '0' }, '优惠券总量不能为空'],
    [{ people: '' }, '优惠券总量不能为空'],
  ])('%o: %s', (change, wrong) => {
    expect(wrongSnapUp({ ...form, ...change })).toBe(wrong);
  });
});
