import type { LiquidBottle } from '@api/launcher.records';
import dayjs from 'dayjs';

/** What an operator has to know of a bottle's end. */
interface BottleTerms {
  /** Stands under the bottle's state; empty when there is nothing to say. */
  tip: string;
  /** The day on which it lapses or has lapsed, and the days until then; "-" for a bottle that isn't overused. */
  lapses: string;
  grace: string;
}

/** A bottle lapses at the end of its last day, some days after too much was taken from it. */
export function bottleTerms(bottle: LiquidBottle | null | undefined, now: dayjs.ConfigType): BottleTerms {
  const none = { tip: '', lapses: '-', grace: '-' };
  if (bottle?.status === 'active') return { ...none, tip: '(液体可正常使用)' };
  if (bottle?.status !== 'expected_overuse' && bottle?.status !== 'overuse') return none;

  const end = dayjs(bottle.expectedDisableTime ?? null).endOf('day');
  const isOver = bottle.status === 'overuse';
  if (!end.isValid()) return isOver ? { ...none, grace: '0天' } : none;
  const lapses = end.format('YYYY-MM-DD');
  if (isOver) return { tip: `(${dayjs(now).diff(end, 'day')}天前失效)`, lapses, grace: '0天' };
  const days = end.diff(now, 'day');
  return { tip: `(${days}天后失效，于${end.format('MM月DD日')} 23:59失效)`, lapses, grace: `${days}天` };
}
