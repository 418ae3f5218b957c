/*
 * Checks that the bounds of neighbouring tiers stay connected through edits, additions and
 * removals, comparing them as short texts such as '0-20 20-50'.
 */
import { joined, newTiers, type Tier, withLastStart, withOneMore } from './tiers';

const bounds = (tiers: Tier[]) => tiers.map(({ start, end }) => `${start}-${end}`).join(' ');
const ending = (tiers: Tier[], index: number, end: string) => tiers.with(index, { ...tiers[index], end });

describe('tiers', () => {
  it('leave no gap when all follow the end above them', () => {
    let tiers = joined(ending(newTiers(1), 0, '20'));
    expect(bounds(tiers)).toBe('0-20 20-9999999');
    tiers = joined(ending(withOneMore(tiers), 1, '50'));
    expect(bounds(tiers)).toBe('0-20 20-50 50-9999999');
    // The second tier takes the new end 10 as its start but keeps its own end, 50.
    expect(bounds(joined(ending(tiers, 0, '10')))).toBe('0-10 10-50 50-9999999');
    expect(bounds(joined(tiers.toSpliced(-2, 1)))).toBe('0-20 20-9999999');
  });

  it('let the last one begin with the tier above it while that one has no end', () => {
    const tiers = withLastStart(withOneMore(withLastStart(ending(newTiers(3), 0, '100'))));
    // The middle tier has no end yet, so the last borrows its start, 100.
    expect(bounds(tiers)).toBe('0-100 100- 100-9999999');
  });
});
