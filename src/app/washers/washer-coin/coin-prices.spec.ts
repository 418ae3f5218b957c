/*
 * Follows prices from the platform's hundredths to whole yuan and back, and checks when a set of
 * prices is turned down.
 */
import { pricesOf, withPrices } from './coin-prices';

describe('coin prices', () => {
  it('are shown and sent in whole yuan; a program at 0 is not offered', () => {
    // 250 is 2.5 yuan, rounds to 3 and goes back as 300; 40 rounds to 0, so that program is no
    // longer offered.
    const programs = withPrices({ 8: 250, 6: 0, 5: 400, 7: 40 });
    expect(programs.map(({ price, isOffered }) => [price, isOffered])).toEqual([
      ['3', true],
      ['0', false],
      ['4', true],
      ['0', false],
    ]);
    expect(pricesOf(programs)).toEqual({ 8: 300, 6: 0, 5: 400, 7: 0 });
  });

  it('need a whole number above 0 for every program that is offered', () => {
    // The first program is the one with id 8, since the order comes from the fixed list and not
    // from the keys here.
    const [spin, ...others] = withPrices({ 8: 100, 6: 200, 5: 300, 7: 400 });
    for (const price of ['', '0', '5.5']) expect(pricesOf([{ ...spin, price }, ...others])).toBeUndefined();
    expect(pricesOf([{ ...spin, price: '', isOffered: false }, ...others])?.['8']).toBe(0);
  });
});
