/*
 * Pins down how prices and steps of prices are written out, with damaged and missing records among
 * the cases. A unit price comes in hundredths of a yuan, so 30 reads as 0.30, while the price of a
 * step is printed as it stands.
 */
import { priceSteps, unitPrice } from './water-price';

describe('what water costs', () => {
  // Only the number 0 stands for a litre; a missing unit reads like 1, as ten litres.
  it.each([
    [0, '0.30(元/1L)'],
    [1, '0.30(元/10L)'],
    [undefined, '0.30(元/10L)'],
  ])('in unit %s', (waterPriceUnit, text) => {
    expect(unitPrice(30, { waterPriceUnit })).toBe(text);
  });

  it('does not call water free that has no price', () => {
    expect(unitPrice(undefined, { waterPriceUnit: 0 })).toBe('--');
  });

  const step = (start: number, end: number, price: number, workModel: number, waterPriceUnit: unknown) => ({
    ...{ start, end, price, workModel, waterPriceUnit },
  });

  // The end 9999999 must read as an open step, '0' as well as 0 as a litre, and a work model
  // without a heading of its own, here 20, as '生活热水'.
  it.each([
    [
      'hot water a litre',
      JSON.stringify([step(0, 500, 0.3, 14, 0), step(500, 9999999, 0.2, 14, '0')]),
      { heading: '热水', lines: ['0-500毫升，0.3元/1L', '超过500毫升，0.2元/1L'] },
    ],
    [
      'domestic hot water by ten litres',
      JSON.stringify([step(0, 9999999, 1, 20, 1)]),
      { heading: '生活热水', lines: ['超过0毫升，1元/10L'] },
    ],
    ['no steps', 'null', { heading: '', lines: [] }],
    ['a damaged record', '[{"start":', undefined],
    ['no record', undefined, undefined],
  ])('%s', (_, text, shown) => {
    expect(priceSteps(text)).toEqual(shown);
  });
});
