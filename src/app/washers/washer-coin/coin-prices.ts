import type { CoinPrices } from '@api/washer.records';

/** One of the programs that a coin box can offer. Coins are whole yuan, so its price is too. */
export interface CoinProgram {
  id: string;
  name: string;
  /** As typed; empty while nobody has set a price. */
  price: string;
  isOffered: boolean;
}

export const NO_PRICES: CoinProgram[] = [
  { id: '8', name: '单脱水', price: '', isOffered: true },
  { id: '6', name: '小件洗', price: '', isOffered: true },
  { id: '5', name: '普通洗', price: '', isOffered: true },
  { id: '7', name: '超强洗', price: '', isOffered: true },
];

/** The programs with the platform's prices; one at 0 is not offered. */
export function withPrices(prices: CoinPrices): CoinProgram[] {
  return NO_PRICES.map(program => {
    const price = program.id in prices ? String(Math.round(prices[program.id] / 100)) : program.price;
    return { ...program, price, isOffered: price !== '0' };
  });
}

/** The prices as the platform wants them, or undefined when an offered program has none in whole yuan. */
export function pricesOf(programs: CoinProgram[]): CoinPrices | undefined {
  const isWhole = (price: string) => Number(price) > 0 && Number.isInteger(Number(price));
  if (!programs.every(({ price, isOffered }) => !isOffered || isWhole(price))) return undefined;
  return Object.fromEntries(
    programs.map(({ id, price, isOffered }) => [id, isOffered ? Number(price) * 100 : 0]),
  );
}
