/*
 * Holds both coupon form checks to their exact texts, one wrong input at a time. A valid form is
 * the base, and each case lays changed fields over it and names the text expected, '' meaning
 * nothing to correct.
 */
import { CouponCategoryList } from '@api/marketing.constants';
import { wrongGiftCoupons, wrongNumbers } from './gift-coupons-form';

const form = {
  title: '毕业季',
  serviceSubjectId: 101,
  type: CouponCategoryList[1],
  lastDay: '2027-05-20',
  value: '5',
  quantity: '1',
  phones: ['13512345678'],
};

describe('Coupons for listed customers', () => {
  it.each([
    [{}, ''],
    [{ title: '', type: undefined }, '请输入活动名称'],
    [{ serviceSubjectId: undefined }, '请选择活动范围'],
    [{ type: undefined }, '请选择优惠券类型'],
    [{ lastDay: '' }, '请选择活动有效期'],
    [{ value: '0.01' }, ''],
    [{ value: '99' }, ''],
    [{ value: '99.01' }, '优惠金额应在 0.01元 至 99元 之间'],
    [{ value: '0' }, '优惠金额应在 0.01元 至 99元 之间'],
    [{ value: '' }, '优惠金额应在 0.01元 至 99元 之间'],
    [{ quantity: '+2' }, ''],
    [{ quantity: '01' }, '每人数量请填写整数'],
    [{ quantity: '1.5' }, '每人数量请填写整数'],
    [{ phones: [] }, '请选择发放用户'],
    [{ phones: Array(101).fill('13512345678') }, '最多只能发100个手机号'],
  ])('%o: %s', (change, wrong) => {
    // The change is spread last, so an explicit undefined in a case overrides the valid value
    // instead of leaving it.
    expect(wrongGiftCoupons({ ...form, ...change })).toBe(wrong);
  });

  it('go to whole numbers only', () => {
    // The blank stands second yet is what gets reported, because the whole list is searched for
    // blanks before any number is matched.
    expect(wrongNumbers(['1351234567', ''])).toBe('未填写手机号');
    expect(wrongNumbers(['1351234567'])).toBe('请输入正确手机号');
    expect(wrongNumbers(['13512345678', '13512345678'])).toBe('');
  });
});
