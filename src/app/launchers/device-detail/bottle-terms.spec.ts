/*
 * Checks the texts that bottleTerms gives for each state of a bottle, against a fixed present
 * moment. Every row of the table names a case, a bottle and the three expected strings.
 */
import type { LiquidBottle } from '@api/launcher.records';
import { bottleTerms } from './bottle-terms';

describe('when a bottle lapses', () => {
  // Months count from 0, so this is 10:00 on 20 May 2026, local time.
  const NOW = new Date(2026, 4, 20, 10).getTime();
  const at = (day: number, hour = 8) => new Date(2026, 4, day, hour).getTime();

  // Days are counted to the end of the last day and cut to whole ones. From NOW to the end of the
  // 23rd is 3 days and almost 14 hours, hence 3; since the end of the 19th only 10 hours have
  // passed, hence 0.
  it.each<[string, Partial<LiquidBottle> | null, tip: string, lapses: string, grace: string]>([
    ['no bottle yet', null, '', '-', '-'],
    ['in use', { status: 'active', expectedDisableTime: at(23) }, '(液体可正常使用)', '-', '-'],
    ['used up', { status: 'disabled', expectedDisableTime: at(23) }, '', '-', '-'],
    [
      'in three days',
      { status: 'expected_overuse', expectedDisableTime: at(23) },
      '(3天后失效，于05月23日 23:59失效)',
      '2026-05-23',
      '3天',
    ],
    [
      'tonight',
      { status: 'expected_overuse', expectedDisableTime: '2026-05-20' },
      '(0天后失效，于05月20日 23:59失效)',
      '2026-05-20',
      '0天',
    ],
    [
      'last night',
      { status: 'overuse', expectedDisableTime: at(19, 23) },
      '(0天前失效)',
      '2026-05-19',
      '0天',
    ],
    ['two days ago', { status: 'overuse', expectedDisableTime: at(17) }, '(2天前失效)', '2026-05-17', '0天'],
    ['soon, nobody knows when', { status: 'expected_overuse' }, '', '-', '-'],
  ])('%s', (_, bottle, tip, lapses, grace) => {
    // The cast admits rows with few fields, which suffices because bottleTerms reads only the
    // status and expectedDisableTime.
    expect(bottleTerms(bottle as LiquidBottle, NOW)).toEqual({ tip, lapses, grace });
  });
});
