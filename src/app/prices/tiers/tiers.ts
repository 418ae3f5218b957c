import { readAmount } from '@core/common-utils';

/** Where the last tier ends: nowhere. */
export const OPEN_END = 9999999;

/** What costs the same from one volume, or minute, to another. What was typed are texts. */
export interface Tier {
  start: string;
  end: string;
  /** One for each thing that is sold. */
  prices: string[];
}

const unpriced = (tier: Tier) => tier.prices.map(() => '');

/** A first and a last tier, to be filled in. */
export function newTiers(priceCount: number): Tier[] {
  const prices = Array<string>(priceCount).fill('');
  return [
    { start: '0', end: '', prices },
    { start: '', end: String(OPEN_END), prices },
  ];
}

/** The last tier begins where the one above it ends, or begins while it has no end. */
export function withLastStart(tiers: Tier[]): Tier[] {
  const above = tiers[tiers.length - 2];
  const start = above.end || (tiers.length > 2 ? above.start : '');
  return tiers.with(-1, { ...tiers[tiers.length - 1], start });
}

/** Every tier begins where the one above it ends. */
export function joined(tiers: Tier[]): Tier[] {
  return withLastStart(tiers.map((tier, index) => (index ? { ...tier, start: tiers[index - 1].end } : tier)));
}

/** One more tier before the last. */
export function withOneMore(tiers: Tier[]): Tier[] {
  const above = tiers[tiers.length - 2];
  return tiers.toSpliced(-1, 0, { start: above.end, end: '', prices: unpriced(above) });
}

export const isInverted = ({ start, end }: Tier) => !!end && readAmount(end) < readAmount(start);

/** The steps in a JSON text. */
export const readSteps = <Step>(text?: unknown): Step[] => (text ? JSON.parse(String(text)) : []);
