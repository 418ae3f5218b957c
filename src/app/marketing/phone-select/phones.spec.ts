/*
 * Pins which message wrongPhones gives when several rules are broken, and that a repeated number
 * is accepted.
 */
import { wrongPhones } from './phones';

describe('The numbers of an activity', () => {
  const mobile = '13512345678';

  it.each([
    [[], '请添加手机号'],
    [['', ''], '请添加手机号'],
    [[mobile, ''], '手机号码不能为空'],
    [['1351234567', ''], '请输入正确手机号'],
    [['23512345678'], '请输入正确手机号'],
    [['135 2345678'], '请输入正确手机号'],
    [[mobile, mobile], ''],
  ])('%o: %s', (phones, wrong) => {
    expect(wrongPhones(phones)).toBe(wrong);
  });
});
