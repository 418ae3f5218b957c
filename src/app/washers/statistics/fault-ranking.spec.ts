/*
 * Pins down how fault codes get their names for a chosen type, and when the totals are left out.
 */
import { faultFigures } from './fault-ranking';

describe('the figures over the fault ranking', () => {
  // The total is summed from the map, so the two always agree: E30 at 2 gives 2, and an empty map
  // gives 0, which drops both totals although the runs stay at 40.
  const figures = (totalErrorMap: Record<string, number>, deviceTypeId?: number) => {
    const totalError = Object.values(totalErrorMap).reduce((sum, count) => sum + count, 0);
    return faultFigures({ totalRuns: 40, totalError, totalErrorMap, devices: null }, deviceTypeId).map(
      ({ text, value }) => `${value} ${text}`,
    );
  };

  it.each([
    ['every type', undefined, '2 E30门锁异常'],
    ['a dryer, whose E30 is another fault', 3, '2 E30干衣机加热管错误异常'],
    ['a type that has no such code', 1, '2 E30门锁异常'],
  ])('names a code as it is meant for %s', (_, deviceTypeId, figure) => {
    expect(figures({ E30: 2 }, deviceTypeId)).toEqual(['40 运行(次)', '2 故障总计(次)', figure]);
  });

  it('leaves an unknown code as it came, and says nothing of runs without faults', () => {
    expect(figures({ X9: 1 })).toContain('1 X9');
    expect(figures({})).toEqual([]);
  });
});
