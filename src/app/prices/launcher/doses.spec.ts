/*
 * Checks the pure functions behind the doses: volumes from pump times, groups read back from the
 * server, and the first complaint about a set of prices.
 */
import { dosesOf, firstDoses, millilitres, wrongDoses } from './doses';

describe('the doses of a launcher', () => {
  it('follow the seconds of the pump', () => {
    expect([6, 9, 12, 15, 18, 24].map(millilitres)).toEqual([4, 6, 8, 10, 12, 16]);
  });

  it('of a group are measured anew, and have an empty field where no price is set', () => {
    const [first, second] = firstDoses();
    // The copied waveWheelMl is still 6, from 9 seconds, so getting 10 proves that the volume is
    // computed again from daTime.
    const old = { ...first, daTime: 15, price: undefined as unknown as string };
    const [dose, other] = dosesOf([old, { ...second, price: 5 }]);
    expect(dose).toMatchObject({ waveWheelMl: 10, price: '', title: '洗衣液' });
    expect(other).toMatchObject({ price: 5, title: '除菌液' });
  });

  it.each([
    [['', '', '1', '1', '1', '1'], '洗衣液价格不得为空'],
    [['1', '.', '1', '1', '1', '1'], '除菌液价格不得为空'],
    [['99', '99.01', '1', '1', '1', '1'], '价格应小于99元'],
    [['99', '0', '1', '1', '1', '1'], ''],
  ])('with the prices %s', (prices, wrong) => {
    expect(wrongDoses(firstDoses().map((dose, index) => ({ ...dose, price: prices[index] })))).toBe(wrong);
  });
});
