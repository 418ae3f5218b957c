/*
 * Pins the message that wrongTerms and wrongGrant give for each broken rule. Every case lays one
 * change over a valid form, so an unexpected message points at the rule concerned.
 */
import { wrongGrant, wrongTerms } from './coupon-form';

describe('A coupon for a few mobiles', () => {
  const terms = {
    activityName: '答谢',
    serviceSubjects: [101],
    startTime: '2026-05-20',
    endTime: '2026-05-20',
  };
  const customer = { value: '13512345678', isCustomer: true };
  const none = { value: '', isCustomer: false };
  // The amounts sit exactly on their upper limits: 30 and 99.00 pass, while 31 and 100 below are
  // refused.
  const grant = { phones: [customer], grantAmount: '30', grantCost: '99.00', captcha: '1234' };

  it.each([
    [{}, ''],
    [{ activityName: '', serviceSubjects: [] }, '请填写活动名称！'],
    [{ serviceSubjects: [] }, '请选择一个学校/酒店/公寓！'],
    [{ endTime: '2026-05-19' }, '请仔细核对券有效期的开始和结束时间！'],
  ])('%o: %s', (change, wrong) => {
    // The case with both name and places empty also fixes the order: the name is reported first.
    expect(wrongTerms({ ...terms, ...change })).toBe(wrong);
  });

  it.each([
    [{}, ''],
    [{ phones: [none, customer, none] }, ''],
    [{ phones: [none] }, '请填写要发券的手机号码！'],
    [{ phones: [{ value: '135', isCustomer: false }] }, '请正确填写要发券的手机号码！'],
    [{ phones: [customer, customer] }, '不能存在相同的手机号码!'],
    [{ phones: [{ ...customer, isCustomer: false }] }, '填写了未注册的手机号!'],
    [{ grantAmount: '' }, '请填写要发券数量！'],
    [{ grantAmount: '05' }, '请正确填写要发券数量！'],
    [{ grantAmount: '31' }, '每个用户最多不超过30张券！'],
    [{ grantCost: '' }, '请填写要发券金额！'],
    [{ grantCost: '0.00' }, '输入的优惠券金额必须大于0元！'],
    [{ grantCost: '100' }, '优惠券最大金额99元！'],
    [{ captcha: '' }, '请填写短信验证码！'],
  ])('sent with %o: %s', (change, wrong) => {
    expect(wrongGrant({ ...grant, ...change })).toBe(wrong);
  });
});
