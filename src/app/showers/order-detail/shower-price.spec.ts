/*
 * Pins the texts that a shower's price turns into, both the single price and the lines of a
 * stepped one. Prices go in as whole fen and steps as a JSON string, as the order carries them.
 */
import { priceSteps, unitPrice } from './shower-price';

describe('what a shower costs', () => {
  it.each([
    ['ten litres', 1, 1, '0.50元/10L'],
    ['a litre', 1, 0, '0.50元/L'],
    ['a minute under the shower', 2, 1, '0.50元/分钟'],
    ['a minute of running water', 3, undefined, '0.50元/分钟'],
  ])('by %s', (_, priceType, waterPriceUnit, text) => {
    // A price of 50 reads 0.50元. The unit of water matters for `priceType` 1 alone: the minute
    // rows give 1 and nothing, with the same result.
    expect(unitPrice({ priceType }, { price: 50, waterPriceUnit })).toBe(text);
  });

  // A missing price gives the sign for unknown, whereas 0 is printed as a price.
  it('is not free when nobody knows its price', () => {
    expect([unitPrice({ priceType: 1 }, {}), unitPrice({ priceType: 1 }, { price: 0 })]).toEqual([
      '--',
      '0.00元/L',
    ]);
  });

  const step = (start: number, end: number, price: number) => ({ start, end, price, waterPriceUnit: 0 });
  const three = [step(0, 10, 20), step(10, 20, 30), step(20, 9999999, 50)];

  it.each([
    [
      'three steps of litres',
      1,
      JSON.stringify(three),
      ['前10升内，0.20元/L', '10升-20升内，0.30元/L', '超过20升, 0.50元/L'],
    ],
    [
      'one step of minutes, the first and the last at once',
      2,
      JSON.stringify([step(0, 30, 20)]),
      ['前30分钟内，0.20元/分钟', '超过0分钟, 0.20元/分钟'],
    ],
    ['no steps', 1, undefined, []],
    ['a damaged record', 1, '[{"start":', []],
    ['something else than steps', 1, '{"start":0}', []],
  ])('%s', (_, priceType, stepPrice, lines) => {
    // Text cut short makes the parser throw and an object is no array, yet both end as an empty
    // list.
    expect(priceSteps({ priceType, stepPrice })).toEqual(lines);
  });
});
