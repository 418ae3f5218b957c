import { amountFault, requestsOf, totalsOf } from './withdrawal-amounts';

const ALL = [1, 2, 4, 5, 6];

describe('the amounts of a withdrawal', () => {
  it.each([
    [undefined, ''],
    ['', '请输入正确的转出金额'],
    ['.', '金额格式错误'],
    ['0.99', '转出金额不得少于1元'],
    ['1', ''],
  ])('says of %s: %s', (typed, fault) => expect(amountFault(typed)).toBe(fault));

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
    expect(requestsOf(amounts, ALL).map(({ category, amount }) => [category, amount])).toEqual(sent);
    expect(totalsOf(amounts, ALL)).toEqual({ total, arrival });
  });
});
