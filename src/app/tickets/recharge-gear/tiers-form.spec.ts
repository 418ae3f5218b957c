/*
 * Pins down which message wrongTiers gives for amounts, subject and contact number, with an empty
 * text meaning that all is right. Each case changes one field of an otherwise valid form.
 */
import { wrongTiers } from './tiers-form';

const amounts = ['2', '10'];
const mobile = '13800000001';

describe('The amounts that customers can pay', () => {
  // 0.29 * 100 falls just short of 29 in floating point, so such amounts guard the rounding; '10'
  // and '10.00' are both 1000 fen.
  it.each([
    [{ serviceSubjectId: 101 }, ''],
    [{ serviceSubjectId: undefined }, '请选择服务主体！'],
    [{ amounts: ['2', ''] }, '有档位未输入金额，请再次确认！'],
    [{ amounts: ['0.01', '200'] }, ''],
    [{ amounts: ['0'] }, '请检查，金额不得小于0.01元，不得大于200元！'],
    [{ amounts: ['200.01'] }, '请检查，金额不得小于0.01元，不得大于200元！'],
    [{ amounts: ['12.345'] }, '请检查，最大支持两位小数！'],
    [{ amounts: ['0.29', '1.15', '19.99'] }, ''],
    [{ amounts: ['10', '10.00'] }, '档位金额填写重复'],
  ])('%o: %s', (change, wrong) => {
    expect(wrongTiers({ serviceSubjectId: 101, amounts, mobile, ...change })).toBe(wrong);
  });

  it.each([
    ['13800000001', true],
    ['4001234567', true],
    ['051012345678', true],
    ['123456', true],
    ['12345678', true],
    ['03800000001', false],
    ['051112345678', false],
    ['12345', false],
    ['0556-123456', false],
    ['', false],
  ])('takes %s as the number to call: %s', (number, isRight) => {
    expect(wrongTiers({ serviceSubjectId: 101, amounts, mobile: number })).toBe(
      isRight ? '' : '请输入正确手机号',
    );
  });
});
