/*
 * Runs the three validators and promotionDays over a form and a program that pass as they stand.
 * Each table row lays a small change over them, so the message it expects comes from that change
 * alone. Rows that break two rules at once pin the order of the checks.
 */
import type { PromotionProgram } from '@api/marketing.records';
import { promotionDays } from './promotion-days';
import { type PromotionForm, wrongPrices, wrongPromotedProgram, wrongPromotion } from './promotion-form';

/**
 * Wednesday 20 to Tuesday 26 May 2026 are seven days, so each weekday occurs exactly once.
 */
const form: PromotionForm = {
  name: '闲时促销',
  storeIds: [1001],
  promotionStartTime: '2026-05-20',
  promotionEndTime: '2026-05-26',
  promotionPeriodFrom: '',
  promotionPeriodTo: '',
  promotionDays: '',
  category: '1',
  deviceTypeId: 9,
  isPeriodOpen: 0,
  captcha: '',
  remark: '',
};
/**
 * Equal times are let through, as only a later beginning is refused. The base form chooses no
 * weekdays, so this slot alone still ends in '请选择周期'.
 */
const slot = { isPeriodOpen: 1, promotionPeriodFrom: '10:00', promotionPeriodTo: '10:00' } as const;
const program: PromotionProgram = {
  workModel: '快速',
  time: '3',
  price: '0.5',
  promotionPrice: '0.5',
  isPromotionOpen: 1,
};

describe('An idle-time promotion', () => {
  it.each([
    [{}, ''],
    [{ name: '', storeIds: [] }, '请输入活动名称'],
    [{ storeIds: [], category: '' }, '请选择营业点'],
    [{ category: '', deviceTypeId: '' }, '请选择品类'],
    [{ deviceTypeId: '' }, '请选择促销机型'],
    [{ promotionEndTime: '' }, '请选择活动有效期'],
    [{ promotionEndTime: '2026-05-20' }, ''],
    [{ promotionEndTime: '2026-05-19' }, '活动有效期开始时间不允许超过结束时间'],
  ])('%o: %s', (change, wrong) => {
    expect(wrongPromotion({ ...form, ...change })).toBe(wrong);
  });

  // The last two rows differ only in the first day: digit 3 is Wednesday, which 20 May is, while
  // 21 to 26 May contain none, so the list of days is empty.
  it.each([
    [{}, {}, ''],
    [{}, { promotionPrice: '' }, '请填写促销价格'],
    [{ category: '7' }, { promotionPrice: '' }, '请确保洗衣液，除菌液促销价格都已设定'],
    [{}, { promotionPrice: '', isPromotionOpen: 0 as const }, ''],
    [{}, { promotionPrice: '99' }, ''],
    [{}, { promotionPrice: '99.01' }, '促销价格应在0元至99元之间'],
    [{ isPeriodOpen: 1 as const }, {}, '请选择优惠时段'],
    [{ ...slot, promotionPeriodTo: '09:59' }, {}, '优惠时段开始时间不允许超过结束时间'],
    [slot, {}, '请选择周期'],
    [{ ...slot, promotionDays: '3' }, {}, ''],
    [{ ...slot, promotionDays: '3', promotionStartTime: '2026-05-21' }, {}, '促销天数需大于0'],
  ])('with %o and a program with %o: %s', (change, price, wrong) => {
    const asked = { ...form, ...change };
    // The assertion holds because no row puts the end before the start, the case in which
    // promotionDays gives undefined.
    expect(wrongPrices(asked, [{ ...program, ...price }], promotionDays(asked)!)).toBe(wrong);
  });

  it('takes no program for granted', () => {
    expect(wrongPrices(form, [], promotionDays(form)!)).toBe('请添加程序');
  });

  it.each([
    [{}, ''],
    [{ workModel: '' }, '请填写程序名称！'],
    [{ time: '' }, '请填写程序时长！'],
    [{ time: '0' }, '程序时长应在1分钟至600分钟之间'],
    [{ time: '1.5' }, '程序时长请填写整数'],
    [{ price: '.' }, '价格应在0.01元至99元之间'],
    [{ promotionPrice: '' }, '请填写促销价格！'],
    [{ promotionPrice: '', isPromotionOpen: 0 as const }, ''],
    [{ promotionPrice: '0.51' }, '促销价不得高于原价'],
  ])('a program with %o: %s', (change, wrong) => {
    expect(wrongPromotedProgram({ ...program, ...change })).toBe(wrong);
  });

  it('holds on the days that were chosen', () => {
    // Joins date and weekday into one text, so that a wrong pairing fails too.
    const on = (digits: string, isPeriodOpen: 0 | 1 = 1) =>
      promotionDays({ ...form, isPeriodOpen, promotionDays: digits })?.map(({ date, week }) => date + week);
    expect(on('06')).toEqual(['2026-05-23周六', '2026-05-24周日']);
    // With isPeriodOpen 0 the digits are ignored and all seven days count.
    expect(on('06', 0)).toHaveLength(7);
    expect(promotionDays({ ...form, promotionEndTime: '2026-05-01' })).toBeUndefined();
  });
});
