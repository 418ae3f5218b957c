/*
 * Checks how `overviewFigures` turns amounts into shown text and marks what is hidden. The tag or
 * the place of a figure gives its unit, and the unit decides whether the number is divided.
 */
import { countsOrMoney, overviewFigures, unitsInOrder } from './figures';

describe('the figures that a home and its statistics begin with', () => {
  const expected = [
    { tag: 'incomeToday', text: '今日收入(元)' },
    { tag: 'deviceThisMonth', text: '本月运行设备(台)' },
  ];
  // The cast lets null past the type, so that an income without an amount can be tried.
  const shown = (tags: [string, number | null][], counts = {}) =>
    overviewFigures(
      tags.map(([tag, value]) => ({ tag, text: tag, value: value as number })),
      { expected, unitOf: countsOrMoney(counts) },
    ).map(({ text, value }) => `${value} ${text}`);

  it('reads money in yuan with two decimals and leaves counts as they are', () => {
    const tags: [string, number | null][] = [
      ['incomeToday', 250],
      ['incomeYesterday', 7],
      ['incomeLastMonth', null],
      ['userAddNewThisMonth', 0],
      ['orderToday', 1700],
      ['deviceThisMonth', 49],
    ];
    // Naming a unit for one tag keeps the built-in ones: 1700 stays a count, while 250 fen read
    // 2.50.
    expect(shown(tags, { orderToday: '单' })).toEqual([
      '2.50 incomeToday(元)',
      '0.07 incomeYesterday(元)',
      '0.00 incomeLastMonth(元)',
      '0 userAddNewThisMonth(位)',
      '1700 orderToday(单)',
      '49 deviceThisMonth(台)',
    ]);
    // Without that entry the tag falls back to 元, and 1700 becomes 17.00.
    expect(shown([['orderToday', 1700]])).toEqual(['17.00 orderToday(元)']);
  });

  it('hides a figure before the first answer as well as after it', () => {
    const rules = { expected, unitOf: unitsInOrder('元'), hides: (tag: string) => tag === 'deviceThisMonth' };
    const answer = [{ tag: 'deviceThisMonth', text: '本月运行设备', value: 3 }];
    // With no answer the expected figures stand in, in their own order, so the second is the
    // hidden one.
    expect(overviewFigures(undefined, rules).map(({ value, hidden }) => [value, hidden])).toEqual([
      ['--', false],
      ['--', true],
    ]);
    expect(overviewFigures(answer, rules)[0].hidden).toBe(true);
  });
});
