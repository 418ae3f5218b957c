/*
 * Pins down the rules for withdrawal amounts as tables of typed text and expected result: the
 * message for one field, the message for the whole form, the cap by what is available, and the
 * conversion to fen with the fee. The helpers are pure functions, so no case needs setup or
 * depends on another.
 */
import { requestsOf, totalsOf, within, wrongAmount, wrongWithdrawal } from './withdrawal-amounts';

describe('the amounts of a withdrawal', () => {
  it.each([
    [undefined, ''],
    ['', '请输入正确的转出金额'],
    ['.', '金额格式错误'],
    ['-5', '金额格式错误'],
    ['5.125', '金额格式错误'],
    ['0.99', '转出金额不得少于1元'],
    ['1', ''],
  ])('says of %s: %s', (typed, wrong) => expect(wrongAmount(typed)).toBe(wrong));

  // The order of the checks shows here: a third decimal stops the form even beside a valid 3,
  // whereas -5 merely drops out of the requests and leaves the missing code to be reported.
  it.each([
    [{ 6: '5.125', 1: '3' }, '1234', '金额格式错误'],
    [{ 6: '0.5' }, '1234', '请输入正确的转出金额'],
    [{ 6: '-5', 1: '3' }, '', '请输入验证码'],
    [{ 6: '-5', 1: '3' }, '1234', ''],
  ])('of %j with the code %j: %s', (amounts, code, wrong) =>
    expect(wrongWithdrawal(amounts, code)).toBe(wrong),
  );

  it('are never more than there is', () => {
    const available = new Map([
      [1, '123.45'],
      [2, '-20.00'],
    ]);
    expect(within(available, { 1: '500', 2: '100', 6: '7' })).toEqual({ 1: '123.45', 2: '0', 6: '7' });
    expect(within(available, { 1: '123.4', 2: '' })).toEqual({ 1: '123.4', 2: '' });
    // As a number 123.450 is not over 123.45; it is cut because the text begins with the available
    // amount.
    expect(within(available, { 1: '123.450' })).toEqual({ 1: '123.45' });
  });

  // The case of 1.15 guards against rounding, as 1.15 * 100 is 114.99999999999999 in floating
  // point and must still give 115 fen.
  it.each([
    [{}, [], '自动计算', '自动计算'],
    [{ 6: '0.99' }, [], '自动计算', '自动计算'],
    [{ 6: '1' }, [[6, 100]], '1.00', '0.00'],
    [{ 2: '0.5', 1: '3' }, [[1, 300]], '3.50', '2.50'],
    [
      { 5: '12.34', 1: '1.15', 2: '' },
      [
        [1, 115],
        [5, 1234],
      ],
      '13.49',
      '12.49',
    ],
  ])('turns %j into exact fen, and takes the fee once from what arrives', (amounts, sent, total, arrival) => {
    expect(requestsOf(amounts).map(({ category, amount }) => [category, amount])).toEqual(sent);
    expect(totalsOf(amounts)).toEqual({ total, arrival });
  });
});
