import { wrongSubsidy } from './subsidy-form';

describe('The gift for new users', () => {
  const form = { serviceSubjectId: 101, startTime: 1, endTime: 2, money: '5' };

  it.each([
    [{}, ''],
    [{ serviceSubjectId: undefined, money: '' }, '请先选择活动范围'],
    [{ startTime: 3, money: '' }, '开始时间不能大于结束时间'],
    [{ money: '' }, '补贴金额不能为空或为0'],
    [{ money: '999.99' }, ''],
    [{ money: '1000' }, '赠送金额不得超过999.99元'],
    [{ money: '0.01' }, ''],
    [{ money: '0.00' }, '赠送金额不得小于0.01元'],
  ])('%o: %s', (change, wrong) => {
    expect(wrongSubsidy({ ...form, ...change })).toBe(wrong);
  });
});
