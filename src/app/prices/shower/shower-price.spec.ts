/*
 * Checks the shower price helpers in both directions: what is typed in yuan goes out in fen, and a
 * record comes back as the same typed texts. The remaining cases pin down which message wins for
 * incomplete or inverted tiers, before saving and before adding a tier.
 */
import type { ShowerPriceItem } from '@api/price.records';
import type { Tier } from '../tiers/tiers';
import {
  priceOf,
  standardPrice,
  steppedPrice,
  tiersOf,
  unitOf,
  wrongAbove,
  wrongTiers,
} from './shower-price';

const tiers = (...rows: [start: string, end: string, price: string][]): Tier[] =>
  rows.map(([start, end, price]) => ({ start, end, prices: [price] }));
/**
 * Each tier starts where the one above ends, and the last ends at OPEN_END. The cases change the
 * middle one through with(), which copies, so THREE stays intact for the others.
 */
const THREE = tiers(['0', '20', '0.5'], ['20', '50', '0.8'], ['50', '9999999', '1.2']);

describe('the price of a shower', () => {
  it('travels in fen', () => {
    // One price travels as a text with two decimals, whereas the steps below carry whole numbers.
    expect(standardPrice(2, '1.5')).toEqual({ price: '150.00', workModel: 2 });
    expect(standardPrice(1, '0').price).toBe('0.00');
    const steps = JSON.parse(steppedPrice(1, THREE, 1).price);
    expect(steps.map(({ price }: { price: number }) => price)).toEqual([50, 80, 120]);
    expect(steps[2]).toEqual({ start: 50, end: 9999999, price: 120, waterPriceUnit: 1 });
    // Minutes have no volume.
    expect(JSON.parse(steppedPrice(3, THREE, 1).price)[0].waterPriceUnit).toBe(0);
  });

  it('is shown in yuan', () => {
    const stepPrice = steppedPrice(3, THREE, 0).price;
    // 50 fen has to come back as '0.5' and not '0.50', or the round trip would not equal THREE.
    expect(tiersOf({ useType: '3', showerMode: '1', price: 50, stepPrice })).toEqual(THREE);
    // The steps of an earlier price may still stand in the record.
    const item: ShowerPriceItem = { useType: '1', showerMode: '0', price: 150, waterPriceUnit: 1, stepPrice };
    // The steps left over carry unit 0, so the 1 shows that unitOf read the record itself.
    expect([priceOf(item), unitOf(item)]).toEqual(['1.50', 1]);
  });

  it.each([
    ['whole tiers', THREE, ''],
    ['a missing end', THREE.with(1, { ...THREE[1], end: '' }), '请完整填写档位'],
    ['an end below its start', THREE.with(1, { ...THREE[1], end: '10' }), '填写数字不得小于起始时间或升数！'],
    ['a price that is no number', THREE.with(1, { ...THREE[1], prices: ['1,5'] }), '请完整填写价格'],
  ])('with %s', (_, given, wrong) => {
    expect(wrongTiers(given)).toBe(wrong);
  });

  it('gets no further tier before the one above is whole', () => {
    expect(wrongAbove(tiers(['0', '', '1'], ['', '9999999', '']))).toBe('请填写上一档起止范围，再添加新档位');
    // With three tiers the blank end is not reported as missing: it fails the comparison with the
    // start, hence the other message.
    expect(wrongAbove(THREE.with(1, { ...THREE[1], end: '' }))).toBe('填写数字不得小于起始时间或升数！');
    expect(wrongAbove(THREE)).toBe('');
  });
});
