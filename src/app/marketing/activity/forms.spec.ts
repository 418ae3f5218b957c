/*
 * Pins down the messages of three form validators and the texts of a subsidy summary. Most
 * validator cases take a form that passes and change one or two fields, with the exact message
 * expected, '' meaning accepted. The recharge and subsidy cases share one period of whole days.
 * The subsidy part also checks how a period is counted in days and months, on which its cost
 * depends.
 */
import dayjs from 'dayjs';
import { wrongRechargeGift } from '../recharge-gifts/recharge-gift-form';
import { wrongGifts } from '../gift-tickets/gift-ticket-form';
import { countPeriods, subsidySummary, wrongSubsidy } from '../periodic-subsidies/periodic-subsidy-form';

/**
 * Both ends belong to the period: it runs from the first millisecond of `from` to the last of
 * `to`, so 5 to 20 January counts 16 days.
 */
const span = (from: string, to: string) => ({
  startTime: dayjs(from).startOf('day').valueOf(),
  endTime: dayjs(to).endOf('day').valueOf(),
});
const month = span('2026-01-05', '2026-02-05');

describe('gifts on recharges', () => {
  // An empty amount beside filled ones is accepted, and 0.01 and 999.99 show that both limits are
  // themselves allowed.
  const form = { serviceSubjectId: 101, ...month, amounts: ['', '0.01', '999.99'] };
  it.each([
    [{}, ''],
    [{ serviceSubjectId: undefined }, '请先选择活动范围'],
    [{ startTime: month.endTime + 1 }, '开始时间不能大于结束时间'],
    [{ amounts: ['', ''] }, '请至少填写一个赠送档位'],
    [{ amounts: ['0', '1000'] }, '赠送金额不得超过999.99元'],
    [{ amounts: ['0.00'] }, '赠送金额不得小于0.01元'],
  ])('%o: %s', (change, wrong) => expect(wrongRechargeGift({ ...form, ...change }, true)).toBe(wrong));
});

describe('tickets as a present', () => {
  it.each([
    [101, ['13912345678', '12.5'], ''],
    [undefined, ['', ''], '请选择一个服务主体'],
    [101, ['', '1'], '请完整填写手机号'],
    [101, ['1391234567', ''], '请正确填写手机号'],
    [101, ['23912345678', '1'], '请正确填写手机号'],
    [101, ['13912345678', ''], '请完整填写赠送金额'],
    [101, ['13912345678', '1000'], '赠送金额不得超过999.99元'],
    [101, ['13912345678', '0'], '赠送金额不得小于0.01元'],
  ])('at %s to %s: %s', (subject, [mobile, yuan], wrong) => {
    // The good entry comes first, so a case fails if only the first entry is looked at.
    const good = { mobile: '13900000000', yuan: '1' };
    expect(wrongGifts(subject, [good, { mobile, yuan }])).toBe(wrong);
  });
});

describe('a periodic subsidy', () => {
  // Undefined `mobiles` pass, while an empty list is refused below.
  const form = {
    serviceSubjectId: 101,
    ...month,
    amount: '5',
    isMonthly: false,
    carriesOver: true,
    mobiles: undefined as string[] | undefined,
  };

  it.each([
    [{}, ''],
    [{ serviceSubjectId: undefined, amount: '' }, '请先选择服务范围'],
    [{ startTime: month.endTime + 1 }, '开始时间不能大于结束时间'],
    [{ amount: '' }, '补贴金额不能为空'],
    [{ amount: '1000' }, '补贴金额不得超过999.99元'],
    [{ amount: '0.' }, '补贴金额不得小于0.01元'],
    [{ mobiles: [] }, '最少添加1个手机号码'],
    [{ mobiles: Array(100).fill('13900000000') }, ''],
    [{ mobiles: Array(101).fill('13900000000') }, '最多添加100个手机号码'],
  ])('%o: %s', (change, wrong) => expect(wrongSubsidy({ ...form, ...change })).toBe(wrong));

  // Months are calendar months touched, not lengths: 31 December to 1 January is two days and also
  // two months.
  it.each([
    ['2026-01-05', '2026-02-05', 32, 2],
    ['2026-01-05', '2026-01-20', 16, 1],
    ['2026-03-01', '2026-03-31', 31, 1],
    ['2026-12-31', '2027-01-01', 2, 2],
  ])('from %s to %s: %i days, %i months', (from, to, days, months) => {
    const period = span(from, to);
    expect([countPeriods(period, false), countPeriods(period, true)]).toEqual([days, months]);
  });

  it('says what it will cost', () => {
    // 32 days at 5 yuan make the 160.00 per person.
    expect(subsidySummary(form)).toEqual([
      '1. 活动将会持续补贴32天',
      '2. 每人每天补贴5元，单人最高共补贴160.00元',
      '3. 若当天补贴未消耗完则自动结转次日',
    ]);
    expect(subsidySummary({ ...form, isMonthly: true, carriesOver: false })[2]).toBe(
      '3. 若当月补贴未消耗完则清空,次月不可用',
    );
  });
});
