/*
 * Pins down how drinking water is priced, without any component: which message a faulty table of
 * tiers earns, how tiers become sent items and come back as tiers, and that a price of zero
 * differs from an empty one. Messages are compared word for word, so a change of wording in
 * wrongTiers or wrongItems has to be made here as well.
 */
import type { Tier } from '../tiers/tiers';
import { steppedItems, tiersOf, wrongItems, wrongTiers } from './water-price';

/**
 * Only the first of the three prices varies. The other two stay '1', so a faulty price can come
 * from the first column alone.
 */
const tiers = (...rows: [start: string, end: string, price: string][]): Tier[] =>
  rows.map(([start, end, price]) => ({ start, end, prices: [price, '1', '1'] }));

describe('the price of drinking water', () => {
  it.each([
    ['whole tiers', tiers(['0', '100', '1'], ['100', '9999999', '2.5']), ''],
    ['a missing end', tiers(['0', '', '1'], ['', '9999999', '1']), '请填写完整阶梯价格区间范围！'],
    [
      'an end below its start',
      tiers(['0', '100', '1'], ['100', '50', '1'], ['50', '9999999', '1']),
      '区间结束数字不得小于起始数字！',
    ],
    ['a price that is no number', tiers(['0', '100', '.'], ['100', '9999999', '1']), '请填写完整阶梯价格！'],
    ['a price that is too high', tiers(['0', '100', '99.01'], ['100', '9999999', '1']), '价格应小于99元'],
    [
      'a gap',
      tiers(['0', '150', '1'], ['100', '250', '1'], ['250', '9999999', '1']),
      '请填写连续的阶梯价格区间范围！',
    ],
  ])('with %s', (_, given, wrong) => {
    // An empty text means that nothing is wrong. The gap is an overlap here: the second tier
    // starts at 100 while the first ends at 150, and any difference between the two counts.
    expect(wrongTiers(given)).toBe(wrong);
  });

  it('goes out as numbers, one item for each kind of water, and is read again as it was', () => {
    // The last tier has no start of its own. The sent step begins at 500, where the tier before it
    // ends.
    const given = tiers(['0', '500', '0.4'], ['', '9999999', '0.3']);
    const kinds = [14, 15, 20].map(workModel => ({ workModel, isOpen: 1 as const }));
    const items = steppedItems(kinds, given, 1);
    expect(items[0]).toMatchObject({ isOpen: 1, waterModel: 2, workModel: 14 });
    expect(JSON.parse(String(items[0].price))).toEqual([
      { start: 0, end: 500, price: 0.4, workModel: 14, waterPriceUnit: 1 },
      { start: 500, end: 9999999, price: 0.3, workModel: 14, waterPriceUnit: 1 },
    ]);
    const pricesOf = (read: typeof items) => tiersOf(read).map(({ prices }) => prices);
    expect(pricesOf(items)).toEqual([
      ['0.4', '1', '1'],
      ['0.3', '1', '1'],
    ]);
    // A step without a price can be mended.
    const unpriced = String(items[0].price).replace('0.4', 'null');
    // Only the first kind of water loses its price. The null turns into an empty field, and the
    // other two kinds keep their 1.
    expect(pricesOf(items.with(0, { ...items[0], price: unpriced }))[0]).toEqual(['', '1', '1']);
  });

  it('may be nothing, but not missing', () => {
    expect(wrongItems([{ workModel: 14, price: '0' }])).toBe('');
    expect(wrongItems([{ workModel: 14, price: '' }])).toBe('请完整填写价格！');
  });
});
